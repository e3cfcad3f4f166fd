/*
 * Opens the shop at a tab and item, in place of the current window when run as an action;
 * `openShop` alone leaves that window as it is.
 */
#include "quests/actions/OpenShopAction.h"

#include "core/G.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/MobileShopPopup.h"
#include "world/GameState.h"

namespace fern {

// "INACTIVE" is stored as an empty id, so no item is named.
OpenShopAction::OpenShopAction(std::string_view tab, std::string_view id)
    : tab_(tab), id_(id == "INACTIVE" ? "" : id) {}

bool OpenShopAction::isPossible() { return !G::stateMgr->isInFriendMode(); }

void OpenShopAction::execute(std::string_view) {
    G::popwMgr->removeCurrentPopup();
    openShop(tab_, id_);
}

void OpenShopAction::openShop(std::string_view tab, std::string_view id) {
    // The window gets the tab found here, not the one passed in.
    const auto shelf = MobileShopPopup::locate(tab, id);
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"quest_requirement_slot", shelf.tab, shelf.position});
}

}  // namespace fern
