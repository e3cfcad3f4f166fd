#pragma once

#include "world/WorldObject.h"

namespace fern {

// Placeholder: buildings.
class Building : public WorldObject {
public:
    Ref<Object> buildingBehaviour;
};

}  // namespace fern
