#pragma once

#include <array>

#include "platform/stage/Geometry.h"
#include "world/map/TileCoords.h"
#include "world/path/PathfinderNode.h"
#include "world/WorldObject.h"

namespace fern {

// One cell of the map. Water is what is occupied without an object.
class Tile : public Object {
public:
    static constexpr int UNFOGED = 0, FOGED = 1;    // the values of `foged`
    enum Corner { UP, DOWN, LEFT, RIGHT, CENTER };  // as they lie on the screen

    Tile(int row, int column);

    const TileCoords coords;
    const std::array<Point, 5> corners;  // in tile space, by `Corner`
    const Point center;                  // in tile space
    const Point transformedCenter;       // in the world

    Ref<WorldObject> collider;  // what stands on it
    bool collides = true;       // occupied, by an object or by water, or no part of the village
    int foged = FOGED;
    bool isTemp = false;  // the dog digs here

    bool isFogged() const { return foged == FOGED; }
    void setUnfogged() { foged = UNFOGED; }
    void expansionUnlocked() { setUnfogged(); }

    bool isKept() const;  // what the player holds was lifted from here, and may come back
    bool isEmpty() const { return !collides && !isFogged() && !collider && !isKept(); }
    bool moundCanBeDigged() const { return isEmpty(); }
    bool storesBuilding() const;
    bool storesPond() const;
    bool isLake() const;
    bool enemyCanBeSpawned() const { return !storesBuilding() && !isFogged() && !isLake(); }
    bool canShowEnemy() const;            // some tile around it is free of fog
    int getEnergyCostOnCollider() const;  // negative, as it changes the energy

    // Where a walker to this tile may stop: adds the nodes to the list.
    void getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const;
    bool optionalCornerReqMet(const PathfinderNode& targetNode) const;

    void playTapAnimation() const;

    // Destroys what stands here, and lets the fog return.
    void reset();
};

}  // namespace fern
