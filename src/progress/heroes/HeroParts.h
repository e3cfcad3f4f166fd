#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What the windows of heroes and their jobs are made of. A job is its row.
struct HeroParts {
    // On a patch of grass in a lower corner of the window, looking inwards: `side` is -1 for the left one, else 1.
    static void addHero(GUIContainer& window, std::string_view heroId, int side);
    static void addJobPicture(GUIContainer& card, const Value& job, Point place);
    static void addPay(GUIContainer& card, const Value& job, Point place);  // its gold
    // Two lines, 260 wide, from this y downwards.
    static void addTimeAndCost(GUIContainer& card, const Value& job, double top);
};

}  // namespace fern
