/*
 * Makes one button for each boost row, hands the tapped row to the target as an action and then
 * closes the open ribbon.
 */
#include "hud/ribbons/BoostRibbonBehaviour.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "hud/ribbons/HudRibbon.h"
#include "hud/ribbons/ResourceRibbonButton.h"

namespace fern {

namespace {
constexpr int boostText = 4668;
constexpr int tapAgainText = 7270;
}  // namespace

std::vector<Ref<GUIContainer>> BoostRibbonBehaviour::getButtons() {
    return ResourceRibbonButton::forRows(boosts_, bind(this, &BoostRibbonBehaviour::use));
}

int BoostRibbonBehaviour::getCaption() const { return boostText; }

int BoostRibbonBehaviour::getHint() const { return tapAgainText; }

void BoostRibbonBehaviour::onPaperTapped() {
    // With two or more boosts a tap on the paper could mean either, so it does nothing.
    if (boosts_.size() == 1) use(boosts_[0]);
}

void BoostRibbonBehaviour::use(const Value& boost) {
    target_.lock()->performAction(boost);
    HudRibbon::destroyCurrent();
}

}  // namespace fern
