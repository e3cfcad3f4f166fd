/*
 * Gives a decoration its plain reactions: a tap queues a walk to its tile on the player's command
 * list, and the indicator stays hidden. Behaviours with work call offerWork in their constructor,
 * which gives the decoration the action component that their performAction queues on.
 */
#include "buildings/decorations/DecoBehaviour.h"

#include "buildings/decorations/Decoration.h"
#include "characters/heroes/HeroState.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "world/tasks/CommandList.h"
#include "world/tasks/WalkToTileCommand.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int collectingText = 124;

}  // namespace

void DecoBehaviour::performAction(const Value&) {
    G::player->commandList->add(make<WalkToTileCommand>(decoration.getTile()));
}

void DecoBehaviour::setIndicator() { decoration.hudIndicator->hide(); }

void DecoBehaviour::offerWork(int animationRepeats) {
    const auto work = make<ActionDataObject>(HeroState::CROP, animationRepeats,
                                             WorldObjectCommandEnum::DECORATION_ACTION, collectingText);
    decoration.actionComponent = make<WorldObjectActionComponent>(decoration, work, true);
}

}  // namespace fern
