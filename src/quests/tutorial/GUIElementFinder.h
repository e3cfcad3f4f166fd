#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

class GUIContainer;

// Finds the widgets below a root by their `containerId`, depth first. Throws when it is given no id.
struct GUIElementFinder {
    using Widgets = std::vector<Ref<GUIContainer>>;

    static Ref<GUIContainer> find(std::string_view id, const GUIContainer& root);  // the first, or none
    static Widgets findMultiple(std::string_view id, const GUIContainer& root);
    static Widgets findMultipleArray(const Value& ids, const GUIContainer& root);
};

}  // namespace fern
