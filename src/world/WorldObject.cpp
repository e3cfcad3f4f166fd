/*
 * Gives a map object its place, its tiles, the position of its sign and its end. A kind supplies
 * the clip; `addToMap` places the node, records the anchor, claims the tiles, picks the layer and
 * registers the object. The tile methods measure from `anchor_`, and `getAnchor` throws until it
 * is set. `destroy` undoes all this once, and also drops the subscription to mode changes that
 * `created` made.
 */
#include "world/WorldObject.h"

#include <cmath>

#include "core/analytics/Statistics.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "lumencore/clips/MetaNodes.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"
#include "world/effects/Glow.h"
#include "world/GameState.h"
#include "world/map/TileMap.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

using lumencore::Node;

WorldObject::WorldObject() {
    node->addChild(magicDustNode);
    fxNode->touchEnabled = magicDustNode->touchEnabled = false;  // taps are for what they lie on
}
WorldObject::~WorldObject() = default;

void WorldObject::created() {
    G::stateMgr->changed.add(bind(this, &WorldObject::stateChanged));
    // Cannot be done in the constructor, where the virtual `createBaseOffset` would not reach the
    // kind's own version.
    baseOffset = createBaseOffset();
}

// --- Clip and sign

void WorldObject::setClip(const Ref<lumencore::Clip>& clip) {
    clip_ = clip;
    node->addRenderable(clip);
    clip->callAfterLoad(bind(this, [this] {
        // Until an anchor is found the sign stands at the top of the clip: a height of 120 gives
        // 0, -120, so with the node at y 400 the sign is at 280. An offset that is already set is
        // kept.
        if (!guiOffset_) guiOffset_ = Point{0, -clip_->height()};
        clip_->callAfterAnimationFixed(bind(this, &WorldObject::readGuiAnchor));
    }));
}

void WorldObject::readGuiAnchor() {
    for (const lumencore::MetaNode& place : metaNodes(*clip_))
        if (place.name == "meta_gui_anchor") {
            guiOffset_ = Point{place.x, place.y};
            return;
        }
}

void WorldObject::setupIndicator() {
    hudIndicator = make<WorldHudIndicator3d>(this);
    // The offset of the sign comes from the loaded clip, so `setClip` must have run before.
    // Loading may finish after the object is destroyed, hence the check in
    // `updateIndicatorPosition`.
    clip_->callAfterLoad(bind(this, &WorldObject::updateIndicatorPosition));
}

void WorldObject::updateIndicatorPosition() {
    if (!isDestroyed_ && hudIndicator) hudIndicator->setPosition(getGuiX(), getGuiY());
}

std::string WorldObject::getName() const { return G::cnt->getLockit(data["name_text_id"]); }

std::string WorldObject::getActionName() const { return actionComponent ? actionComponent->getCommandType() : ""; }

// --- Place

void WorldObject::updatePosition(double x, double y) {
    // Rounds to whole units, halves upwards: 10.5 becomes 11 and -10.5 becomes -10. The effects
    // node is not a child of this one, so it is moved separately.
    node->setPosition(std::floor(x + 0.5), std::floor(y + 0.5));
    fxNode->setPosition(node->x(), node->y());
    positionUpdated_.dispatch();
    nodeModified.dispatch();
}

Ref<Node> WorldObject::getLayer() const { return G::layers->object; }

void WorldObject::changeLayer(const Ref<Node>& layer) {
    if (node->parent() == layer.get()) return;
    node->detachFromParent();
    layer->addChild(node);
    nodeModified.dispatch();
}

void WorldObject::addToMap(int column, int row) {
    const Point centre = TransformationUtil::tileCoordsToWorld({row, column});
    // Position listeners run inside `updatePosition`, before the new anchor is stored, so they
    // must not rely on `getAnchor` for the new place.
    updatePosition(centre.x, centre.y - 1);
    anchor_ = {row, column};
    isPlaced = true;
    markColliderTiles();
    if (!baseOffset.isOneTile() && PathFinder::walkableMarked) PathFinder::markWalkable();
    changeLayer(getLayer());
    G::objectMgr->addObject(this);
    addListeners();
}

void WorldObject::setStateFromSaved(int, int, const Value&) { throw Error("should be overriden!"); }

// --- Tiles

Ref<Tile> WorldObject::getTile() const { return G::getTileByCoords(getAnchor()); }

Rectangle WorldObject::getBaseTileRect() const {
    constexpr double size = Config::TILE_SIZE;
    // Both end tiles count, hence the added 1: anchor column 10, left -1 and width 2 cover columns
    // 9 to 11, three tiles wide.
    return {(getAnchor().column + baseOffset.left) * size, (getAnchor().row + baseOffset.top) * size,
            (baseOffset.width + 1) * size, (baseOffset.height + 1) * size};
}

TileBoundedIterator WorldObject::baseTiles(const TileCoords& anchor) const {
    return {{anchor.row + baseOffset.top, anchor.column + baseOffset.left},
            {anchor.row + baseOffset.bottom(), anchor.column + baseOffset.right()}};
}

void WorldObject::markColliderTiles() {
    for (TileBoundedIterator tiles = baseTiles(getAnchor()); tiles.hasNext();)
        if (const Ref<Tile> tile = tiles.next()) {
            tile->collides = true;
            tile->collider = this;
        }
}

// While it is lifted, something else may come to stand on its old tiles.
void WorldObject::clearTiles(const TileCoords& anchor) {
    for (TileBoundedIterator tiles = baseTiles(anchor); tiles.hasNext();)
        if (const Ref<Tile> tile = tiles.next(); tile && (!tile->collider || tile->collider == this)) {
            tile->collides = false;
            tile->collider = nullptr;
        }
}

bool WorldObject::isColliding(const Tile& anchor) const {
    for (TileBoundedIterator tiles = baseTiles(anchor.coords); tiles.hasNext();) {
        const Ref<Tile> tile = tiles.next();
        // A missing tile blocks. The object's own tiles do not, so it can be shifted to a place
        // that overlaps its present one.
        if (!tile || (tile->collides && tile->collider != this)) return true;
    }
    return false;
}

// --- Walkers

void WorldObject::getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const {
    if (getObjectWalkability()) endNodes.push_back(PathFinder::getNode(anchorNode.x, anchorNode.y));
    PathFinder::addNodesAround(anchorNode, endNodes);
}

bool WorldObject::optionalCornerReqMet(const PathfinderNode& targetNode) const {
    const PathfinderNode* anchorNode = PathFinder::mapCoordsToNode(getAnchor());
    // Any node next to the anchor's will do, diagonals included; an anchor off the grid gives
    // false.
    return anchorNode && anchorNode->isWithinOneStepOf(targetNode);
}

// --- The end

void WorldObject::leaveVillage(Leaving) { destroy(); }

void WorldObject::destroy() {
    if (std::exchange(isDestroyed_, true)) return;  // who hears of it may ask for it again
    const Ref<WorldObject> self = this;             // the map may hold the last reference
    // Listeners hear of it first, while the row, the anchor and the machine can still be read.
    destroyedSignal_.dispatch();
    if (dfa) dfa->destroy();
    data = {};
    platform::Tween::killOf(node.get());
    node->detachFromParent();
    removeTouchListeners();
    removeGlow();
    fxNode->detachFromParent();
    positionUpdated_.removeAll();
    if (!isPlaced) ActionStatistic("build_cancelled", {{"object", id}, {"type", getClassName()}}).dispatchStatistic();
    // An object that was never put down may have no anchor, and then has no tiles to free.
    if (anchor_) clearTiles(*anchor_);
    PathFinder::cleanMap();
    G::objectMgr->deleteObject(this);
    // An equal binding finds the listener added in `created`; left in, it would still be called
    // after the object's end.
    G::stateMgr->changed.remove(bind(this, &WorldObject::stateChanged));
    if (hudIndicator) hudIndicator->destroy();
}

}  // namespace fern
