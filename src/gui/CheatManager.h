#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the questions that testers answer.
class CheatManager : public Object {
public:
    bool cheater() const { return false; }
    void confirmCheat(std::string_view) {}
};

}  // namespace fern
