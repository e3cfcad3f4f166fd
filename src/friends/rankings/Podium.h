#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The three steps of a contest, on a meadow.
struct Podium {
    struct Step {
        Point top, front;  // the middle of where one stands, and of what stands written below
    };

    Podium(GUIContainer& parent, const Rectangle& view);

    Step steps[3];  // from the best on
};

}  // namespace fern
