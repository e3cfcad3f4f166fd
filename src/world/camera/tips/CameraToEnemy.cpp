/*
 * Gathers the enemies of the wanted types when it is made, and leads to the nearest of them when
 * it plays. The candidates are weak references, so a tip that waits keeps no enemy alive.
 */
#include "world/camera/tips/CameraToEnemy.h"

#include <algorithm>

#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "core/G.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"

namespace fern {

namespace {

Point placeOf(const Enemy& enemy) { return {enemy.enemyState["x"].toReal(), enemy.enemyState["y"].toReal()}; }

}  // namespace

CameraToEnemy::CameraToEnemy(Ids types) : CameraTip(std::move(types)) {
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies())
        if (enemy->character && acceptsId(enemy->enemyState["type"].text())) validEnemies_.emplace_back(enemy);
}

void CameraToEnemy::play() {
    const auto& present = G::enemiesMgr->enemies();
    Ref<Enemy> chosen;
    for (const WeakRef<Enemy>& candidate : validEnemies_) {
        const Ref<Enemy> enemy = candidate.lock();
        // An enemy may still be referenced elsewhere after it has left the manager's list, so both
        // are checked.
        if (!enemy || std::find(present.begin(), present.end(), enemy) == present.end()) continue;
        // At distances of 300, 200 and 200 the second is chosen: an equal one does not replace it.
        if (!chosen || distanceFromView(placeOf(*enemy)) < distanceFromView(placeOf(*chosen))) chosen = enemy;
    }
    if (!chosen) return;
    G::showArrow->showArrowOnGameObject(*chosen);
    G::camera->animateTo(placeOf(*chosen));
}

}  // namespace fern
