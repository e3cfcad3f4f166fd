#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: mounds that the dog digs.
class Mound : public WorldObject {};

}  // namespace fern
