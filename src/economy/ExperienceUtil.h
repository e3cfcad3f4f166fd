#pragma once

#include <string_view>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: experience and levels.
class ExperienceUtil : public Object {
public:
    Signal<> levelUp;

    void initXpCheck() {}
    void checkIfNewLevelReached(std::string_view, int) {}
};

}  // namespace fern
