/*
 * Builds a small window with a sad tutor, a headline, advice and a button that leads to the
 * decoration shop. The constructor lays everything out once; after that the button's callback,
 * openShop, is the one path through the code.
 */
#include "progress/happiness/MobileLackOfHappinessPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {

constexpr int titleText = 457;
constexpr int headlineText = 4533;
constexpr int adviceText = 1755;
constexpr int shopText = 96;

}  // namespace

Ref<MobilePopupWindow> MobileLackOfHappinessPopup::create(const Value&) { return make<MobileLackOfHappinessPopup>(); }

MobileLackOfHappinessPopup::MobileLackOfHappinessPopup() : MobilePopupWindow({.fullscreen = false}) {
    addTutor(*this, TutorMood::sad);
    addText("expansion_name", {-59, -62, 467, 48}, G::cnt->getLockit(headlineText));
    addText("hint_black", {-59, -14, 467, 72}, G::cnt->getLockit(adviceText), {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", {110, 64, 120, 88});
    addImage("home_upper_bar", {170, 108, 1.4});
    addButton("open_shop", "button_mobile_green_ipad", {170, 200, 0.8, 0.72}, G::cnt->getLockit(shopText),
              bind(this, &MobileLackOfHappinessPopup::openShop));
    addTitleBar(*this, {.title = titleText});
    setOffset(-16, -38);
    center();
}

void MobileLackOfHappinessPopup::openShop() {
    // A second tap may arrive after the window is gone; without this check it would ask for the
    // shop again.
    if (isRemoved()) return;
    remove();
    // A shop that can switch its tab is reused. When switchShopTab returns false, a new shop
    // window is requested with the decoration tab as its argument.
    if (!G::popwMgr->switchShopTab(Tables::DECORATION_SHOP))
        G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"out_of_happiness_popup", Tables::DECORATION_SHOP});
}

}  // namespace fern
