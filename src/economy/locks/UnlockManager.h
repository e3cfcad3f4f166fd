#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: locks of content.
class UnlockManager : public Object {
public:
    // The lock of an item, or nothing.
    Value isLocked(const Value&) const { return {}; }
    bool checkIfFullyLocked(std::string_view) const { return false; }
};

}  // namespace fern
