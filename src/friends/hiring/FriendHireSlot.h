#pragma once

#include "friends/grid/MobileVillageSlot.h"

namespace fern {

// A neighbour who can be hired.
class FriendHireSlot : public MobileVillageSlot {
public:
    FriendHireSlot(const Ref<FriendData>& neighbour, Callback<> chosen)
        : MobileVillageSlot(neighbour), chosen_(std::move(chosen)) {}

private:
    void setupGraphics() override;
    void updateName();

    const Callback<> chosen_;
};

}  // namespace fern
