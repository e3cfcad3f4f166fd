/*
 * Converts points between the stage, the world and the tiles. Stage and world differ by the
 * camera's zoom and the position of the object layer, which are read anew at each call. World and
 * tiles differ by a fixed matrix and its inverse, which setTransformationMatrices() must set up
 * before any tile is looked up or made.
 */
#include "world/map/TransformationUtil.h"

#include <cmath>

#include "characters/land/SingleExpansion.h"
#include "core/Config.h"
#include "core/G.h"
#include "media/Layers.h"
#include "platform/base/Numbers.h"
#include "platform/stage/Stage.h"
#include "world/camera/Camera.h"
#include "world/map/MapBuilder.h"

namespace fern {

Matrix TransformationUtil::transformMtx;
Matrix TransformationUtil::inverseTransformMtx;

void TransformationUtil::setTransformationMatrices() {
    const Matrix rotation{std::cos(Config::TILEMAP_ROTATION_ANGLE), std::sin(Config::TILEMAP_ROTATION_ANGLE),
                          -std::sin(Config::TILEMAP_ROTATION_ANGLE), std::cos(Config::TILEMAP_ROTATION_ANGLE)};
    // The point (0, 0) of tile space lands at tx, half the map's width from the left: with 40
    // columns, 20 tile widths plus the margin. Another column count therefore needs new matrices.
    const Matrix placing{.d = Config::TILEMAP_SCALEY_FACTOR,
                         .tx = G::cfg->COLUMN_CNT * Config::TRANSFORMED_TILE_WIDTH * 0.5 + Config::MAP_DIFF_LEFT,
                         .ty = Config::MAP_DIFF_UP - 0.5};
    // The turn comes before the squeeze in height; the other way round the tiles would be skewed.
    transformMtx = rotation.then(placing);
    inverseTransformMtx = transformMtx.inverted();
}

// --- Stage and world

Point TransformationUtil::stageToWorld(Point point) {
    // The zoom is undone before the layer's position: with zoom 2 and the layer at 100, stage 300
    // is world 50. worldToStage goes back in reverse order, (50 + 100) * 2 = 300.
    const double zoom = G::camera->currentZoom();
    return {point.x / zoom - G::layers->object->x(), point.y / zoom - G::layers->object->y()};
}

Point TransformationUtil::worldToStage(Point point) {
    const double zoom = G::camera->currentZoom();
    return {(point.x + G::layers->object->x()) * zoom, (point.y + G::layers->object->y()) * zoom};
}

// --- World and tiles

Point TransformationUtil::tileCoordsToWorld(const TileCoords& coords) {
    return tileToWorld({(coords.column + 0.5) * Config::TILE_SIZE, (coords.row + 0.5) * Config::TILE_SIZE});
}

TileCoords TransformationUtil::getTileCoordsUnderPoint(Point point) {
    const Point flat = worldToTile(point);
    // The row comes first in TileCoords, so y leads: a point 2.5 tiles along x and 4.2 along y is
    // row 4, column 2.
    return {cutToInt(flat.y / Config::TILE_SIZE), cutToInt(flat.x / Config::TILE_SIZE)};
}

Ref<Tile> TransformationUtil::getTileUnderPoint(Point point, bool clamp) {
    TileCoords coords = getTileCoordsUnderPoint(point);
    // Without the clamp, a point off the map may give no tile.
    if (clamp) coords.clampCoordsToMap();
    return G::getTileByCoords(coords);
}

TileCoords TransformationUtil::mouseToTileCoords() {
    return getTileCoordsUnderPoint(stageToWorld({G::stage->mouseX(), G::stage->mouseY()}));
}

TileCoords TransformationUtil::screenCenterToTileCoords() {
    return getTileCoordsUnderPoint(
        stageToWorld({G::stage->fullScreenWidth() / 2.0, G::stage->fullScreenHeight() / 2.0}));
}

// This is the center of the tile in the middle of the screen, not the exact middle.
Point TransformationUtil::screenCenterToWorld() { return tileCoordsToWorld(screenCenterToTileCoords()); }

Ref<SingleExpansion> TransformationUtil::getExpansionUnderTile(const Tile& tile) {
    return G::mapBuilder->getExpansionUnderTile(tile);
}

}  // namespace fern
