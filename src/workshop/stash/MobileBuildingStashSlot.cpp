/*
 * Begins placing a stored building if the map has room for it, and otherwise replaces the current
 * popup with the one about happiness.
 */
#include "workshop/stash/MobileBuildingStashSlot.h"

#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/village/BuildingManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/placement/FromStashPlacement.h"

namespace fern {

MobileBuildingStashSlot::MobileBuildingStashSlot(const Ref<StashedObject>& stashedObject)
    : MobileStashSlot(stashedObject, Tables::BUILDINGS) {}

void MobileBuildingStashSlot::takeFromStash() {
    // The test is strict: with 10 allowed, 9 on the map let one more out.
    if (G::bldgMgr->buildingsOnMap < G::bldgMgr->allowedBuildings) return FromStashPlacement::begin(stashedObject_);
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addAnswer(PopupEnum::OUT_OF_HAPPINESS_POPUP);
}

}  // namespace fern
