/*
 * Asks before an object of the world is sold, showing its picture, its price and what would be
 * lost with it. The window holds the object weakly and keeps its id, so that sell can tell whether
 * the same thing is still there when the answer comes. The tick lives in dontAsk_ and is recorded
 * under that id only on acceptance; cancelling drops it.
 */
#include "workshop/stash/MobileSellPopup.h"

#include "buildings/Building.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/GameUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "shop/MapPicture.h"
#include "world/WorldObject.h"
#include "world/WorldObjectKind.h"

namespace fern {

namespace {
constexpr int titleText = 143;
constexpr int questionText = 72;
constexpr int dontAskText = 73;
constexpr int cancelText = 74;
constexpr int acceptText = 308;
constexpr int stillWorkingText = 6414;
constexpr int stopsWorkingText = 7292;
constexpr int stillToCollectText = 7295;

// What ends with it, each in a sentence; empty for most.
std::string lossesOf(const WorldObject& object) {
    const auto* building = dynamic_cast<const Building*>(&object);
    // Things that are not buildings, and buildings not yet completed, add no warning.
    if (!building || !building->completed) return {};
    const bool isHut = object.data["building_type"].text() == Tables::HERO_BUILDING;
    std::string losses;
    if (object.isIn(GameEnum::BUILDING_READY_TO_COLLECT_STATE))
        losses = " " + G::cnt->getLockit(stillToCollectText);
    else if (object.isIn(GameEnum::BUILDING_WORKING_STATE) && !isHut)
        losses = " " + G::cnt->getLockit(stillWorkingText);
    if (!isHut) return losses;
    const Value hero = G::cnt->getData(Tables::HERO_BUILDING, object.id)["hero"];
    // Each sentence brings its own leading space, so the result can be appended straight to the
    // question.
    return losses + " " + LockitUtil::getText(stopsWorkingText, {GameTextUtil::getName(Tables::HERO, hero)});
}

}  // namespace

Ref<MobilePopupWindow> MobileSellPopup::create(const Value& arguments) {
    return make<MobileSellPopup>(arguments[0].as<WorldObject>());
}

MobileSellPopup::MobileSellPopup(const Ref<WorldObject>& worldObject)
    : worldObject_(worldObject), contentId_(worldObject->id) {
    addBoardFrame(*this, {.title = titleText});
    addPanel(*worldObject);
    addCheckBox();
    addButton("cancel", "button_mobile_red_ipad", {-175, 318, 1, 0.9}, G::cnt->getLockit(cancelText),
              bind(this, &MobilePopupWindow::handleClose));
    addButton("ok", "button_mobile_green_ipad", {175, 318, 1, 0.9}, G::cnt->getLockit(acceptText),
              bind(this, [this] { answer(bind(this, &MobileSellPopup::sell)); }));
    center();
}

MobileSellPopup::~MobileSellPopup() = default;

void MobileSellPopup::addPanel(const WorldObject& worldObject) {
    const Value& row = worldObject.data;
    const Rectangle page = getPage(*this), view{page.x, page.y, page.width, 336};
    const double middle = view.y + view.height / 2 + 34;
    addLandscape(*this, view, {.treesAside = 2});
    // An object of no known kind simply goes without a picture; the rest of the panel is still
    // built.
    if (const WorldObjectKind* kind = WorldObjectKind::find(worldObject.getBackendType()))
        add(make<MapPicture>(kind->table, row, Rectangle{-270, view.y + 66, 240, view.height - 90}));
    addImage("arrow_gold", {20, middle});
    addImage("gold_2_ipad", {150, middle - 16, 1.2});
    addImage("gold_1_ipad", {112, middle + 30, 1.2});
    const std::string question =
        LockitUtil::getText(questionText, {G::cnt->getLockit(row["name_text_id"]), row["sell_price"]});
    addText("ink", {page.x, view.bottom() + 10, page.width, 60}, question + lossesOf(worldObject),
            {.vAlign = IText::MIDDLE});
}

void MobileSellPopup::addCheckBox() {
    constexpr double boxWidth = 66, gap = 10;
    const Ref<GUIContainer> line = addGroup({0, 222});
    line->addImage("paper_emboss_ipad", {boxWidth / 2, 0, 0.456, 0.44})
        ->addListener("touchTap", bind(this, &MobileSellPopup::toggle));
    tick_ = line->addImage("thick_green_ipad", {boxWidth / 2 + 4, -5});
    // The tick lies over the box and would otherwise catch the taps meant for it.
    tick_->setMouseEnabled(false);
    tick_->setVisible(false);
    const auto label = line->addText("ink_small", {boxWidth + gap, -25, 400, 50}, G::cnt->getLockit(dontAskText),
                                     {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // The label's box is 400 wide whatever the text, so the line is centred by the measured width:
    // a text of 124 makes 66 + 10 + 124 = 200, and the line starts at -100.
    line->setX(-(boxWidth + gap + label->getProperTextWidth()) / 2);
}

void MobileSellPopup::toggle() {
    dontAsk_ = !dontAsk_;
    tick_->setVisible(dontAsk_);
}

// Work goes on behind the window: a crop that was asked about may have been harvested, and its field is not for sale.
void MobileSellPopup::sell() {
    // The choice is stored before the object is checked, so it counts even if nothing can be sold
    // any more.
    GameUtil::sellDontAsk[contentId_] = dontAsk_;
    const Ref<WorldObject> object = worldObject_.lock();
    // The lock gives null once the object is gone, so that test has to come first.
    if (object && !object->destroyed() && object->id == contentId_ && object->isSellable()) GameUtil::sell(*object);
}

}  // namespace fern
