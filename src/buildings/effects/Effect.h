#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Changes to the whole village that the server orders, mostly for a potion. Each acts once, on what is there; only the
// one-shot kill lasts a while.
class Effect {
public:
    // False when there is no effect of that name.
    static bool apply(std::string_view name, const Value& param);

    static void usePotion(const std::string& recipeId);  // from the stash
    static std::int64_t oneShotTimeLeft();               // seconds
    static void cancelOneShotKill();                     // also at the start: it does not outlast the game
    static void cancelEnergyDiscount();
};

}  // namespace fern
