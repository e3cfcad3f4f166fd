#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: what rewards are, and how they look.
class RewardUtil {
public:
    static Value getRewardData(const Value&) { return {}; }
    static std::string getRewardImageName(const Value&) { return {}; }
};

}  // namespace fern
