#pragma once

#include "friends/grid/MobileVillageSlot.h"

namespace fern {

// A player whom the server suggests, and who can be invited.
class SuggestedVillageSlot : public MobileVillageSlot {
public:
    explicit SuggestedVillageSlot(const Ref<FriendData>& player) : MobileVillageSlot(player) {}

private:
    void setupGraphics() override;
    void invite();
    void onInvited();

    bool isInvited_ = false;
};

}  // namespace fern
