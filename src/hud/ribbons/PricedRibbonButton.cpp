/*
 * Draws the picture of a content row, passes the row to a callback on a tap and keeps count of how
 * often the player can pay. It counts after creation, after a tap and when a resource of the cost
 * changes, and gives the result to the subclass through showUses.
 */
#include "hud/ribbons/PricedRibbonButton.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/pictures/GUIAssets.h"

namespace fern {

PricedRibbonButton::PricedRibbonButton(const Value& row, const Listener& tapped, double iconScale)
    : icon_(add(make<GUIImage>(), {0, 0, iconScale})), row_(row), tapped_(tapped) {
    GUIAssets::drawImage(*icon_, "resources/" + row["img"].toText(), true);
    icon_->addListener("touchTap", bind(this, &PricedRibbonButton::onTap));
    G::player->statusChanged.add(bind(this, &PricedRibbonButton::onStatusChanged));
}

PricedRibbonButton::~PricedRibbonButton() = default;

void PricedRibbonButton::created() {
    GUIContainer::created();
    // Waits until construction is over: in the base constructor showUses would not reach the
    // subclass.
    recount();
}

std::optional<int> PricedRibbonButton::countUses(const Value& cost) {
    std::optional<int> uses;
    for (const Value& entry : cost.items()) {
        if (entry[0] == "energy" || entry[1].toInt() <= 0) continue;
        // The scarcest resource decides: 7 at 2 each allow 3 uses, 4 at 3 each allow 1, so the
        // result is 1. Negative amounts count as 0.
        const int times = std::max(0, G::player->getCharacteristic(entry[0].text())) / entry[1].toInt();
        uses = std::min(uses.value_or(times), times);
    }
    return uses;
}

void PricedRibbonButton::onStatusChanged(const std::string& resource) {
    for (const Value& entry : row_["resource_cost"].items())
        if (entry[0].text() == resource) return recount();
}

void PricedRibbonButton::onTap() {
    tapped_(row_);
    // The callback may have closed the ribbon and disposed of this button.
    if (!isDisposed()) recount();
}

void PricedRibbonButton::dispose() {
    G::player->statusChanged.remove(bind(this, &PricedRibbonButton::onStatusChanged));
    GUIContainer::dispose();
}

}  // namespace fern
