/*
 * Shows the building at work from init until destroy, which puts it back to the empty look if the
 * owner is still there.
 */
#include "buildings/special/TrophyTree.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

void TrophyTree::init(Building& building) {
    setOwner(building);
    building.playState(BuildingsStates::WORK);
}

void TrophyTree::destroy() {
    if (const Ref<Building> building = getOwner()) building->playState(BuildingsStates::EMPTY);
}

void TrophyTree::performBuildingAction() { G::popwMgr->addPopupOnTop(PopupEnum::TROPHY_TREE_POPUP); }

}  // namespace fern
