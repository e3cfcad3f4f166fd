/*
 * Shows the count of buildings beside a house, which is tinted when the limit is exceeded. Each
 * update() at home also refreshes the progress board that the counter was given, so a change in
 * the counter can bring the board down. A tap on the background or the house goes to the listener
 * of the owner.
 */
#include "hud/top/MobileHappinessElementHud.h"

#include "core/G.h"
#include "economy/village/BuildingManager.h"
#include "gui/widgets/Widgets.h"
#include "hud/top/CounterSlot.h"
#include "hud/top/MobileProgressBoard.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "startup/Main.h"
#include "world/GameState.h"

namespace fern {

MobileHappinessElementHud::MobileHappinessElementHud(const Ref<MobileProgressBoard>& board,
                                                     const lumencore::Listener& onTap)
    : board_(board) {
    const auto background = addImage("progressbar_upper_bar_bg", {0, 0, 0.684, 1});
    background->extendHitmask(15);
    background->addListener("touchTap", onTap);
    house_ = addImage("home_upper_bar", {-52, -1, 0.9});
    house_->addListener("touchTap", onTap);
    amount_ = CounterSlot::addAmount(*labels, -28, 48);
}

MobileHappinessElementHud::~MobileHappinessElementHud() = default;

void MobileHappinessElementHud::update() {
    // At a friend's the text and tint from home stay as they are.
    if (G::stateMgr->isInFriendMode()) return;
    amount_->setText(G::bldgMgr->getAllowedBuiltStats());
    // The board may slide down during its update, so this waits until the loading bar is done.
    if (G::main->isLoadingBarCompleted)
        board_->update();
    else
        G::main->loadingBarCompleted.addOnce(bind(board_, &MobileProgressBoard::update));

    Ref<lumencore::Material> tint;
    if (G::bldgMgr->buildingLimitExceeded()) tint = G::device->materialMgr->getMaterialTexSubConst(0, 1, 1, 0);
    // The material is set in both cases. The empty one replaces an earlier tint once the count is
    // within the limit again.
    house_->setImageMaterial(tint);
}

Point MobileHappinessElementHud::getHouseCoords() const {
    return {double(house_->derivedX()), double(house_->derivedY())};
}

}  // namespace fern
