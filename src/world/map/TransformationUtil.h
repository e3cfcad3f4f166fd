#pragma once

#include "platform/stage/Geometry.h"
#include "world/map/Tile.h"

namespace fern {

class SingleExpansion;

// The ways between three kinds of points. Tile space is a flat square grid, 105 units a tile. World space is that grid
// as it is drawn: turned, flattened, and moved to its place on the background. Stage space is the screen, where the
// camera moves and zooms the world.
class TransformationUtil {
public:
    // For the size of the map that the player state brings.
    static void setTransformationMatrices();

    static Point tileToWorld(Point point) { return transformMtx.apply(point); }
    static Point worldToTile(Point point) { return inverseTransformMtx.apply(point); }
    static Point stageToWorld(Point point);
    static Point worldToStage(Point point);

    // The centre of a tile.
    static Point tileCoordsToWorld(const TileCoords& coords);
    static Point tileCoordsToStage(const TileCoords& coords) { return worldToStage(tileCoordsToWorld(coords)); }

    // The tile at a point of the world. Coordinates may lie off the map, and so may the tile unless it is clamped.
    static TileCoords getTileCoordsUnderPoint(Point point);
    static Ref<Tile> getTileUnderPoint(Point point, bool clamp = true);
    static Ref<Tile> stageToTile(double stageX, double stageY) {
        return getTileUnderPoint(stageToWorld({stageX, stageY}));
    }

    static TileCoords mouseToTileCoords();
    static TileCoords screenCenterToTileCoords();
    static Point screenCenterToWorld();  // the centre of the tile there

    static Ref<SingleExpansion> getExpansionUnderTile(const Tile& tile);

private:
    static Matrix transformMtx;
    static Matrix inverseTransformMtx;
};

}  // namespace fern
