#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What the windows of heroes and their jobs are made of. A job is its row.
struct HeroParts {
    enum Look { right, left };
    static void addHero(GUIContainer& window, std::string_view heroId, const Rectangle& view, Look look = right);
    static void addJobPicture(GUIContainer& card, const Value& job, const Rectangle& view);
    // Pay, time and cost, below one another. The text names the pay.
    static void addFacts(GUIContainer& card, const Value& job, const Rectangle& area, int payText);
};

}  // namespace fern
