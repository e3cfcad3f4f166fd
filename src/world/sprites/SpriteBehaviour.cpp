/*
 * Answers a tap by squashing the sprite and sending the player's worker to its tile. The sprite
 * owns its behaviour, so the reference back is weak; a strong one would keep both alive.
 */
#include "world/sprites/SpriteBehaviour.h"

#include "core/G.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

SpriteBehaviour::SpriteBehaviour(InteractiveSprite& sprite) : sprite_(&sprite) {
    sprite.node->addListener("touchTap", bind(this, &SpriteBehaviour::performAction));
}

void SpriteBehaviour::performAction() {
    sprite_.lock()->duck();
    if (const Ref<CommandList> work = G::queueMgr->playersCommandList)
        work->add(make<WalkToTileCommand>(sprite_.lock()->getTile()));
}

}  // namespace fern
