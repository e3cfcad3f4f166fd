#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: progress of timers, frame by frame.
class TimerManager : public Object {};

}  // namespace fern
