/*
 * Keeps a sorted set of village cards and spreads them over as many rows of the scroll list as
 * they need. setFriends drops outdated cards, adds the missing ones and then lets fillRows deal
 * all of them out again from the first row on. The title is remembered even without rows, but free
 * places are not, so setFreePlaces must follow each setFriends.
 */
#include "friends/list/GroupsContainer.h"

#include <algorithm>

#include "friends/list/FriendsSlot.h"
#include "friends/list/VillageSlot.h"
#include "gui/lists/GUIScrollView.h"

namespace fern {

GroupsContainer::GroupsContainer(const Ref<GUIScrollView>& list, double width) : list_(list), width_(width) {}

GroupsContainer::~GroupsContainer() = default;

void GroupsContainer::setTitle(std::string title) {
    title_ = std::move(title);
    if (!rows_.empty()) rows_.front()->setTitle(title_);
}

void GroupsContainer::setFreePlaces(int count) {
    // Free places go behind the last card, hence only to the last row, which cuts the number to
    // its room. A negative count becomes 0.
    if (!rows_.empty()) rows_.back()->setFreePlaces(std::size_t(std::max(0, count)));
}

Ref<VillageSlot> GroupsContainer::getVillage(std::string_view friendId) const {
    for (const Ref<VillageSlot>& village : villages_)
        if (village->friendData->id == friendId) return village;
    return nullptr;
}

// A new neighbour's level is known only later. They then get another card, at the right place.
void GroupsContainer::setFriends(const Friends::List& friends) {
    // Works on a copy, since villages_ shrinks inside the loop. The copy also keeps each card
    // alive until it has been disposed.
    for (const Ref<VillageSlot>& village : std::vector(villages_)) {
        const bool stays = std::ranges::find(friends, village->friendData) != friends.end();
        if (stays && village->level == village->friendData->level) continue;
        std::erase(villages_, village);
        village->dispose();
    }
    for (const Ref<FriendData>& data : friends)
        if (!getVillage(data->id)) addVillage(data);
    fillRows();
}

void GroupsContainer::addVillage(const Ref<FriendData>& data) {
    // Finds the first card of a strictly lower level, which keeps the order falling. Among levels
    // 9, 7, 7, 4 a new 7 goes in just before the 4.
    const auto lower = std::ranges::find_if(villages_, [&](const auto& other) { return other->level < data->level; });
    villages_.insert(lower, make<VillageSlot>(data));
}

// Rows come while they are empty and go when they are: the list may show or hide any of them meanwhile.
void GroupsContainer::fillRows() {
    const std::size_t capacity = FriendsSlot::capacity(width_);
    // Rounds up: with 5 to a row, 10 villages need 14 / 5 = 2 rows and 11 need 15 / 5 = 3.
    const std::size_t needed = (villages_.size() + capacity - 1) / capacity;
    while (rows_.size() < needed) {
        // New rows follow the group's own last row, so that they do not end up behind another
        // group's rows.
        const int next = rows_.empty() ? list_->getChildrenAmount() : list_->getScrollableItemIndex(rows_.back()) + 1;
        rows_.push_back(make<FriendsSlot>(width_));
        list_->addScrollableItemAt(rows_.back(), next);
    }
    if (!rows_.empty()) rows_.front()->setTitle(title_);

    std::span<const Ref<VillageSlot>> rest = villages_;
    for (const Ref<FriendsSlot>& row : rows_) {
        const std::size_t count = std::min(capacity, rest.size());
        row->setVillages(rest.first(count));
        rest = rest.subspan(count);
    }

    // Only after the loop above, which has moved the cards forward and left the surplus rows with
    // none.
    for (; rows_.size() > needed; rows_.pop_back()) list_->removeScrollableItem(rows_.back());
}

}  // namespace fern
