#pragma once

namespace fern {

// Placeholder: which building crafts what.
class CraftingUtil {
public:
    static void clean() {}
};

}  // namespace fern
