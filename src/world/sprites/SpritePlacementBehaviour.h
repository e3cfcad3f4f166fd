#pragma once

#include <optional>

#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

// Where a sprite stands. Its placement is {metric, coord}, or {metric, repeat, accessible} for a place by chance.
struct SpritePlacementBehaviour {
    static constexpr std::string_view REPEAT_ONCE = "once";  // otherwise it is drawn anew for every village
    static constexpr std::string_view METRIC_MAP = "map";    // a point of the world; the others name a column and a row
    static constexpr std::string_view METRIC_TILE_FRONT = "tile_front", METRIC_TILE_BACK = "tile_back";

    // A point of the world, or none when no tile will do. What is drawn once is written into the placement, and the
    // server is told.
    static std::optional<Point> findPlace(unsigned uid, Value placement);
};

}  // namespace fern
