#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: plants and rocks that are cleared or watered.
class Growable : public WorldObject {};

}  // namespace fern
