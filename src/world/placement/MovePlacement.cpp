/*
 * Lands or returns a moved object, passing the old anchor along in both cases.
 */
#include "world/placement/MovePlacement.h"

#include "world/WorldObject.h"

namespace fern {

void MovePlacement::place(WorldObject& placeable, const TileCoords& coords) { placeable.onMoved(coords, oldAnchor_); }

void MovePlacement::undo(WorldObject& placeable) { placeable.onMovedCancelled(oldAnchor_); }

}  // namespace fern
