#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: what decorations do.
class DecoBehaviour : public Object {
public:
    virtual void handleData(const Value&) {}
};

}  // namespace fern
