#pragma once

#include "platform/base/Value.h"
#include "platform/stage/Event.h"

namespace fern {

class IngameEvent;
class OfferEvent;

// The publisher's own offers. The game names the moments at which one may be shown (placements), and carries out what
// the player accepts.
class OrboDeals : public Object {
public:
    OrboDeals();

    // --- Placements. The first two wait for the loading bar.
    void checkAppEnterOffer();
    void checkAppReloadOffer();
    void onPopupEvent(IngameEvent& event);

    void onOfferEvent(OfferEvent& event);

    // The chest {tier, quality, rewards} that comes with the bank's packs of this tier during a chest deal, or nothing.
    static Value getChestDeal(int tier);

private:
    void onAppEntered();
    void onAppReloaded();
};

}  // namespace fern
