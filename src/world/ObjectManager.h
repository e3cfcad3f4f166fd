#pragma once

#include "platform/base/Object.h"

namespace fern {

class WorldObject;

// Placeholder: the register of what stands on the map, by kind.
class ObjectManager : public Object {
public:
    void init() {}
    void emptyFieldAmountChange(int, const Ref<WorldObject>&) {}
};

}  // namespace fern
