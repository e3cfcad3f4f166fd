#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to where a recipe is made or waits to be collected. An idle workshop opens its window at the recipe.
class CameraToCraftingBuilding : public CameraToBuilding {
public:
    explicit CameraToCraftingBuilding(const Ids& recipe);

private:
    bool filter(WorldObject& object) const override;
    Callback<> arrivalAction(WorldObject& object) const override;

    const std::string requiredId_;
};

}  // namespace fern
