/*
 * Draws the card of one resource and wires its buttons to a ResourceModel made here. Each change
 * in the model repaints the card and is passed on to the slot's own listeners, until the
 * requirement is met and the slot cuts itself off. arrange must run before addButtons, which uses
 * the place and scale it works out, and both before refresh, which writes to their widgets.
 */
#include "shop/shortages/MobileRequiredResourceSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/CraftingUtil.h"
#include "shop/OutOfResourceUtil.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
constexpr int askText = 70;
constexpr int craftText = 4661;
}  // namespace

MobileRequiredResourceSlot::MobileRequiredResourceSlot(std::string_view resourceId, int requiredAmount, Point size)
    : model_(make<ResourceModel>(resourceId, requiredAmount)), isCraftable_(CraftingUtil::isCraftable(resourceId)),
      usePrimaryCost_(isCraftable_ || model_->resourcesPacket->getPriceInCurrency("heart", false) <= 0) {
    arrange(size);
    addButtons();

    model_->updated.add(bind(this, &MobileRequiredResourceSlot::onAmountChanged));
    // Painted directly and not through onAmountChanged, so the first painting does not dispatch
    // updated.
    refresh();
}

MobileRequiredResourceSlot::~MobileRequiredResourceSlot() = default;

// Coordinates run from the middle of the card. At 200 by 300 the card is high: the picture area is
// 300 - 204 = 96 tall and ends at -40, the name starts at -38, the amount at -11, and the upper
// button stands at 47. Its scale is min(188 - 12, 152) / 310, about 0.49.
void MobileRequiredResourceSlot::arrange(Point size) {
    constexpr double highest = 220, margin = 14, widestButton = 152;
    const bool isLow = size.y < highest;
    const Rectangle card{-size.x / 2, -size.y / 2, size.x, size.y}, inside = card.grown(-margin);
    const Rectangle view{inside.x, inside.y, isLow ? 120 : inside.width, isLow ? inside.height : size.y - 204};
    const Rectangle name = isLow ? Rectangle{view.right() + 6, card.y + 8, card.right() - view.right() - 12, 30}
                                 : Rectangle{card.x + 6, view.bottom() + 2, card.width - 12, 30};
    const Rectangle amount{name.x, name.bottom() - 3, name.width, 28};
    buttonPlace_ = {name.x + name.width / 2, amount.bottom() + 30};
    buttonScale_ = std::min(name.width - 12, widestButton) / 310;

    addStretched(*this, "card", card);
    addStretched(*this, "inset", view);
    ResourceParts::addPicture(*this, model_->imageUrl, view.center(), int(std::min(96.0, view.height - 8)));
    ResourceParts::addHelpButton(*this, model_->resourceId, {view.right() - 22, view.y + 22});
    addText("ink_small", name, model_->name, {.vAlign = IText::MIDDLE, .multiline = false});
    requirement_ = addText("condition_undone", amount, {}, {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileRequiredResourceSlot::addButtons() {
    constexpr int pitch = 60;
    buttons_ = addGroup();
    const auto addOne = [&](const char* name, const char* style, std::string_view label, const Callback<>& pressed) {
        // The row follows from the buttons already in the group, so the order of the calls is the
        // order on the card, 60 apart.
        const Place place{buttonPlace_.x, buttonPlace_.y + pitch * buttons_->numChildren(), buttonScale_, 0.67};
        return buttons_->addButton(name, style, place, label, pressed);
    };
    // Crafting rules out asking: a craftable resource gets no ask button, even if its row allows
    // one.
    if (isCraftable_)
        addOne("craft", "button_mobile_green_ipad", G::cnt->getLockit(craftText),
               bind(this, [this] { OutOfResourceUtil::craftItem(model_->resourceId); }));
    else if (model_->resourceData["can_be_asked"].isSet())
        addOne("ask", "button_mobile_blue_ipad", G::cnt->getLockit(askText),
               bind(model_, &ResourceModel::askFriendForAResource));
    if (model_->hasPrice(usePrimaryCost_))
        buyButton_ = addOne(usePrimaryCost_ ? "buy_premium" : "buy_for_hearts",
                            usePrimaryCost_ ? "button_gold_ipad" : "button_mobile_green_ipad", {},
                            bind(this, &MobileRequiredResourceSlot::buy));
    // A lone button moves down by 30, midway between the two rows, where refresh later puts its
    // picture.
    if (buttons_->numChildren() == 1) buttons_->setY(pitch / 2);
}

void MobileRequiredResourceSlot::buy() { model_->buyMissing(usePrimaryCost_, {}, "spent_buy_resource_building"); }

void MobileRequiredResourceSlot::onAmountChanged() {
    refresh();
    updated.dispatch();
    // Comes after the dispatch, because it removes the listeners, who must still hear that the
    // requirement is met.
    if (model_->meetsRequirements()) fallSilent();
}

void MobileRequiredResourceSlot::refresh() {
    if (model_->meetsRequirements()) {
        requirement_->setStyle("condition_done");
        // buttons_ is null after the first pass through this branch, so the picture is added once.
        // buyButton_ belongs to that group and must be dropped with it, or the code below would
        // write to a disposed button.
        if (buttons_) addImage("thick_green_ipad", {buttonPlace_.x, buttonPlace_.y + 30});
        disposeChild(std::exchange(buttons_, nullptr));
        buyButton_ = nullptr;
    }
    if (buyButton_) buyButton_->setText(model_->getPieceLabel(usePrimaryCost_));
    requirement_->setText(model_->getAmountRequiredText());
}

void MobileRequiredResourceSlot::fallSilent() {
    model_->destroy();
    updated.removeAll();
}

void MobileRequiredResourceSlot::dispose() {
    // Silenced before the widgets are disposed, so that a late change in the player's amount
    // cannot repaint them.
    fallSilent();
    GUIContainer::dispose();
}

}  // namespace fern
