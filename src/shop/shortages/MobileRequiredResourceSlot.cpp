#include "shop/shortages/MobileRequiredResourceSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "platform/base/Utf.h"
#include "shop/CraftingUtil.h"
#include "shop/OutOfResourceUtil.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
constexpr int askText = 70;
constexpr int craftText = 4661;
}  // namespace

MobileRequiredResourceSlot::MobileRequiredResourceSlot(std::string_view resourceId, int requiredAmount)
    : model_(make<ResourceModel>(resourceId, requiredAmount)), isCraftable_(CraftingUtil::isCraftable(resourceId)),
      usePrimaryCost_(isCraftable_ || model_->resourcesPacket->getPriceInCurrency("heart", false) <= 0) {
    addImage("paper_vertical_ipad", {0, 0, 1.48, 1.6});
    ResourceParts::addPicture(*this, model_->imageUrl, {0, -72}, 100);
    ResourceParts::addHelpButton(*this, resourceId, {80, -100});
    addText("hint_2", {-104, -166, 208, 36}, toUpper(model_->name), {.vAlign = IText::MIDDLE});
    requirement_ = addText("condition_undone", {-100, -16, 200, 40});
    addButtons();

    model_->updated.add(bind(this, &MobileRequiredResourceSlot::onAmountChanged));
    refresh();
}

MobileRequiredResourceSlot::~MobileRequiredResourceSlot() = default;

void MobileRequiredResourceSlot::addButtons() {
    const Place first{0, 60, 0.66, 0.84}, second{0, 134, 0.66, 0.84};
    buttons_ = addGroup();
    if (isCraftable_)
        buttons_->addButton("craft", "button_mobile_green_ipad", first, G::cnt->getLockit(craftText),
                            bind(this, [this] { OutOfResourceUtil::craftItem(model_->resourceId); }));
    else if (model_->resourceData["can_be_asked"].isSet())
        buttons_->addButton("ask", "button_mobile_blue_ipad", first, G::cnt->getLockit(askText),
                            bind(model_, &ResourceModel::askFriendForAResource));
    if (model_->hasPrice(usePrimaryCost_))
        buyButton_ = buttons_->addButton(usePrimaryCost_ ? "buy_premium" : "buy_for_hearts", "button_mobile_green_ipad",
                                         second, {}, bind(this, &MobileRequiredResourceSlot::buy));
}

void MobileRequiredResourceSlot::buy() {
    if (doubleTap_.admitsTap()) model_->buyMissing(usePrimaryCost_, {}, "spent_buy_resource_building");
}

void MobileRequiredResourceSlot::onAmountChanged() {
    refresh();
    updated.dispatch();
    if (model_->meetsRequirements()) fallSilent();
}

void MobileRequiredResourceSlot::refresh() {
    if (model_->meetsRequirements()) {
        requirement_->setStyle("condition_done");
        if (buttons_) addImage("thick_green_ipad", {0, 96, 1.2});
        disposeChild(std::exchange(buttons_, nullptr));
        buyButton_ = nullptr;
    }
    if (buyButton_) buyButton_->setText(model_->resourcesPacket->getPriceLabel(usePrimaryCost_));
    requirement_->setText(model_->getAmountRequiredText());
}

void MobileRequiredResourceSlot::fallSilent() {
    model_->destroy();
    updated.removeAll();
}

void MobileRequiredResourceSlot::dispose() {
    fallSilent();
    GUIContainer::dispose();
}

}  // namespace fern
