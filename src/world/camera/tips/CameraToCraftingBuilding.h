#pragma once

#include "world/camera/CameraTip.h"

namespace fern {

// Placeholder: the ways to an object, and to the workshop of a recipe.
class CameraToWorldObject;
class CameraToCraftingBuilding;

}  // namespace fern
