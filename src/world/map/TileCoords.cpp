/*
 * Keeps a tile's address on the map and writes it as text.
 */
#include "world/map/TileCoords.h"

#include <algorithm>

#include "core/Config.h"
#include "core/G.h"

namespace fern {

// With 40 columns, column 45 becomes 39 and -2 becomes 0.
void TileCoords::clampCoordsToMap() {
    row = std::max(std::min(row, G::cfg->ROW_CNT - 1), 0);
    column = std::max(std::min(column, G::cfg->COLUMN_CNT - 1), 0);
}

std::string TileCoords::toString() const {
    return "column: " + std::to_string(column) + " row: " + std::to_string(row);
}

}  // namespace fern
