/*
 * Removes a sprite at a tap, at once or after a last animation. The server hears of it first in
 * both cases.
 */
#include "world/sprites/SpritePopBehaviour.h"

#include "core/G.h"
#include "link/ClientToServer.h"
#include "world/sprites/SpriteManager.h"

namespace fern {

SpritePopBehaviour::SpritePopBehaviour(InteractiveSprite& sprite, const Value& data) : SpriteBehaviour(sprite) {
    // The settings are pairs, not named fields, so they are searched; without an "animation" the
    // text stays empty and the sprite goes immediately.
    for (const Value& setting : data.items())
        if (setting[0].text() == "animation") popAnimation_ = setting[1].toText();
}

void SpritePopBehaviour::performAction() {
    const Ref<InteractiveSprite> sprite = sprite_.lock();
    G::c2s->spriteAction(sprite->getUId());
    if (popAnimation_.empty()) return remove();

    // remove() will call this again when the animation ends, and then finds the record already
    // gone.
    SpriteManager::forget(sprite->getUId());  // the player may leave the village before the animation ends
    sprite->setAnimation(popAnimation_, 1);
    sprite->clip->addSingleTimeListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &SpritePopBehaviour::remove));
}

void SpritePopBehaviour::remove() { G::spriteMgr->remove(sprite_.lock()->getUId()); }

}  // namespace fern
