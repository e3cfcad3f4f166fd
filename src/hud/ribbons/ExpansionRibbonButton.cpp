/*
 * Draws a boost's picture with the number of uses beside it, and lets the picture pulse until it
 * is disposed of.
 */
#include "hud/ribbons/ExpansionRibbonButton.h"

#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

ExpansionRibbonButton::ExpansionRibbonButton(const Value& row, const Listener& tapped)
    : PricedRibbonButton(row, tapped, 0.3) {
    icon_->extendHitmask(150);  // the whole circle, and the counter
    counter_ = addText("thick_info", {27, -14, 34, 28}, {}, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});

    // Repeats without end. The second tween returns to 0.3, the scale given to the base class, so
    // each round starts at the same size.
    const auto pulse = platform::Timeline::create({.repeats = -1});
    pulse->append(Tween::to(icon_, 0.5, {{"scale", 0.4}}), 5);
    pulse->append(Tween::to(icon_, 0.5, {{"scale", 0.3}}));
}

void ExpansionRibbonButton::showUses(std::optional<int> uses) { counter_->setText(uses ? std::to_string(*uses) : ""); }

void ExpansionRibbonButton::dispose() {
    // An endless tween never finishes by itself, so it is stopped before the icon goes.
    Tween::killOf(icon_.get());
    PricedRibbonButton::dispose();
}

}  // namespace fern
