/*
 * Draws one ingredient of a potion and sells missing pieces one at a time. A tap runs buy, which
 * goes through the model's resource packet with addResource as its callback, and that gives the
 * player one piece. updateDisplay redraws the card each time the model signals updated, a signal
 * the owner can also listen to through updated().
 */
#include "workshop/crafting/MobileMagicCauldronResourceSlot.h"

#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

MobileMagicCauldronResourceSlot::MobileMagicCauldronResourceSlot(std::string_view resourceId, int required)
    : model_(make<ResourceModel>(resourceId, required)) {
    containerId = resourceId;
    addStretched(*this, "inset", {-120, -116, 240, 232});
    ResourceParts::addPicture(*this, model_->imageUrl, {-40, -40}, 112);
    ResourceParts::addHelpButton(*this, resourceId, {74, -76});
    amount_ = addText("condition_undone", {28, -44, 90, 44}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    buyButton_ = addButton("buy", "button_gold_ipad", {0, 72, 0.69, 0.72}, {},
                           bind(this, &MobileMagicCauldronResourceSlot::buy));
    tick_ = addImage("thick_green_ipad", {0, 72});

    model_->updated.add(bind(this, &MobileMagicCauldronResourceSlot::updateDisplay));
    // The amount and the button label are empty until updateDisplay fills them, so it runs once
    // before the first signal.
    updateDisplay();
}

MobileMagicCauldronResourceSlot::~MobileMagicCauldronResourceSlot() = default;

void MobileMagicCauldronResourceSlot::updateDisplay() {
    amount_->setStyle(hasEnough() ? "condition_done" : "condition_undone");
    amount_->setText(model_->getAmountRequiredText());
    tick_->setVisible(hasEnough());
    // The button and the tick share one place and are never shown together. When pieces are
    // missing and there is no price, neither shows.
    buyButton_->setVisible(!hasEnough() && model_->hasPrice());
    buyButton_->setText(model_->getPieceLabel());
}

void MobileMagicCauldronResourceSlot::buy() {
    // A tap that arrives once the need is met starts no purchase.
    if (hasEnough()) return;
    model_->resourcesPacket->orboChargeStat = "spent_buy_resource_potion";
    model_->resourcesPacket->buy(bind(this, &MobileMagicCauldronResourceSlot::addResource));
}

// Unlike those of the workshops, this gain is not reported.
void MobileMagicCauldronResourceSlot::addResource() {
    if (!hasEnough()) G::player->add(model_->resourceId, 1);
}

void MobileMagicCauldronResourceSlot::dispose() {
    model_->destroy();
    GUIContainer::dispose();
}

}  // namespace fern
