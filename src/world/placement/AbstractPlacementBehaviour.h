#pragma once

#include <vector>

#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: placing things on the map.
class AbstractPlacementBehaviour : public Object {
public:
    inline static std::vector<Ref<lumencore::Node>> objectLayers;  // not touched while something is being placed
    inline static bool locked = false;                             // it stays where it is
};

}  // namespace fern
