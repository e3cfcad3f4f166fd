#pragma once

#include "world/map/Tile.h"

namespace fern {

// The grid of tiles, which everyone reaches as `G::tiles`. Needs the map's size and the way from tiles to the world.
class TileMap : public Object {
public:
    TileMap();

    const std::vector<std::vector<Ref<Tile>>> map;  // by column, then row

    bool hasCurrentSize() const;  // the player state may have brought another one
    void reset();                 // of every tile
};

// A cursor over all tiles, column by column. Empty at the end.
class TileMapIterator {
public:
    explicit TileMapIterator(const TileMap& tileMap) : map_(tileMap.map) {}

    Ref<Tile> begin();
    Ref<Tile> next();

private:
    const std::vector<std::vector<Ref<Tile>>>& map_;
    std::size_t column_ = 0;
    std::size_t row_ = 0;
};

// A cursor over a rectangle of tiles, row by row. Empty for those off the map.
class TileBoundedIterator {
public:
    TileBoundedIterator(const TileCoords& topLeft, const TileCoords& rightBottom)
        : left_(topLeft.column), end_(rightBottom), cursor_(topLeft) {}

    bool hasNext() const { return cursor_.row <= end_.row && cursor_.column <= end_.column; }
    Ref<Tile> next();

private:
    int left_;
    TileCoords end_;
    TileCoords cursor_;
};

}  // namespace fern
