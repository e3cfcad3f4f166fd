#include "core/G.h"
#include "tests/bench/Bench.h"
#include "tests/support/TestVillage.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"

using namespace fern;

namespace {

constexpr int mapSize = 36;

// Rivers from side to side, each with one ford at its end, so that the way winds through the whole map.
bool isWater(int column, int row) { return row % 4 == 3 && column != (row % 8 == 3 ? mapSize - 1 : 1); }

const Bench paths([] {
    Value tiles = Value::list();
    for (int column = 0; column < mapSize; ++column)
        for (int row = 0; row < mapSize; ++row)
            tiles.push(Value{{"key", Value::list({column, row})}, {"value", {{"occupied", isWater(column, row)}}}});
    const TestVillage village({.playerState = {{"game_map", tiles}}});

    const Ref<Tile> start = G::getTile(1, 1), end = G::getTile(mapSize - 1, mapSize - 2);
    Bench::report("path-ms", Bench::secondsOf([&] { PathFinder::findPath(*start, *end); }) * 1000, "ms");
});

}  // namespace
