#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// The first row of the friends list: three ways to new neighbours. Two of them need a free slot.
class InviteFriendsSlot : public BaseSlot {
public:
    explicit InviteFriendsSlot(double width) : width_(width) {}

private:
    void build() override;
    Ref<GUIButton> addChoice(std::string_view id, int column, std::string_view picture, int text,
                             const Callback<>& action);

    const double width_;
};

}  // namespace fern
