/*
 * Marks a plot on the map and completes once the object in hand is near enough to be moved onto
 * it. onStart works out the target tile, draws the marker and hides the ribbon; each tap then
 * tries to settle the object, and onReleased removes the marker and shows the ribbon again.
 */
#include "quests/tutorial/steps/TileStep.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "hud/ribbons/HudRibbon.h"
#include "lumencore/clips/MetaNodes.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "world/camera/Camera.h"
#include "world/input/UserInputManager.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {
constexpr int afterThePlacement = -100;
}

void TileStep::onStart() {
    const Value specific = getSpecific();
    const int column = specific[1].toInt(), row = specific[2].toInt();
    // The anchor is counted from the first tile: column 10 and row 5 with offsets 1 and 2 give
    // column 11, row 7.
    targetTile_ = G::getTile(column + specific[3].toInt(), row + specific[4].toInt());
    const Value mask = maskOf(specific[0]);
    // Measured in tiles, with rows along x and columns along y. A mask of three lists of two
    // entries gives a width of 1 and a height of 2; a single cell gives 0 by 0.
    plot_ = {double(row), double(column), double(mask[0].size()) - 1, double(mask.size()) - 1};

    const Point centre = TransformationUtil::tileCoordsToWorld({row, column});
    markerPoint_->setPosition(centre.x, centre.y + Config::TRANSFORMED_TILE_HEIGHT);
    G::layers->fxBackground->addChild(markerPoint_);
    objectClip_ = Clips::make(specific[0].toText());
    objectClip_->callAfterLoad(bind(this, &TileStep::showMarker));
    showArrows({markerPoint_}, G::camera->currentZoom());

    showRibbon(false);  // its tick would do nothing yet, and hide the plot
    G::inputMgr->registerForInputAction(bind(this, &TileStep::onTap), afterThePlacement);
    // The object may be near the plot already, and then no tap is needed.
    if (const Ref<WorldObject> moved = AbstractPlacementBehaviour::inHand())
        moveToPlot(*moved, moved->getCurrentPosition());
}

// An object without a row in the mask table counts as a single cell.
Value TileStep::maskOf(const Value& objectId) {
    const Value row = ArrayUtil::find(G::cnt->getTable(Tables::OBJECT_MASK), "object_id", objectId);
    return row.isObject() ? row["mask"] : Value::list({Value::list({2})});
}

// Runs only once the clip has loaded, because the marker's places are read from its "tile" meta
// nodes.
void TileStep::showMarker() {
    objectClip_->playAnimation("work");
    std::vector<Point> places;
    for (const lumencore::MetaNode& point : metaNodes(*objectClip_))
        if (point.name == "tile") places.push_back({point.x, point.y});
    marker_->setup(places);
    marker_->attachAtNode(markerPoint_, nullptr);
}

// The object itself may lie over the plot. Then it has stayed where it was, and the tap was meant for the plot.
void TileStep::onTap(platform::TouchEvent& tap) {
    const Ref<WorldObject> moved = AbstractPlacementBehaviour::inHand();
    if (!moved) return;
    if (moveToPlot(*moved, moved->getCurrentPosition())) return;
    if (moveToPlot(*moved, TransformationUtil::stageToWorld({tap.stageX, tap.stageY}))) return;
    AbstractPlacementBehaviour::refuse(*moved);
}

// What is dropped a tile short looks right, and so it is.
bool TileStep::moveToPlot(WorldObject& moved, Point place) {
    if (!targetTile_) return false;
    const TileCoords there = TransformationUtil::getTileUnderPoint(place)->coords;
    const TileCoords& wanted = targetTile_->coords;
    // One tile off is accepted in either direction, diagonals included: for column 11, row 7,
    // columns 10 to 12 and rows 6 to 8 will do. The object is then set exactly on the wanted tile.
    if (std::abs(there.column - wanted.column) > 1 || std::abs(there.row - wanted.row) > 1) return false;
    const Point centre = TransformationUtil::tileCoordsToWorld(wanted);
    moved.updatePosition(centre.x, centre.y);
    onCompleted();
    AbstractPlacementBehaviour::lock();
    return true;
}

void TileStep::showRibbon(bool visible) {
    if (const Ref<HudRibbon> ribbon = HudRibbon::getCurrentRibbon()) ribbon->setVisible(visible);
}

// markerPoint_ was added to a shared layer of the map, so it has to be taken off here.
void TileStep::onReleased() {
    showRibbon(true);
    marker_->clear();
    markerPoint_->detachFromParent();
}

}  // namespace fern
