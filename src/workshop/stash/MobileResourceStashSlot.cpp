/*
 * Draws a resource's card whose widgets exist only between show and hide, while the card and its
 * subscription to the player's status live on. The layout is computed from area_ inside show, so
 * setArea has to come before it. Tapping the sell picture passes the row on to the selling popup.
 */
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

MobileResourceStashSlot::MobileResourceStashSlot(std::string_view resourceId)
    : resourceData_(G::cnt->getData(Tables::RESOURCES, resourceId)) {
    // Status changes also arrive while the card is hidden, which is why showCount tests the label
    // first.
    G::player->statusChanged.add(bind(this, &MobileResourceStashSlot::showCount));
}

MobileResourceStashSlot::~MobileResourceStashSlot() = default;

void MobileResourceStashSlot::show() {
    // The frame leaves 12 above and 62 below for the name: an area of 224 by 300 gives a frame of
    // 200 by 226 and a picture of size 140.
    const Rectangle frame{area_.x + 12, area_.y + 12, area_.width - 24, area_.height - 74};
    addStretched(*this, "card", area_);
    addStretched(*this, "inset", frame);
    ResourceParts::addPicture(*this, MobileSellFromStashPopup::pictureOf(resourceData_, folder),
                              {frame.center().x - 16, frame.center().y + 10}, int(frame.height * 0.62));
    ResourceParts::addHelpButton(*this, resourceData_["id"].text(), {frame.right() - 36, frame.y + 36});
    if (resourceData_["sell_price"].toInt() > 0)
        addImage("button_stash_sell", {frame.right() - 36, frame.bottom() - 36})
            ->addListener("touchTap", bind(this, &MobileResourceStashSlot::showSellPopup));
    addText("heading_small", {frame.x, frame.bottom() + 4, frame.width, 54},
            G::cnt->getLockit(resourceData_["name_text_id"]), {.vAlign = IText::MIDDLE, .multiline = false});
    addImage("count_tag", {frame.x + 38, frame.y + 26});
    countLabel_ =
        addText("sign_small", {frame.x + 8, frame.y + 10, 60, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    showCount();
}

void MobileResourceStashSlot::hide() {
    removeAllChildren(true);
    // The empty reference marks the card as hidden; otherwise showCount would write to a removed
    // label.
    countLabel_ = nullptr;
}

void MobileResourceStashSlot::showCount() {
    if (countLabel_)
        countLabel_->setText("x" + std::to_string(G::player->getCharacteristic(resourceData_["id"].text())));
}

void MobileResourceStashSlot::showSellPopup() { MobileSellFromStashPopup::open(resourceData_, folder); }

}  // namespace fern
