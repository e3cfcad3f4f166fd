#pragma once

#include <string_view>

namespace fern {

// Placeholder: which building crafts what.
class CraftingUtil {
public:
    static bool isCraftable(std::string_view) { return false; }
    static void clean() {}
};

}  // namespace fern
