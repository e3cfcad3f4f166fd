#pragma once

#include "characters/enemies/Enemy.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern::lumencore {
class Node;
}

namespace fern {

class Enemy;
class Hero;

// Placeholder: enemies on the map.
class EnemiesManager : public Object {
public:
    Signal<> enemyAdded;
    std::vector<Ref<Enemy>> enemies() const { return {}; }

    void deserializeEnemies(const Value&) {}
    void deserializeEnemy(const Value&) {}
    Value getSpawnEnemyPositions(int) const { return Value::list(); }
    Value calculatePositionData(const lumencore::Node&, const Ref<Hero>&) const { return {}; }
    void storeEnemies() {}
    void restoreEnemies() {}
    void destroyEnemies() {}
};

}  // namespace fern
