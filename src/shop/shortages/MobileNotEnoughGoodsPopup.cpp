#include "shop/shortages/MobileNotEnoughGoodsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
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
    addImage("food_upper_bar", {172, -25, 1.3});
    addText("hint_black", {-59, 20, 467, 130}, G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    addButton("skip", "button_mobile_red_ipad", {55, 200, 0.7, 0.75}, G::cnt->getLockit(skipText),
              bind(this, &MobilePopupWindow::handleClose));
    addButton("buy", "button_mobile_green_ipad", {290, 200, 0.7, 0.75}, G::cnt->getLockit(buyText),
              bind(this, &MobileNotEnoughGoodsPopup::openShop));
    setOffset(-16, -38);
    center();
}

void MobileNotEnoughGoodsPopup::openShop() {
    remove();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"not_enough_goods_popup", Tables::CROPS_SHOP});
}

}  // namespace fern
