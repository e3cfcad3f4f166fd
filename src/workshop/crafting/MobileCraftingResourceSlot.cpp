/*
 * Builds one ingredient card and keeps it in step with its ResourceModel. The constructor makes
 * all the widgets, then subscribes both refresh and the caller's callback to the model's updated
 * signal. A tap on a buy button is passed to the model, and refresh redraws the amount, the tick
 * and the button labels from the model's state. The model is destroyed together with the card, in
 * dispose.
 */
#include "workshop/crafting/MobileCraftingResourceSlot.h"

#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/shortages/ResourceModel.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
constexpr bool forHearts = false;
constexpr bool forPremium = true;  // the primary cost
}  // namespace

MobileCraftingResourceSlot::MobileCraftingResourceSlot(std::string_view resourceId, int needed,
                                                       const Callback<>& onUpdate)
    : model_(make<ResourceModel>(resourceId, needed)) {
    containerId = resourceId;
    addStretched(*this, "card", {-80, -170, 160, 340});
    addStretched(*this, "inset", {-70, -160, 140, 130});
    ResourceParts::addPicture(*this, model_->imageUrl, {0, -92}, 96);
    addHelpButton(*this, {50, -142}, bind(this, &MobileCraftingResourceSlot::showTooltip));
    addText("ink_small", {-74, -26, 148, 32}, model_->name, {.vAlign = IText::MIDDLE, .multiline = false});
    amount_ = addText("condition_undone", {-74, 4, 148, 34}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    tick_ = addImage("thick_green_ipad", {0, 102});
    buttons_ = addGroup({0, 72});
    heartsButton_ = addBuyButton(forHearts);
    premiumButton_ = addBuyButton(forPremium);
    // Two buttons sit at 72 and 133. A lone one moves to 102, about midway between them and level
    // with the tick.
    if (buttons_->numChildren() == 1) buttons_->setY(102);

    model_->updated.add(bind(this, &MobileCraftingResourceSlot::refresh));
    model_->updated.add(onUpdate);
    // The amount was made with empty text, so the first state is drawn here without waiting for a
    // signal.
    refresh();
}

MobileCraftingResourceSlot::~MobileCraftingResourceSlot() = default;

// Returns null when one piece has no positive price in that currency, so the result has to be
// checked before use. The y comes from the buttons already in the group: the first lands at 0, the
// second at 61.
Ref<GUIButton> MobileCraftingResourceSlot::addBuyButton(bool usePrimaryCost) {
    if (priceOfOne(usePrimaryCost) <= 0) return nullptr;
    return buttons_->addButton("buy", usePrimaryCost ? "button_gold_ipad" : "button_mobile_green_ipad",
                               {0, 61 * buttons_->numChildren(), 0.45, 0.67}, {},
                               bind(this, &MobileCraftingResourceSlot::buy, usePrimaryCost));
}

int MobileCraftingResourceSlot::priceOfOne(bool usePrimaryCost) const {
    return model_->resourcesPacket->getPriceInCurrency(usePrimaryCost ? "premium" : "heart", usePrimaryCost);
}

void MobileCraftingResourceSlot::buy(bool usePrimaryCost) {
    model_->buyMissing(usePrimaryCost, "crafting_popup", "spent_buy_resource_crafting");
}

void MobileCraftingResourceSlot::refresh() {
    amount_->setStyle(model_->meetsRequirements() ? "condition_done" : "condition_undone");
    amount_->setText(model_->getAmountRequiredText());
    buttons_->setVisible(!model_->meetsRequirements());
    tick_->setVisible(model_->meetsRequirements());
    if (heartsButton_) heartsButton_->setText(model_->getPieceLabel(forHearts));
    if (premiumButton_) premiumButton_->setText(model_->getPieceLabel(forPremium));
}

void MobileCraftingResourceSlot::showTooltip() {
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::TOOLTIP_RESOURCE, {model_->resourceId});
}

void MobileCraftingResourceSlot::dispose() {
    model_->destroy();
    GUIContainer::dispose();
}

}  // namespace fern
