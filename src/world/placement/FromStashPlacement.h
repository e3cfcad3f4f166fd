#pragma once

#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

class StashedObject;

// Places one copy of a holding of the stash, and goes on with the next for as long as there is one.
class FromStashPlacement : public AbstractPlacementBehaviour {
public:
    // Puts the first copy into the player's hand. Nothing happens away from home.
    static void begin(const Ref<StashedObject>& stashed);

    explicit FromStashPlacement(const Ref<StashedObject>& stashed);
    ~FromStashPlacement() override;

    void setPlaceable(const Ref<WorldObject>& placeable) override;

private:
    void place(WorldObject& placeable, const TileCoords& coords) override;
    void undo(WorldObject& placeable) override;

    const Ref<StashedObject> stashed_;
};

}  // namespace fern
