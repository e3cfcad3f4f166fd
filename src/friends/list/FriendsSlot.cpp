#include "friends/list/FriendsSlot.h"

#include <algorithm>

#include "friends/list/VillageSlot.h"

namespace fern {

namespace {
constexpr double MIN_SLOT_WIDTH = 180;
constexpr double SCREEN_SPACE_OFFSET = 150;
}  // namespace

std::size_t FriendsSlot::capacity(double width) {
    return std::max<std::size_t>(2, std::size_t(width / MIN_SLOT_WIDTH));
}

FriendsSlot::FriendsSlot(double width) : width_(width) {}

FriendsSlot::~FriendsSlot() = default;

void FriendsSlot::setVillages(std::span<const Ref<VillageSlot>> villages) {
    removeAllChildren();
    villages_.assign(villages.begin(), villages.end());
    const double pitch = (width_ - 2 * SCREEN_SPACE_OFFSET) / double(capacity(width_) - 1);
    for (const Ref<VillageSlot>& village : villages_) {
        if (village->parent()) village->parent()->removeChild(village);
        village->setPosition(SCREEN_SPACE_OFFSET + pitch * numChildren(), 0);
        addChild(village);
    }
    isShown() ? build() : release();
}

void FriendsSlot::build() {
    for (const Ref<VillageSlot>& village : villages_) village->show();
}

void FriendsSlot::release() {
    for (const Ref<VillageSlot>& village : villages_) village->hide();
}

}  // namespace fern
