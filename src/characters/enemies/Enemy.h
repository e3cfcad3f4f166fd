#pragma once

#include "world/IActionObject.h"

namespace fern {

// Placeholder: one enemy on the map.
class Enemy : public Object, public IActionObject {
public:
    Value enemyState;
    Ref<Object> character;
};

}  // namespace fern
