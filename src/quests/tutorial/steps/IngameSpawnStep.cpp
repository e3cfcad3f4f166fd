/*
 * Remembers where the target was tapped and, on completing, asks the server for an enemy there and
 * cancels the hero's queue.
 */
#include "quests/tutorial/steps/IngameSpawnStep.h"

#include "characters/heroes/Hero.h"
#include "core/G.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "world/tasks/QueueManager.h"

namespace fern {

void IngameSpawnStep::onTargetTapped(const Ref<lumencore::Node>& node) {
    // Each tap overwrites the last, so after several the enemy appears at the final one.
    spawnPoint_ = Point{double(node->x()), double(node->y())};
    IngameStep::onTargetTapped(node);
}

// Where the target was gone already, he comes to the hero.
void IngameSpawnStep::onCompleting() {
    const Point hero = G::player->hero->getPosition(), place = spawnPoint_.value_or(hero);
    // A hero at x 300 and a place at 200 give 1; equal values, as without a tap, give -1.
    const Value position{{"x", place.x}, {"y", place.y}, {"orientation", hero.x > place.x ? 1 : -1}};
    G::c2s->spawnEnemies(getSpecific()[3].text(), Value::list({position}));
    G::queueMgr->cancelQueue();
    IngameStep::onCompleting();
}

}  // namespace fern
