#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the server's time, and ticks for all.
class TimeManager : public Object {
public:
    Signal<> timer;  // once a second

    int getCurrentTime() const { return 0; }
};

}  // namespace fern
