#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// The address of a tile. The row comes first, while the map is indexed by column, then row.
struct TileCoords {
    int row = 0;
    int column = 0;

    void clampCoordsToMap();
    bool inRange(int minColumn, int maxColumn, int minRow, int maxRow) const {
        return column >= minColumn && column <= maxColumn && row >= minRow && row <= maxRow;
    }
    Value getObject() const { return {{"row", row}, {"column", column}}; }  // as requests carry it
    std::string toString() const;
    bool operator==(const TileCoords&) const = default;
};

}  // namespace fern
