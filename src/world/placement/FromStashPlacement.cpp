/*
 * Hands out the copies of a stashed holding one after another. begin() enters the mode and creates
 * an object with this behaviour, which centres it on the screen as soon as it is attached. Each
 * placement then creates the next object with a new behaviour for the same holding, so the chain
 * lives in place() and not in a loop.
 */
#include "world/placement/FromStashPlacement.h"

#include "core/G.h"
#include "economy/Stash.h"
#include "world/GameState.h"
#include "world/WorldObject.h"
#include "world/WorldObjectFactory.h"

namespace fern {

FromStashPlacement::FromStashPlacement(const Ref<StashedObject>& stashed) : stashed_(stashed) {}
FromStashPlacement::~FromStashPlacement() = default;

void FromStashPlacement::begin(const Ref<StashedObject>& stashed) {
    if (G::stateMgr->activatePlaceFromStashMode())
        WorldObjectFactory::create(stashed->objectId, stashed->type, make<FromStashPlacement>(stashed));
}

void FromStashPlacement::setPlaceable(const Ref<WorldObject>& placeable) {
    AbstractPlacementBehaviour::setPlaceable(placeable);
    placeable->centerOnScreen();
}

void FromStashPlacement::place(WorldObject& placeable, const TileCoords& coords) {
    placeable.onPlacedFromStash(coords);
    // Must come before the test below, which reads the count and the mode as this call leaves
    // them.
    stashed_->placed();  // the last copy ends the mode
    if (stashed_->count > 0 && G::stateMgr->isInPlaceFromStashMode())
        WorldObjectFactory::create(stashed_->objectId, stashed_->type, make<FromStashPlacement>(stashed_));
}

void FromStashPlacement::undo(WorldObject& placeable) { placeable.removeFromLayer(); }

}  // namespace fern
