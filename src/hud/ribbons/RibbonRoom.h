#pragma once

#include "platform/stage/Geometry.h"

namespace fern {

// The room around a thing of the map that the panels at the edges of the screen leave free, in units of the world. When
// the thing has left the screen, its room goes with it.
class RibbonRoom {
public:
    explicit RibbonRoom(const Rectangle& thing);

    // Each says how far a box has to move to lie in the clear.
    Point wayOver(const Rectangle& box);          // it counts as a part of the thing from now on
    Point wayBeside(const Rectangle& box) const;  // the thing stays in sight, unless there is no room for both

private:
    Rectangle thing_;
    Rectangle clear_;
};

}  // namespace fern
