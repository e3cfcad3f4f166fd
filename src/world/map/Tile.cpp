/*
 * Works out a tile's place once, when it is made, and from then on answers from its changing
 * state: what stands on it, whether it is occupied, and its fog. Questions about walking go to
 * PathFinder.
 */
#include "world/map/Tile.h"

#include "buildings/Building.h"
#include "buildings/special/FishingPond.h"
#include "core/Config.h"
#include "core/G.h"
#include "world/effects/TapDust.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {

std::array<Point, 5> cornersOf(int row, int column) {
    constexpr double size = Config::TILE_SIZE;
    const double left = column * size, top = row * size;
    // In the order of `Corner`. For row 2 and column 3, in units of size: up (3, 2), down (4, 3),
    // left (3, 3), right (4, 2), center (3.5, 2.5).
    return {{{left, top},
             {left + size, top + size},
             {left, top + size},
             {left + size, top},
             {left + size / 2, top + size / 2}}};
}

}  // namespace

// The center is read from the corners and the world position from the center, so the members must
// keep their order in the class. The transformation must be set before tiles are made, as the
// result is kept.
Tile::Tile(int row, int column)
    : coords{row, column}, corners(cornersOf(row, column)), center(corners[CENTER]),
      transformedCenter(TransformationUtil::tileToWorld(center)) {}

bool Tile::isKept() const {
    const Ref<WorldObject> held = AbstractPlacementBehaviour::inHand();
    return held && held->isPlaced && held->getBaseTileRect().contains(center.x, center.y);
}

bool Tile::storesBuilding() const { return bool(refCast<Building>(collider)); }
bool Tile::storesPond() const { return bool(refCast<FishingPond>(collider)); }
// A new tile also answers true until it is loaded, as it collides and has no collider.
bool Tile::isLake() const { return !isTemp && ((!collider && collides) || storesPond()); }

bool Tile::canShowEnemy() const {
    // The tile itself is one of the nine; those off the map are skipped.
    for (int row = coords.row - 1; row <= coords.row + 1; ++row)
        for (int column = coords.column - 1; column <= coords.column + 1; ++column)
            if (const Ref<Tile> tile = G::getTile(column, row); tile && !tile->isFogged()) return true;
    return false;
}

int Tile::getEnergyCostOnCollider() const { return collider ? -collider->getActionEnergyCost() : 0; }

void Tile::getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const {
    PathFinder::addNodesAround(anchorNode, endNodes);
}

bool Tile::optionalCornerReqMet(const PathfinderNode& targetNode) const {
    const PathfinderNode* node = PathFinder::mapCoordsToNode(coords);
    return node && node->isWithinOneStepOf(targetNode);
}

void Tile::playTapAnimation() const { Burst::show<TapDust>(transformedCenter); }

void Tile::reset() {
    // The collider is emptied first, so the tile no longer points to the object while that is
    // being destroyed.
    if (const Ref<WorldObject> object = std::exchange(collider, nullptr)) object->destroy();
    collides = true;
    foged = FOGED;
}

}  // namespace fern
