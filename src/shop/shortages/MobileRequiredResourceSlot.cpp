#include "shop/shortages/MobileRequiredResourceSlot.h"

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

MobileRequiredResourceSlot::MobileRequiredResourceSlot(std::string_view resourceId, int requiredAmount)
    : model_(make<ResourceModel>(resourceId, requiredAmount)), isCraftable_(CraftingUtil::isCraftable(resourceId)),
      usePrimaryCost_(isCraftable_ || model_->resourcesPacket->getPriceInCurrency("heart", false) <= 0) {
    addStretched(*this, "card", {-161, -90, 322, 180});
    addStretched(*this, "inset", {-147, -76, 132, 152});
    ResourceParts::addPicture(*this, model_->imageUrl, {-81, -20}, 84);
    ResourceParts::addHelpButton(*this, resourceId, {-38, -54});
    addText("ink_small", {-8, -82, 164, 32}, model_->name, {.vAlign = IText::MIDDLE, .multiline = false});
    requirement_ = addText("condition_undone", {-143, 32, 124, 40}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    addButtons();

    model_->updated.add(bind(this, &MobileRequiredResourceSlot::onAmountChanged));
    refresh();
}

MobileRequiredResourceSlot::~MobileRequiredResourceSlot() = default;

void MobileRequiredResourceSlot::addButtons() {
    constexpr int pitch = 60;
    buttons_ = addGroup();
    const auto addOne = [&](const char* name, const char* style, std::string_view label, const Callback<>& pressed) {
        const Place place{74, -16 + pitch * buttons_->numChildren(), 0.49, 0.67};
        return buttons_->addButton(name, style, place, label, pressed);
    };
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
    if (buttons_->numChildren() == 1) buttons_->setY(pitch / 2);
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
        if (buttons_) addImage("thick_green_ipad", {74, 14});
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
