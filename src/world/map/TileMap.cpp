/*
 * Builds the grid at the configured size, shares it as `G::tiles`, and walks it whole or by
 * rectangle.
 */
#include "world/map/TileMap.h"

#include "core/Config.h"
#include "core/G.h"

namespace fern {

namespace {

std::vector<std::vector<Ref<Tile>>> makeTiles(int columns, int rows) {
    std::vector<std::vector<Ref<Tile>>> map(static_cast<std::size_t>(columns));
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) map[std::size_t(column)].push_back(make<Tile>(row, column));
    return map;
}

}  // namespace

TileMap::TileMap() : map(makeTiles(G::cfg->COLUMN_CNT, G::cfg->ROW_CNT)) { G::tiles = map; }

// The grid can't be resized, so a different size calls for a new TileMap.
bool TileMap::hasCurrentSize() const {
    return int(map.size()) == G::cfg->COLUMN_CNT && (map.empty() || int(map[0].size()) == G::cfg->ROW_CNT);
}

void TileMap::reset() {
    TileMapIterator tiles(*this);
    for (Ref<Tile> tile = tiles.begin(); tile; tile = tiles.next()) tile->reset();
}

Ref<Tile> TileMapIterator::begin() {
    column_ = row_ = 0;
    return map_.empty() || map_[0].empty() ? nullptr : map_[0][0];
}

// With 2 columns of 3 rows, (0, 2) is followed by (1, 0). At the end the cursor stays put, so
// further calls stay empty.
Ref<Tile> TileMapIterator::next() {
    if (column_ >= map_.size()) return {};
    if (row_ + 1 < map_[column_].size()) return map_[column_][++row_];
    if (column_ + 1 >= map_.size()) return {};
    row_ = 0;
    return map_[++column_][0];
}

// An empty result may be a tile off the map, so only hasNext() tells the end. Columns 3 to 4 of
// rows 1 to 2 come as (3, 1), (4, 1), (3, 2), (4, 2).
Ref<Tile> TileBoundedIterator::next() {
    const Ref<Tile> tile = G::getTile(cursor_.column, cursor_.row);
    if (++cursor_.column > end_.column) {
        cursor_.column = left_;
        ++cursor_.row;
    }
    return tile;
}

}  // namespace fern
