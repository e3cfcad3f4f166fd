#pragma once

#include "friends/grid/MobileVillageSlot.h"

namespace fern {

// A player whom the server suggests, and who can be invited.
class SuggestedVillageSlot : public MobileVillageSlot {
public:
    SuggestedVillageSlot(const Ref<FriendData>& player, Size size) : MobileVillageSlot(player, size) {}

private:
    void setupGraphics() override;
    void invite();
    void onInvited();

    bool isInvited_ = false;
};

}  // namespace fern
