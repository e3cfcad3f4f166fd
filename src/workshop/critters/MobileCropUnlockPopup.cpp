/*
 * Presents a newly opened plant in three stages of growth over a landscape, with a button to the
 * shop. create takes the plant's data and its table from the popup's arguments. The constructor
 * derives isCrop_ from the table, and that one flag then decides the title, the look of the stages
 * and the shop tab. openShop closes this window before it asks for the shop.
 */
#include "workshop/critters/MobileCropUnlockPopup.h"

#include "buildings/Look.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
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

// A table other than Tables::CROPS is treated as fruit trees.
MobileCropUnlockPopup::MobileCropUnlockPopup(const Value& farmData, std::string_view table)
    : MobilePopupWindow({.openSound = "show_popup"}), plantId_(farmData["id"].toText()),
      isCrop_(table == Tables::CROPS) {
    addLandscape(*this, getValley(*this), {.picture = "page_day"});
    addTitleBar(*this, {.title = isCrop_ ? newCropText : newTreeText});
    addStretched(*this, "card", {-220, -216, 440, 84});
    addText("heading", {-204, -204, 408, 60}, G::cnt->getLockit(farmData["name_text_id"]),
            {.vAlign = IText::MIDDLE, .multiline = false});
    // Stages 1, 2 and 3 stand at x -322, 0 and 322.
    for (int stage = 1; stage <= 3; ++stage) addStage(stage, 322 * (stage - 2));
    for (const int side : {-1, 1}) addImage("grass_shadow_ipad", {side * 330, 356, 0.7});
    addImage("squirrel_collection_ipad", {330, 292});
    addImage("squirrel2_ipad", {-330, 292, -1, 1});
    addButton("buy", "button_mobile_green_ipad", {0, 314, 1, 0.92}, G::cnt->getLockit(toShopText),
              bind(this, &MobileCropUnlockPopup::openShop));
    center();
}

// Sown, sprouting, ripe.
void MobileCropUnlockPopup::addStage(int stage, double x) {
    const Ref<GUIContainer> plant = addGroup(isCrop_ ? Place(x, 112, 1.9) : Place(x, 190, 1.9));
    plant->setMouseEnabled(false);
    // The field is added before the plant, so that the plant is drawn over it. Trees stand without
    // one.
    if (isCrop_) plant->node->addRenderable(Look{"cropfield"}.clip());
    plant->node->addRenderable(Look{plantId_, std::to_string(stage)}.clip());
}

void MobileCropUnlockPopup::openShop() {
    // Once the window is removed, a further tap does nothing, so the shop is not requested twice.
    if (isRemoved()) return;
    remove();
    // The same tab is opened and searched for the plant's position, so the two must not be chosen
    // apart.
    const std::string_view tab = isCrop_ ? Tables::CROPS_SHOP : Tables::FRUIT_TREE_SHOP;
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP,
                         {"building_farm_unlock_popup", tab, MobileShopPopup::getShopPosition(tab, plantId_)});
}

}  // namespace fern
