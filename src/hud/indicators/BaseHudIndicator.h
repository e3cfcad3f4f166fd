#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what the signs on the screen have in common.
class BaseHudIndicator : public Object {
public:
    virtual void destroy() {}
};

}  // namespace fern
