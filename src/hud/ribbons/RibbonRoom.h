#pragma once

#include <optional>
#include <span>
#include <vector>

#include "platform/stage/Geometry.h"

namespace fern {

// The room around a thing of the map that the panels at the edges of the screen leave free, in units of the world. When
// the thing has left the screen, its room goes with it.
class RibbonRoom {
public:
    explicit RibbonRoom(const Rectangle& thing, const Rectangle& workBar = {});

    // Each says how far a box has to move to lie in the clear.
    Point wayOver(const Rectangle& box);  // which stays in sight from now on
    // The thing stays in sight, unless there is no room for both. Then at least what lies over it does.
    Point wayBeside(const Rectangle& box) const;

private:
    std::optional<Point> placeBeside(std::span<const Rectangle> shown, const Rectangle& box) const;

    std::vector<Rectangle> shown_;  // the thing, then what lies over it
    Rectangle clear_;
};

}  // namespace fern
