#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the minigame of tapping enemies.
class MinigameManager : public Object {
public:
    Signal<bool, double> onFinished;  // whether it was won, and how far the player came, from 0 to 1
    bool started = false;             // its countdown has ended
};

}  // namespace fern
