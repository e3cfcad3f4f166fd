#pragma once

#include <string_view>

#include "platform/base/Signal.h"

namespace fern {

// Raises the level when the player has the experience for the next.
class ExperienceUtil : public Object {
public:
    Signal<> levelUp;

    void initXpCheck();  // watches the experience until the next reload
    void setCurrentLevelXpNeeded();
    void checkIfNewLevelReached(std::string_view what);  // only when `what` is the experience

private:
    void stopXpCheck();
    void reachLevel(int level);
};

}  // namespace fern
