#pragma once

#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

// Moves what stands on the map. Unless it lands, it goes back to where it stood.
class MovePlacement : public AbstractPlacementBehaviour {
public:
    explicit MovePlacement(const TileCoords& oldAnchor) : oldAnchor_(oldAnchor) {}

private:
    void place(WorldObject& placeable, const TileCoords& coords) override;
    void undo(WorldObject& placeable) override;

    const TileCoords oldAnchor_;
};

}  // namespace fern
