#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what a tile knows.
class Tile : public Object {};

struct TileCoords {
    int row = 0;
    int column = 0;
};

}  // namespace fern
