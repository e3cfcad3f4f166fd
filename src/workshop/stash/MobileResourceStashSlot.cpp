#include "workshop/stash/MobileResourceStashSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/StashedObject.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"
#include "workshop/stash/MobileSellFromStashPopup.h"

namespace fern {

namespace {
constexpr std::string_view folder = "resources/";
}  // namespace

MobileResourceStashSlot::MobileResourceStashSlot(std::string_view resourceId, SoldOut soldOut)
    : resourceData_(G::cnt->getData(Tables::RESOURCES, resourceId)), soldOut_(std::move(soldOut)) {}

MobileResourceStashSlot::~MobileResourceStashSlot() = default;

void MobileResourceStashSlot::setupGraphics() {
    addStretched(*this, "card", {-144, -130, 288, 260});
    addStretched(*this, "inset", {-130, -116, 260, 166});
    ResourceParts::addPicture(*this, MobileSellFromStashPopup::pictureOf(resourceData_, folder), {0, -33}, 112);
    ResourceParts::addHelpButton(*this, resourceData_["id"].text(), {92, -80});
    if (resourceData_["sell_price"].toInt() > 0)
        addImage("button_stash_sell", {92, 10})
            ->addListener("touchTap", bind(this, &MobileResourceStashSlot::showSellPopup));
    addText("heading_small", {-126, 62, 184, 54}, G::cnt->getLockit(resourceData_["name_text_id"]),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    addImage("count_tag", {96, 90});
    countLabel_ = addText("sign_small", {66, 74, 60, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    updateLabelCount();
}

void MobileResourceStashSlot::destroySlot() {
    GridSlot::destroySlot();
    countLabel_ = nullptr;
}

int MobileResourceStashSlot::getCount() const { return G::player->getCharacteristic(resourceData_["id"].text()); }

void MobileResourceStashSlot::updateLabelCount() {
    if (countLabel_) countLabel_->setText("x" + std::to_string(getCount()));
}

void MobileResourceStashSlot::showSellPopup() {
    MobileSellFromStashPopup::open(resourceData_, folder, getCount(),
                                   bind(this, &MobileResourceStashSlot::sellPopupClosed), nullptr);
}

void MobileResourceStashSlot::sellPopupClosed() {
    if (isDisposed()) return;
    updateLabelCount();
    if (getCount() > 0) return;
    soldOut_(this);
    dispose();
}

}  // namespace fern
