#pragma once

#include <optional>

#include "platform/stage/Geometry.h"

namespace fern {

// The room around a thing of the map that the panels at the edges of the screen leave free, in units of the world. When
// the thing has left the screen, its room goes with it.
class RibbonRoom {
public:
    explicit RibbonRoom(const Rectangle& thing, const Rectangle& workBar = {});

    // Each says how far a box has to move to lie in the clear.
    Point wayOver(const Rectangle& box);  // it counts as a part of the thing from now on
    // The thing stays in sight, unless there is no room for both. Then at least the bar of the work on it does.
    Point wayBeside(const Rectangle& box) const;

private:
    std::optional<Point> placeBeside(const Rectangle& shown, const Rectangle& box) const;

    Rectangle thing_;
    const Rectangle workBar_;
    Rectangle clear_;
};

}  // namespace fern
