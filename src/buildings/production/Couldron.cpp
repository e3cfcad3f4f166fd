/*
 * Runs the crafting workshop with a window of its own and keeps `G::cauldron` on the one used
 * last.
 */
#include "buildings/production/Couldron.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

void Couldron::init(Building& building) {
    CraftingBehaviour::init(building);
    G::cauldron = this;
}

void Couldron::destroy() {
    CraftingBehaviour::destroy();
    // Another one may have taken the pointer since, and then it must stay.
    if (G::cauldron == this) G::cauldron = nullptr;
}

void Couldron::showPopup(std::string_view recipeId) {
    G::cauldron = this;  // there may be several
    const Value craft = callbackValue<std::string>(bind(this, &Couldron::startCrafting));
    G::popwMgr->addPopup(PopupEnum::MAGIC_CAULDRON_POPUP, {craft, recipeId});
}

}  // namespace fern
