/*
 * Keeps the shown piece in step with the neighbours while a decoration is loaded, bought, dragged,
 * placed or taken away. The overrides let the base class act and pass the new tile to `moveTo`,
 * which refreshes the old surroundings, the decoration itself and the new surroundings. `tile_` is
 * the state they share, and it is empty while the decoration joins nothing. The preview takes its
 * neighbours from the saved start village instead of the live map.
 */
#include "buildings/decorations/SequentialDecoration.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "media/Layers.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {

// The nine tiles of `JointNeighbours`.
TileCoords around(const TileCoords& middle, int index) {
    // Index 0 is the row and the column before, 4 the middle, 5 the next column in the same row.
    return {middle.row + index / 3 - 1, middle.column + index % 3 - 1};
}

JointNeighbours lookAround(const TileCoords& middle, const auto& jointAt) {
    JointNeighbours joints;
    for (int i = 0; i < int(joints.size()); ++i) joints[std::size_t(i)] = jointAt(around(middle, i));
    return joints;
}

Joint startVillageJointAt(const TileCoords& tile) {
    const int columns = G::cfg->COLUMN_CNT;
    // Tiles at the border have neighbours off the map, which must be sorted out before the index
    // is built. The village is stored row by row: with 40 columns, row 2 and column 3 is entry 83.
    if (!tile.inRange(0, columns - 1, 0, G::cfg->ROW_CNT - 1)) return Joint::none;
    const Value& saved = G::mapBuilder->startVillage().at(std::size_t(tile.row * columns + tile.column));
    if (saved["type"] != "decoration" || !saved.has("id")) return Joint::none;
    return jointOf(G::cnt->getData(Tables::DECORATIONS, saved["id"]));
}

}  // namespace

std::string SequentialDecoration::previewAnimation(Joint joint, const TileCoords& tile) {
    return joinedAnimation(joint, joint == Joint::none ? JointNeighbours{} : lookAround(tile, startVillageJointAt));
}

Ref<lumencore::Node> SequentialDecoration::getLayer() const {
    return joint_ == Joint::path || joint_ == Joint::river ? G::layers->paths : Decoration::getLayer();
}

// --- Joining up

// The one in the player's hand comes before what stands below it.
SequentialDecoration* SequentialDecoration::at(const TileCoords& tile) {
    // A held decoration is found by its `tile_`, so it counts for its neighbours while it is
    // dragged over them.
    auto* held = dynamic_cast<SequentialDecoration*>(AbstractPlacementBehaviour::inHand().get());
    if (held && held->tile_ == tile) return held;
    const Ref<Tile> ground = G::getTileByCoords(tile);
    return ground ? dynamic_cast<SequentialDecoration*>(ground->collider.get()) : nullptr;
}

void SequentialDecoration::updateSequentialStatus() {
    if (!tile_) return;
    const JointNeighbours neighbours = lookAround(*tile_, [](const TileCoords& tile) {
        const SequentialDecoration* neighbour = at(tile);
        return neighbour ? neighbour->joint_ : Joint::none;
    });
    const std::string fitting = joinedAnimation(joint_, neighbours);
    // An unchanged piece is left alone, so its animation does not start over with each refresh.
    if (fitting == animation_) return;
    getClip()->playAnimation(fitting);
    animation_ = fitting;
}

void SequentialDecoration::updateAround(const TileCoords& tile) {
    for (int i = 0; i < int(JointNeighbours().size()); ++i)
        if (SequentialDecoration* neighbour = at(around(tile, i))) neighbour->updateSequentialStatus();
}

void SequentialDecoration::moveTo(const std::optional<TileCoords>& tile) {
    // `tile_` changes before anything is refreshed, because `at` compares it for the held
    // decoration: the old neighbours must no longer find it there.
    const std::optional<TileCoords> left = std::exchange(tile_, tile);
    if (left && left != tile) updateAround(*left);
    // `updateAround` reaches only what `at` finds, in the hand or as a tile's collider, so this
    // one is refreshed directly as well.
    updateSequentialStatus();
    if (tile) updateAround(*tile);
}

void SequentialDecoration::follow() {
    const TileCoords below = TransformationUtil::getTileCoordsUnderPoint(getCurrentPosition());
    // Dragging within one tile changes nothing. An empty `tile_` equals no tile, so the first call
    // joins up.
    if (below != tile_) moveTo(below);
}

// --- What moves it

void SequentialDecoration::setStateFromSaved(int column, int row, const Value& saved) {
    Decoration::setStateFromSaved(column, row, saved);
    moveTo(getAnchor());
}

void SequentialDecoration::onBought(const TileCoords& anchor, const std::string& command) {
    Decoration::onBought(anchor, command);
    moveTo(anchor);
}

void SequentialDecoration::onPlacedFromStash(const TileCoords& anchor) {
    Decoration::onPlacedFromStash(anchor);
    moveTo(anchor);
}

void SequentialDecoration::onMoved(const TileCoords& newAnchor, const TileCoords& oldAnchor) {
    Decoration::onMoved(newAnchor, oldAnchor);
    moveTo(newAnchor);
}

void SequentialDecoration::onMovedCancelled(const TileCoords& oldAnchor) {
    Decoration::onMovedCancelled(oldAnchor);
    // Asked after the base call, so that one destroyed by then does not join up again.
    if (!destroyed()) moveTo(oldAnchor);
}

void SequentialDecoration::duringMovement(std::optional<Point> offset) {
    Decoration::duringMovement(offset);
    follow();
}

void SequentialDecoration::centerOnScreen() {
    Decoration::centerOnScreen();
    follow();
}

void SequentialDecoration::removeFromLayer() {
    // This empties `tile_`, so a later `destroy` finds no old tile to refresh.
    moveTo(std::nullopt);
    Decoration::removeFromLayer();
}

void SequentialDecoration::destroy() {
    // Keeps the object alive through the base call, since `moveTo` still uses its fields
    // afterwards.
    const Ref<SequentialDecoration> self = this;
    Decoration::destroy();
    if (!G::stateMgr->isInFriendMode()) moveTo(std::nullopt);
}

}  // namespace fern
