#include "workshop/crafting/MobileCraftingResourceSlot.h"

#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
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
    addImage("collection_slot_ipad", {0, 0, 0.84});
    ResourceParts::addPicture(*this, model_->imageUrl, {0, 0}, 80);
    addHelpButton(*this, {52, -52}, bind(this, &MobileCraftingResourceSlot::showTooltip));
    amount_ = addText("hint", {-82, 66, 164, 34}, {}, {.vAlign = IText::MIDDLE});
    tick_ = addImage("thick_green_ipad", {0, 140});
    buttons_ = addGroup({0, 134});
    heartsButton_ = addBuyButton(forHearts);
    premiumButton_ = addBuyButton(forPremium);

    model_->updated.add(bind(this, &MobileCraftingResourceSlot::refresh));
    model_->updated.add(onUpdate);
    refresh();
}

MobileCraftingResourceSlot::~MobileCraftingResourceSlot() = default;

Ref<GUIButton> MobileCraftingResourceSlot::addBuyButton(bool usePrimaryCost) {
    if (priceOfOne(usePrimaryCost) <= 0) return nullptr;
    return buttons_->addButton("buy", "button_gold_ipad", {0, 62 * buttons_->numChildren(), 0.48, 0.67}, {},
                               bind(this, &MobileCraftingResourceSlot::buy, usePrimaryCost));
}

int MobileCraftingResourceSlot::priceOfOne(bool usePrimaryCost) const {
    return model_->resourcesPacket->getPriceInCurrency(usePrimaryCost ? "premium" : "heart", usePrimaryCost);
}

void MobileCraftingResourceSlot::buy(bool usePrimaryCost) {
    if (doubleTap_.admitsTap()) model_->buyMissing(usePrimaryCost, "crafting_popup", "spent_buy_resource_crafting");
}

void MobileCraftingResourceSlot::refresh() {
    amount_->setText(model_->name + " " + model_->getAmountRequiredText());
    buttons_->setVisible(!model_->meetsRequirements());
    tick_->setVisible(model_->meetsRequirements());
    if (heartsButton_) heartsButton_->setText(priceLabel("heart", priceOfOne(forHearts)));
    if (premiumButton_) premiumButton_->setText(priceLabel("premium", priceOfOne(forPremium)));
}

void MobileCraftingResourceSlot::showTooltip() {
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::TOOLTIP_RESOURCE, {model_->resourceId});
}

void MobileCraftingResourceSlot::dispose() {
    model_->destroy();
    GUIContainer::dispose();
}

}  // namespace fern
