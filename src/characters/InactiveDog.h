#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: the caged dog.
class InactiveDog : public WorldObject {};

}  // namespace fern
