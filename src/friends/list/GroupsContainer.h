#pragma once

#include "social/Friends.h"

namespace fern {

class FriendsSlot;
class GUIScrollView;
class VillageSlot;

// Rows of villages in the friends list, the highest level first and a title over them all. Without villages it has none
// of these, and with its first one it begins at the end of the list.
class GroupsContainer : public Object {
public:
    GroupsContainer(const Ref<GUIScrollView>& list, double width);
    ~GroupsContainer() override;

    // Those who are there keep their cards; a newcomer goes behind all of the same level.
    void setFriends(const Friends::List& friends);
    void setTitle(std::string title);
    void setFreePlaces(int count);
    Ref<VillageSlot> getVillage(std::string_view friendId) const;

private:
    void addVillage(const Ref<FriendData>& data);
    void fillRows();

    const Ref<GUIScrollView> list_;
    const double width_;
    std::string title_;
    std::vector<Ref<FriendsSlot>> rows_;
    std::vector<Ref<VillageSlot>> villages_;
};

}  // namespace fern
