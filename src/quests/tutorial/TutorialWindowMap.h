#pragma once

#include <string_view>

namespace fern {

// The windows that a step can open, by the names that the content has for them.
struct TutorialWindowMap {
    static std::string_view getPopupId(std::string_view contentId);  // throws for any other
};

}  // namespace fern
