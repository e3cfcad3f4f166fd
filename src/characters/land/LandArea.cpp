/*
 * Works out which tiles a rectangular piece of land covers, where its middle is, and which open
 * ground borders it. `right` and `bottom` are already outside, so loops stop before them, while
 * the checks for neighbours start exactly there and at one before `left` and `top`.
 */
#include "characters/land/LandArea.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/G.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

// Gives nothing for a fogged tile or where there is none, so callers may probe beyond the edge of
// the map.
Ref<Tile> openTile(int column, int row) {
    const Ref<Tile> tile = G::getTile(column, row);
    return tile && !tile->isFogged() ? tile : nullptr;
}

}  // namespace

LandArea::LandArea(const Value& row)
    : left(row["anchor_point"][0].toInt()), top(row["anchor_point"][1].toInt()), width(row["width"].toInt()),
      height(row["height"].toInt()) {}

// `inRange` is given the last column and row that belong to the land, hence the - 1.
bool LandArea::holds(const Tile& tile) const { return tile.coords.inRange(left, right() - 1, top, bottom() - 1); }

std::vector<Ref<Tile>> LandArea::tiles() const {
    std::vector<Ref<Tile>> all;
    for (int row = top; row < bottom(); ++row)
        for (int column = left; column < right(); ++column)
            if (const Ref<Tile> tile = G::getTile(column, row)) all.push_back(tile);
    return all;
}

Point LandArea::middle() const {
    // Halves are whole numbers: left 24 and width 12 give column 30.
    return TransformationUtil::tileCoordsToWorld({.row = top + height / 2, .column = left + width / 2});
}

// One tile of each side tells, as all land is cut alike.
bool LandArea::touchesOpenLand() const {
    return openTile(left - 1, top) || openTile(left, top - 1) || openTile(right(), top) || openTile(left, bottom());
}

Ref<Tile> LandArea::edgeTileTowards(const LandArea& other) const {
    struct Side {
        int column, row;  // of its middle
        bool isColumn;
    };
    const int middleColumn = left + width / 2, middleRow = top + height / 2;
    std::array<Side, 4> sides{{{left - 1, middleRow, true},
                               {middleColumn, top - 1, false},
                               {right(), middleRow, true},
                               {middleColumn, bottom(), false}}};
    // Nearest side first; sides at equal distance keep the order left, top, right, bottom.
    std::ranges::stable_sort(sides, {}, [&](const Side& side) {
        return std::hypot(side.column - other.left - other.width / 2, side.row - other.top - other.height / 2);
    });

    for (const Side& side : sides) {
        const Ref<Tile> probe = openTile(side.column, side.row);
        // The middle tile speaks for its side: if it is fogged, the whole side is skipped.
        if (!probe) continue;
        if (!probe->isLake()) return probe;
        // The middle is lake, so the side is searched for dry ground from its far end: with a
        // height of 12, from top + 11 back to top.
        for (int along = (side.isColumn ? height : width) - 1; along >= 0; --along) {
            const Ref<Tile> tile =
                side.isColumn ? openTile(side.column, top + along) : openTile(left + along, side.row);
            if (tile && !tile->isLake()) return tile;
        }
    }
    return {};
}

}  // namespace fern
