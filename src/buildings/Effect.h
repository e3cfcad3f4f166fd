#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: effects on the whole village.
class Effect {
public:
    // False when there is no effect of that name.
    static bool apply(std::string_view, const Value&) { return false; }
    static void cancelOneShotKill() {}
};

}  // namespace fern
