#include "workshop/harbour/HarbourShipPopup.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/G.h"
#include "friends/rankings/MobileHarbourFriendsRankingTab.h"
#include "friends/rankings/MobileHarbourGlobalRankingTab.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "workshop/harbour/MobileHarbourOrderTab.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"

namespace fern {

Ref<MobilePopupWindow> HarbourShipPopup::create(const Value& arguments) {
    return make<HarbourShipPopup>(arguments[0].as<TradingBuilding>());
}

HarbourShipPopup::HarbourShipPopup(const Ref<TradingBuilding>& harbour)
    : bookmarks_(make<MobileRadioButtonGroup>()), orderTab_(make<MobileHarbourOrderTab>(harbour)) {
    center();
    listeners.on(G::camera->screenResized, bind(this, &HarbourShipPopup::center));
    listeners.on(harbour->onLockStatusChanged, bind(this, &HarbourShipPopup::onLockChanged));
    bookmarks_->onChangedSignal.add(unowned([](MobileRadioButton& chosen) { currentBookmark_ = chosen.id; }));

    addBackdrop(*this, {.picture = "bg_wood_small_ipad"});
    addStretched(*this, "board", {-492, tabFoot - 6, 984, 604});
    addCloseButton(*this)->setY(tabFoot - 42);
    const auto friends = make<MobileHarbourFriendsRankingTab>(harbour);
    const auto everybody = make<MobileHarbourGlobalRankingTab>(harbour);
    addTab(ORDER, orderTab_, *orderTab_->bookmarkLabel);
    addTab(FRIENDS_RANKING, friends, *friends->bookmarkLabel);
    addTab(GLOBAL_RANKING, everybody, *everybody->bookmarkLabel);
}

HarbourShipPopup::~HarbourShipPopup() = default;

void HarbourShipPopup::addTab(Bookmark bookmark, const Ref<MobileTab>& tab, GUIContainer& label) {
    const int x = -402 + 150 * int(bookmark), y = int(tabFoot) - 36;
    const bool isVisiting = G::stateMgr->isInFriendMode();
    const auto button = make<MobileRadioButton>(bookmark, tab, "dock_bookmark_active_ipad", "dock_bookmark_ipad");
    button->addTo(*this, x, y);
    bookmarks_->addToGroup(button);
    button->setPressed(bookmark == (isVisiting ? int(ORDER) : currentBookmark_));
    button->setVisible(!isVisiting);
    label.setPosition(x, y);
    label.setMouseEnabled(false);
    add(tab);
}

void HarbourShipPopup::onLockChanged(bool unlocked) {
    if (unlocked) return orderTab_->refresh();
    const std::string above = G::popwMgr->getCurrentPopupType();
    for (const char* name : {PopupEnum::TOOLTIP_RESOURCE, PopupEnum::CONFIRM_POPUP, PopupEnum::OUT_OF_RESOURCE})
        if (above == name) G::popwMgr->removeCurrentPopup();
    remove();
}

void HarbourShipPopup::dispose() {
    bookmarks_->dispose();
    MobilePopupWindow::dispose();
}

}  // namespace fern
