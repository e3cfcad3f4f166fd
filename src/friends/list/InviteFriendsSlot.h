#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// The last row of the friends list: three ways to new neighbours. Two of them need a free slot.
class InviteFriendsSlot : public BaseSlot {
public:
    explicit InviteFriendsSlot(double width);
    ~InviteFriendsSlot() override;

private:
    void build() override;
    void release() override;
    Ref<GUIButton> addChoice(std::string_view id, int column, std::string_view picture, int text,
                             const Callback<>& action);
    void checkSlots();
    void inviteByCode();
    void suggestPlayers();

    const double width_;
    bool hasFreeSlot_ = false;
    Ref<GUIButton> codeButton_, suggestionButton_;
};

}  // namespace fern
