/*
 * Makes a villager's figure from its content row, pairs it with a command list and registers it
 * for idle animations; destroy undoes this and has to be called by whoever drops the villager.
 */
#include "characters/heroes/VillageDude.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

VillageDude::VillageDude(const Value& record, Point place) {
    const Value row = G::cnt->getData(Tables::HERO, record["id"]);
    hero = make<Hero>(row["symbol_id"].toText(), Hero::HERO, row["id"].text(),
                      G::device->materialMgr->materialBasicAlphaDefault);
    hero->setIdleAnimationsList(row["idle_animations"]);
    hero->node->setPosition(place.x, place.y);
    // The clips look to the left, so a negative orientation turns the figure to the right.
    hero->node->setScaleX(record["orientation"].toInt() < 0 ? -1 : 1);
    commandList = make<CommandList>(hero);
    G::timeMgr->registerAnimatedCharacter(this);
}

void VillageDude::destroy() {
    // Unregistered first, so that no idle animation is asked of a destroyed hero.
    G::timeMgr->unregisterAnimatedCharacter(this);
    G::queueMgr->removeCommandList(commandList);
    hero->destroy();
    commandList->destroy();
}

}  // namespace fern
