#include "workshop/critters/MobileCropUnlockPopup.h"

#include "buildings/Look.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "shop/MobileShopPopup.h"

namespace fern {

namespace {

constexpr int toShopText = 111;
constexpr int newCropText = 303;
constexpr int newTreeText = 2022;

}  // namespace

Ref<MobilePopupWindow> MobileCropUnlockPopup::create(const Value& arguments) {
    return make<MobileCropUnlockPopup>(arguments[0], arguments[1].text());
}

MobileCropUnlockPopup::MobileCropUnlockPopup(const Value& farmData, std::string_view table)
    : MobilePopupWindow({.openSound = "show_popup"}), plantId_(farmData["id"].toText()),
      isCrop_(table == Tables::CROPS) {
    addBoardFrame(*this, {.title = isCrop_ ? newCropText : newTreeText});
    addText("capitals", {-460, -215, 920, 70}, toUpper(G::cnt->getLockit(farmData["name_text_id"])),
            {.vAlign = IText::MIDDLE});
    for (int stage = 1; stage <= 3; ++stage) addCard(stage, 280 * (stage - 2));
    addImage("squirrel_collection_ipad", {360, 270});
    addImage("squirrel2_ipad", {-360, 270, -1, 1});
    addButton("buy", "button_mobile_green_ipad", {0, 290}, G::cnt->getLockit(toShopText),
              bind(this, &MobileCropUnlockPopup::openShop));
    center();
}

void MobileCropUnlockPopup::addCard(int stage, double x) {
    const Ref<GUIContainer> card = addGroup({x, 30});
    addStretched(*card, "paper_mobile_vertical_ipad", {-128, -160, 256, 320});
    const Ref<GUIContainer> plant = card->addGroup(isCrop_ ? Place(0, 40, 1.35) : Place(-5, 110, 1.5));
    plant->setMouseEnabled(false);
    if (isCrop_) plant->node->addRenderable(Look{"cropfield"}.clip());
    plant->node->addRenderable(Look{plantId_, std::to_string(stage)}.clip());
}

void MobileCropUnlockPopup::openShop() {
    if (isRemoved()) return;
    remove();
    const std::string_view tab = isCrop_ ? Tables::CROPS_SHOP : Tables::FRUIT_TREE_SHOP;
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP,
                         {"building_farm_unlock_popup", tab, MobileShopPopup::getShopPosition(tab, plantId_)});
}

}  // namespace fern
