#include "workshop/stash/MobileResourceStashSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "shop/shortages/ResourceParts.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "world/StashedObject.h"

namespace fern {

namespace {
constexpr std::string_view folder = "resources/";
}  // namespace

MobileResourceStashSlot::MobileResourceStashSlot(std::string_view resourceId, SoldOut soldOut)
    : resourceData_(G::cnt->getData(Tables::RESOURCES, resourceId)), soldOut_(std::move(soldOut)) {}

MobileResourceStashSlot::~MobileResourceStashSlot() = default;

void MobileResourceStashSlot::setupGraphics() {
    addImage("paper_mobile_vertical_blue_ipad", {0, 0, 1.75, 1.16});
    ResourceParts::addPicture(*this, MobileSellFromStashPopup::pictureOf(resourceData_, folder), {0, -8}, 112);
    ResourceParts::addHelpButton(*this, resourceData_["id"].text(), {100, -48});
    addText("hint_2", {-125, -108, 251, 34}, G::cnt->getLockit(resourceData_["name_text_id"]));
    if (resourceData_["sell_price"].toInt() > 0)
        addImage("button_stash_sell", {100, 14})
            ->addListener("touchTap", bind(this, &MobileResourceStashSlot::showSellPopup));
    countLabel_ = addText("amount_2", {-122, 54, 244, 58});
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
