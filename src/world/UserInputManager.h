#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: touch on the map, and the back key.
class UserInputManager : public Object {
public:
    Signal<> onStageClick;
    Signal<> backSignal;

    void init() {}
    void resetTouchPoints() {}
    static void clearTouchPoints() {}
};

}  // namespace fern
