#pragma once

#include <optional>
#include <set>

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"
#include "world/map/TileCoords.h"

namespace fern {

class AnimalAvatar;
class Building;
class Tile;

// The dog while it is out of its house. It digs a mound, runs about until the server allows the next one, and goes
// home when it is called.
class Dog : public Object {
public:
    explicit Dog(Building& doghouse);
    ~Dog() override;

    Signal<> dogInHouse;

    void init(std::optional<TileCoords> position = {}, bool returnHome = false);  // from its house unless told
    void digAnotherMound() { canDigAnother_ = true; }
    void goHome();
    Point getPosition() const;
    void destroy();

private:
    bool isIgnored(const TileCoords& tile) const { return ignoreTiles_.contains({tile.column, tile.row}); }
    Ref<Tile> chooseDestination() const;
    Ref<Tile> findGrowableToClear() const;
    void walkOn();
    void arrive();

    void reserveTile();
    void releaseTile();
    void beginDigging();
    void finishDigging();
    void arrivedHome();

    const WeakRef<Building> doghouse_;
    const Ref<AnimalAvatar> dogAvatar_;
    TileCoords dogPosition_;  // where it has last arrived
    Ref<Tile> destinationTile_;
    std::set<std::pair<int, int>> ignoreTiles_;  // tiles that it cannot reach
    bool canDigAnother_ = false;
    bool stayOrder_ = false;  // it has been called home
};

}  // namespace fern
