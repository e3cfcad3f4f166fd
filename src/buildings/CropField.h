#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: crop fields.
class CropField : public WorldObject {};

}  // namespace fern
