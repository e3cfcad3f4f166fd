#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: achievements and their rewards.
class AchievementManager : public Object {
public:
    Signal<const std::string&, const std::string&> progressed;

    void init() {}
};

}  // namespace fern
