/*
 * Makes the strip's buttons from content rows, each with the number of uses the player can pay for
 * and the price of one.
 */
#include "hud/ribbons/ResourceRibbonButton.h"

namespace fern {

namespace {

// Of the first resource that is not energy.
int priceOf(const Value& cost) {
    // The order of the entries matters: energy 1, wood 3, stone 2 gives 3. Energy alone or an
    // empty cost gives 1.
    for (const Value& entry : cost.items())
        if (entry[0] != "energy") return entry[1].toInt();
    return 1;
}

}  // namespace

ResourceRibbonButton::ResourceRibbonButton(const Value& row, const Listener& tapped)
    : PricedRibbonButton(row, tapped, 0.42) {
    icon_->setY(-7);
    icon_->extendHitmask(64);  // the numbers too
    counter_ = addText("thick_info", {-52, -35, 36, 28}, {}, {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
    addText("thick_info", {20, -2, 30, 28}, "x" + std::to_string(priceOf(row["resource_cost"])),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

std::vector<Ref<GUIContainer>> ResourceRibbonButton::forRows(const Value& rows, const Listener& tapped) {
    std::vector<Ref<GUIContainer>> buttons;
    for (const Value& row : rows.items()) buttons.push_back(make<ResourceRibbonButton>(row, tapped));
    return buttons;
}

void ResourceRibbonButton::showUses(std::optional<int> uses) {
    // An empty optional compares as less than 0, so the number is left out both when nothing
    // limits the uses and when none is affordable.
    counter_->setText(uses > 0 ? std::to_string(*uses) : "");
}

}  // namespace fern
