#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"
#include "world/map/TileCoords.h"

namespace fern {

class Enemy;
class Hero;
class Tile;

// The single enemies of the village on screen, and the places for new ones at home. Places are {x, y, orientation}.
class EnemiesManager : public Object {
public:
    using Enemies = std::vector<Ref<Enemy>>;

    EnemiesManager();
    ~EnemiesManager() override;

    const Enemies& enemies() const { return enemies_; }  // not beaten, the oldest first
    Enemies getEnemiesByType(std::string_view type) const;
    int getNextId() const;

    void deserializeEnemies(const Value& states);
    void deserializeEnemy(const Value& state);
    void removeEnemy(const Ref<Enemy>& enemy);  // who is beaten; he is kept until he has escaped

    // --- Places

    // On free tiles, by chance; fewer when there are too few. Each is reserved until its enemy comes.
    Value getSpawnEnemyPositions(int amount);
    bool isOccupied(const Tile& tile) const;
    // Beyond the target, as the worker sees it; nothing without a worker.
    Value calculatePositionData(Point target, const Ref<Hero>& assignedHero) const;

    // --- Visits and reloads

    // Sets those of home aside. Who is announced on the way, to a friend or back, joins them; who is announced while a
    // friend's village stands, stands there, until the next call.
    void storeEnemies();
    void restoreEnemies();
    void destroyEnemies();

private:
    void forgetEscaped();

    Enemies enemies_;
    Enemies oldEnemies_;  // those of home, set aside during a visit
    Enemies escaping_;
    bool areSetAside_ = false;
    std::vector<TileCoords> spawningInProgress_;
};

}  // namespace fern
