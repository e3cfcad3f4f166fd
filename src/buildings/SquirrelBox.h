#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: squirrel boxes.
class SquirrelBox : public WorldObject {};

}  // namespace fern
