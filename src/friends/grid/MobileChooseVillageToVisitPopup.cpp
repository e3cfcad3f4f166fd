#include "friends/grid/MobileChooseVillageToVisitPopup.h"

#include <algorithm>

#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int rows = 2, columns = 3;
constexpr int smallColumnPitch = 290, bigColumnPitch = 315;
constexpr int VILLAGE_SLOT_Y_OFFSET = 297;
constexpr double twoRowsScale = 0.94;  // leaves room for the dots

}  // namespace

void MobileChooseVillageToVisitPopup::created() {
    MobilePopupWindow::created();
    Friends::List players = getFriends();
    std::ranges::stable_sort(players, FriendData::levelComparator);
    players.empty() ? setupNoFriendsLayout() : addGrid(players);
    center();
}

void MobileChooseVillageToVisitPopup::addGrid(const Friends::List& players) {
    const int count = int(players.size());
    const bool isOneRow = count <= columns;
    const auto grid = make<GUISwipedGridContainer>(rows, columns, isOneRow ? bigColumnPitch : smallColumnPitch,
                                                   VILLAGE_SLOT_Y_OFFSET);
    add(grid, isOneRow ? Place(-bigColumnPitch * (count - 1) / 2, 40)
                       : Place(-smallColumnPitch * twoRowsScale, -96, twoRowsScale));
    for (const Ref<FriendData>& player : players)
        grid->addSlot(createSlot(player, isOneRow ? MobileVillageSlot::BIG_SLOT : MobileVillageSlot::SMALL_SLOT));
    PaginationDots::addBelow(*this, *grid, 342);
}

void MobileChooseVillageToVisitPopup::handleClose() {
    G::visitMgr->friendVisitedCallback = nullptr;
    MobilePopupWindow::handleClose();
}

}  // namespace fern
