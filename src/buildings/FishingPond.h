#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: fishing ponds.
class FishingPond : public WorldObject {};

}  // namespace fern
