#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the long press that lifts an object.
class EditModeTimeSwitcher : public Object {
public:
    void setWaitTime(unsigned) {}
};

}  // namespace fern
