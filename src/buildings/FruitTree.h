#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: fruit trees.
class FruitTree : public WorldObject {};

}  // namespace fern
