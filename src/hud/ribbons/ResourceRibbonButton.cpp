#include "hud/ribbons/ResourceRibbonButton.h"

#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/Player.h"

namespace fern {

namespace {

constexpr int ofText = 7211;

Value priceOf(const Value& cost) {
    for (const Value& entry : cost.items())
        if (entry[0] != "energy") return entry;
    return {};
}

}  // namespace

ResourceRibbonButton::ResourceRibbonButton(const Value& row, const Listener& tapped)
    : PricedRibbonButton(row, tapped, 0.42), price_(priceOf(row["resource_cost"])) {
    icon_->setY(-12);
    icon_->extendHitmask(64);  // the numbers too
    counter_ = addText("thick_info", {-44, 10, 88, 28}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
}

std::vector<Ref<GUIContainer>> ResourceRibbonButton::forRows(const Value& rows, const Listener& tapped) {
    std::vector<Ref<GUIContainer>> buttons;
    for (const Value& row : rows.items()) buttons.push_back(make<ResourceRibbonButton>(row, tapped));
    return buttons;
}

void ResourceRibbonButton::showUses(std::optional<int> uses) {
    const std::string amount = std::to_string(price_.isNothing() ? 1 : price_[1].toInt());
    counter_->setText(uses > 0 ? LockitUtil::getText(ofText, {amount, G::player->getCharacteristic(price_[0].text())})
                               : "x" + amount);
}

}  // namespace fern
