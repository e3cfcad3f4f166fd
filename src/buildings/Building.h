#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: buildings.
class Building : public WorldObject {};

}  // namespace fern
