/*
 * Puts the ship's order and two rankings behind bookmarks on one board, over a harbour scene. The
 * chosen bookmark is kept in a static, so the next opening returns to it. When the harbour's lock
 * changes, the window either refreshes the order or closes.
 */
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
#include "world/GameState.h"

namespace fern {

Ref<MobilePopupWindow> HarbourShipPopup::create(const Value& arguments) {
    return make<HarbourShipPopup>(arguments[0].as<TradingBuilding>());
}

HarbourShipPopup::HarbourShipPopup(const Ref<TradingBuilding>& harbour) : bookmarks_(make<MobileRadioButtonGroup>()) {
    keepCentered();
    listeners.on(harbour->onLockStatusChanged, bind(this, &HarbourShipPopup::onLockChanged));
    // The handler touches only the static and nothing of this window, so it can be unowned.
    bookmarks_->onChangedSignal.add(unowned([](MobileRadioButton& chosen) { currentBookmark_ = chosen.id; }));

    const HarbourPage page(addTabBoard(*this));
    addTabCloseButton(*this);
    // Added before the tabs, so that the details of a crate can cover it.
    addScene(page.scene);
    orderTab_ = make<MobileHarbourOrderTab>(harbour, page);
    addTab(ORDER, orderTab_);
    addTab(FRIENDS_RANKING, make<MobileHarbourFriendsRankingTab>(harbour, page.main));
    addTab(GLOBAL_RANKING, make<MobileHarbourGlobalRankingTab>(harbour, page.main));
}

HarbourShipPopup::~HarbourShipPopup() = default;

void HarbourShipPopup::addScene(const Rectangle& area) {
    addImage("harbour_scene", area.center());
    addImage("fisher", {area.x + 82, area.y + 504, 0.6});
}

void HarbourShipPopup::addTab(Bookmark bookmark, const Ref<LabelledTab>& tab) {
    const bool isVisiting = G::stateMgr->isInFriendMode();
    const auto button =
        tab->addTo(*this, *bookmarks_, bookmark, {.open = "dock_bookmark_active_ipad", .closed = "dock_bookmark_ipad"});
    // A visitor starts at the order whatever bookmark was last chosen at home, and sees no
    // bookmarks to leave it by.
    button->setPressed(bookmark == (isVisiting ? int(ORDER) : currentBookmark_));
    button->setVisible(!isVisiting);
}

void HarbourShipPopup::onLockChanged(bool unlocked) {
    if (unlocked) return orderTab_->refresh();
    // Read once before the loop, so at most one window is removed: one of these three if it lies
    // on top. Any other window above stays, and then this one closes.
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
