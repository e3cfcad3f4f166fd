#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: the moving pictures of the map.
class SpriteManager : public Object {
public:
    void addInteractive(const Value&) {}
};

}  // namespace fern
