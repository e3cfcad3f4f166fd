/*
 * Shows the amount of one resource of the player and reports taps through clicked while buying is
 * allowed. The amount is read anew from the player at each update().
 */
#include "hud/top/MobileResourceElementHud.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"

namespace fern {

// Leaves slot_ empty. The subclass has to fill it before update() or setPurchasePosibility(),
// which use its parts.
MobileResourceElementHud::MobileResourceElementHud(std::string_view resource) : resource_(resource) {}

MobileResourceElementHud::MobileResourceElementHud(std::string_view resource, std::string_view iconName)
    : resource_(resource),
      slot_(CounterSlot::build(*this, *labels, iconName, bind(this, &MobileResourceElementHud::onTap))) {}

MobileResourceElementHud::~MobileResourceElementHud() = default;

void MobileResourceElementHud::update() { slot_.amount->setText(G::player->getCharacteristicString(resource_)); }

void MobileResourceElementHud::setPurchasePosibility(bool allowed) {
    // Hiding the "+" is not enough, as the icon and background still take taps; onTap() checks
    // this flag.
    allowsBuying_ = allowed;
    slot_.plus->setVisible(allowed);
}

void MobileResourceElementHud::onTap() {
    if (!allowsBuying_) return;
    clicked.dispatch();
    animate();
}

}  // namespace fern
