/*
 * Turns a placement into a world point, either from fixed coordinates or by drawing a tile. A
 * drawn coordinate has the same form as a stored one, so both go through pointOf(). A draw that is
 * to happen once is written back and sent to the server, after which the placement counts as
 * fixed.
 */
#include "world/sprites/SpritePlacementBehaviour.h"

#include "core/Config.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "platform/base/Chance.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

using Placement = SpritePlacementBehaviour;

// Collects the candidates first and draws once, so each has the same chance and an empty set is
// noticed. Fog and lakes rule a tile out only if it must be accessible.
const Tile* drawTile(bool mustBeAccessible) {
    std::vector<const Tile*> tiles;
    for (const std::vector<Ref<Tile>>& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (!mustBeAccessible || (!tile->isFogged() && !tile->isLake())) tiles.push_back(tile.get());
    return tiles.empty() ? nullptr : tiles[Chance::below(tiles.size())];
}

Value drawCoord(const Tile& tile, std::string_view metric) {
    // Column first, then row, as pointOf() reads them.
    if (metric != Placement::METRIC_MAP) return Value::list({tile.coords.column, tile.coords.row});
    // The random part spreads sprites within the tile: column 4 with a draw of 0.5 gives 4.5 tile
    // sizes, before the change to world coordinates.
    const Point place = TransformationUtil::tileToWorld({(tile.coords.column + Chance::next()) * Config::TILE_SIZE,
                                                         (tile.coords.row + Chance::next()) * Config::TILE_SIZE});
    // Cut to whole numbers, the form in which the server is told, so that a stored place and the
    // one first shown agree.
    return Value::list({int(place.x), int(place.y)});
}

Point pointOf(const Value& coord, std::string_view metric) {
    constexpr int quarterTile = int(Config::TRANSFORMED_TILE_HEIGHT / 4);
    const int abscissa = coord[0].toInt(), ordinate = coord[1].toInt();
    if (metric == Placement::METRIC_MAP) return {double(abscissa), double(ordinate)};
    // A coordinate of [4, 7] is column 4 and row 7, so the second number goes to the row.
    const Point centre = TransformationUtil::tileCoordsToWorld({.row = ordinate, .column = abscissa});
    if (metric == Placement::METRIC_TILE_FRONT) return {centre.x, centre.y + quarterTile};
    if (metric == Placement::METRIC_TILE_BACK) return {centre.x, centre.y - quarterTile};
    return {};
}

}  // namespace

std::optional<Point> SpritePlacementBehaviour::findPlace(unsigned uid, Value placement) {
    const std::string metric = placement["metric"].toText();
    // A list under "coord" wins over the settings for chance; this is what keeps a place drawn
    // once from being drawn again.
    const bool isByChance = placement.has("repeat") && placement.has("accessible") && !placement["coord"].isList();
    if (!isByChance) return pointOf(placement["coord"], metric);

    const Tile* tile = drawTile(placement["accessible"].isTrue());
    if (!tile) return {};
    const Value coord = drawCoord(*tile, metric);
    if (placement["repeat"].text() == REPEAT_ONCE) {
        placement.set("coord", coord);
        G::c2s->positionSprite(uid, metric, coord[0].toInt(), coord[1].toInt());
    }
    return pointOf(coord, metric);
}

}  // namespace fern
