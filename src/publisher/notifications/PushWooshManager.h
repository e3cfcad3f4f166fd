#pragma once

#include "core/PerGame.h"
#include "platform/base/Object.h"

namespace fern {

// Registers the device for push notifications, and tags it for the publisher's campaigns.
class PushWooshManager : public Object {
public:
    inline static bool& firstLaunch = perGame(false);  // the player has no avatar yet

    PushWooshManager();

    static void registerDevice();
    static void updatePaymentsTags(int cents);  // before they are added to the player's total

private:
    inline static Ref<PushWooshManager>& listener_ = perGame<Ref<PushWooshManager>>();
};

}  // namespace fern
