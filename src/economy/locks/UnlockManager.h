#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: locks of content.
class UnlockManager : public Object {
public:
    // The lock of an item, or nothing.
    Value isLocked(const Value&) const { return {}; }
};

}  // namespace fern
