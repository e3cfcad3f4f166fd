#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: squirrel boxes.
class SquirrelManager : public Object {
public:
    void clean() {}
    void placeNewBoxFromServer(const Value&) {}
    void initBoxCheck() {}
    void stopChecking() {}
};

}  // namespace fern
