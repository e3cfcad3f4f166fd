#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the game modes.
class GameState : public Object {
public:
    Signal<> changed;

    bool isInNormalMode() const { return true; }
    bool isInFriendMode() const { return false; }
    bool isInMoveMode() const { return false; }
    bool isInWandMode() const { return false; }
    void switchToNormalMode() {}
    void activateMoveMode() {}
};

}  // namespace fern
