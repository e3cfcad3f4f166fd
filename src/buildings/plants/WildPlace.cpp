/*
 * Derives an offset and a size from the tile's coordinates alone, so the same tile gives the same
 * result after every load and nothing has to be saved.
 */
#include "buildings/plants/WildPlace.h"

#include <cmath>
#include <cstdint>

#include "core/Config.h"

namespace fern {

WildPlace WildPlace::on(const TileCoords& tile) {
    constexpr double farthest = 0.3, variety = 0.1;  // of a tile; of the usual size
    std::uint32_t seed = std::uint32_t(tile.column) * 73856093u ^ std::uint32_t(tile.row) * 19349663u;
    const auto nextBetween = [&seed](double least, double most) {
        seed = (seed ^ seed >> 15) * 0x2c1b3c6du;
        seed ^= seed >> 12;
        return least + (most - least) * double(seed & 0xffff) / 0xffff;
    };
    // The order of the draws matters: column, row, then size. Column 0.3 with row -0.3 moves the
    // plant 0.3 of a tile's width aside.
    const double column = nextBetween(-farthest, farthest), row = nextBetween(-farthest, farthest);
    return {{(column - row) * Config::TRANSFORMED_TILE_WIDTH / 2,
             std::abs(column + row) * Config::TRANSFORMED_TILE_HEIGHT / 2},
            nextBetween(1 - variety, 1 + variety)};
}

}  // namespace fern
