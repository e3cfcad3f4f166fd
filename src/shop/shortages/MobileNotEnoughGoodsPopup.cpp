/*
 * Builds a small tutor dialog with two buttons: one dismisses it, the other swaps it for the crops
 * section of the shop. Everything is laid out once in the constructor and nothing is refreshed
 * later, so the dialog keeps no state of its own. The arguments handed to create are ignored.
 */
#include "shop/shortages/MobileNotEnoughGoodsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/dialogs/MobileTutorInfoPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int titleText = 109;
constexpr int explanationText = 110;
constexpr int buyText = 111;
constexpr int skipText = 59;
}  // namespace

Ref<MobilePopupWindow> MobileNotEnoughGoodsPopup::create(const Value&) { return make<MobileNotEnoughGoodsPopup>(); }

MobileNotEnoughGoodsPopup::MobileNotEnoughGoodsPopup() : MobilePopupWindow({.fullscreen = false}) {
    addTutor(*this, TutorMood::sad);
    addTitleBar(*this, {.title = titleText});
    addStretched(*this, "inset", {117, -70, 120, 92});
    addImage("food_upper_bar", {177, -24, 1.4});
    addText("ink", {-68, 30, 488, 124}, G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    const auto skip = make<GUIButton>("skip", "button_mobile_red_ipad", G::cnt->getLockit(skipText),
                                      bind(this, &MobilePopupWindow::handleClose));
    const auto buy = make<GUIButton>("buy", "button_mobile_green_ipad", G::cnt->getLockit(buyText),
                                     bind(this, &MobileNotEnoughGoodsPopup::openShop));
    MobileTutorInfoPopup::addButtons(*this, {skip, buy});
    setOffset(-16, -38);
    center();
}

void MobileNotEnoughGoodsPopup::openShop() {
    // The dialog is removed first, so it is already on its way out when the manager is handed the
    // shop. Nothing after this call touches a member.
    remove();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"not_enough_goods_popup", Tables::CROPS_SHOP});
}

}  // namespace fern
