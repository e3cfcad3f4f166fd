#include "workshop/stash/MobileSellPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/GameUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"
#include "shop/shortages/ResourceParts.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "world/WorldObject.h"

namespace fern {

namespace {
constexpr int titleText = 143;
constexpr int questionText = 72;
constexpr int dontAskText = 73;
constexpr int cancelText = 74;
constexpr int sellText = 308;
}  // namespace

Ref<MobilePopupWindow> MobileSellPopup::create(const Value& arguments) {
    return make<MobileSellPopup>(arguments[0].as<WorldObject>());
}

MobileSellPopup::MobileSellPopup(const Ref<WorldObject>& worldObject)
    : worldObject_(worldObject), contentId_(worldObject->id) {
    addBoardFrame(*this, {.title = titleText});
    addPanel(worldObject->data);
    addCheckBox();
    addButton("cancel", "button_mobile_red_ipad", {-189, 205}, G::cnt->getLockit(cancelText),
              bind(this, &MobilePopupWindow::handleClose));
    addButton("ok", "button_mobile_green_ipad", {151, 205}, toUpper(G::cnt->getLockit(sellText)),
              bind(this, [this] { answer(bind(this, &MobileSellPopup::sell)); }));
    setOffset(19, 62);
    center();
}

MobileSellPopup::~MobileSellPopup() = default;

void MobileSellPopup::addPanel(const Value& row) {
    addImage("paper_mobile_horizontal_ipad", {-19, -100, 2.04, 3.93});
    ResourceParts::addPicture(*this, MobileSellFromStashPopup::pictureOf(row, "thumbnails/"), {-328, -100}, 112);
    addImage("gold_2_ipad", {305, -116});
    addImage("gold_1_ipad", {276, -78});
    addText("hint_2", {-270, -145, 502, 90}, G::cnt->getLockit(questionText),
            {.parameters = {G::cnt->getLockit(row["name_text_id"]), row["sell_price"]}, .vAlign = IText::MIDDLE});
}

void MobileSellPopup::addCheckBox() {
    addImage("paper_emboss_ipad", {-130, 85, 0.456, 0.44})
        ->addListener("touchTap", bind(this, &MobileSellPopup::toggle));
    tick_ = addImage("thick_green_ipad", {-126, 80});
    tick_->setMouseEnabled(false);
    tick_->setVisible(false);
    addText("thick_info", {-82, 60, 400, 50}, G::cnt->getLockit(dontAskText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void MobileSellPopup::toggle() {
    dontAsk_ = !dontAsk_;
    tick_->setVisible(dontAsk_);
}

// Work goes on behind the window: a crop that was asked about may have been harvested, and its field is not for sale.
void MobileSellPopup::sell() {
    GameUtil::sellDontAsk[contentId_] = dontAsk_;
    const Ref<WorldObject> object = worldObject_.lock();
    if (object && !object->destroyed() && object->id == contentId_ && object->isSellable()) GameUtil::sell(*object);
}

}  // namespace fern
