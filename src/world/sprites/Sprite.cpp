/*
 * Keeps a figure's node in the object layer and lets the game mode decide whether it is seen and
 * can be tapped. created() hooks it up and destroy() undoes that; in between, each change of mode
 * leads to refresh(). Subclasses steer this through the virtual hooks for visibility, touch and
 * default animation.
 */
#include "world/sprites/Sprite.h"

#include "core/G.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"
#include "startup/Main.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using platform::Ease;
using platform::Timeline;
using platform::Tween;

Sprite::Sprite(const std::string& symbolId, const Ref<lumencore::Material>& material)
    : clip(make<lumencore::VariableSpeedClip>(G::device->clipDataMgr->getClipData(symbolId),
                                              material ? material : G::device->materialMgr->materialBasicDefault)) {}

Sprite::~Sprite() = default;

// The hooks are asked here because in the constructor C++ would still call the base versions.
void Sprite::created() {
    if (G::isGameInitialized() || G::hasBeenInitialized)
        showClip();
    else
        G::main->gameInitialized.addOnce(bind(this, &Sprite::showClip));
    node->setVisible(shouldBeVisible());
    G::layers->object->addChild(node);
    G::stateMgr->changed.add(bind(this, &Sprite::refresh));
}

void Sprite::showClip() {
    setAnimation(getDefaultAnimation(), 0);
    node->addRenderable(clip);
}

void Sprite::setAnimation(const std::string& animation, int repeats) {
    // Noted even after destruction, when the clip itself is left alone.
    animRepeats_ = repeats;
    if (!isDestroyed_) clip->playAnimation(animation, 0, repeats);
}

// Refuses just the animation whose name the clip data bears, unless it is held with 0 repeats. The
// count is not reset when an animation ends: after one played with 1 repeat, the same name is
// still refused.
bool Sprite::canPlay(std::string_view animation) const {
    return clip->clipData()->name() != animation || animRepeats_ == 0;
}

void Sprite::duck() {
    setAnimation(getDefaultAnimation(), 1);
    const Ref<Timeline> steps = Timeline::create();
    steps->append(Tween::to(node, 0.15, {{"scaleY", 0.75}}, {.ease = Ease::expoOut}));
    steps->append(Tween::to(node, 0.25, {{"scaleY", 1}}, {.ease = Ease::bounceOut}));
}

Ref<Tile> Sprite::getTile() const { return TransformationUtil::getTileUnderPoint(getPosition()); }

void Sprite::setupIndicator() {
    if (hudIndicator_) hudIndicator_->destroy();
    hudIndicator_ = make<WorldHudIndicator3d>(this);
    hudIndicator_->setVisible(shouldBeVisible());
}

// --- Game modes

bool Sprite::followsMode(bool present) {
    // The condition groups as (friend or wand) ? present : normal. A figure that was touchable in
    // the normal mode stays so when the wand is taken up; one switched off by another mode stays
    // off.
    return G::stateMgr->isInFriendMode() || G::stateMgr->isInWandMode() ? present : G::stateMgr->isInNormalMode();
}

void Sprite::refresh() {
    node->setVisible(shouldBeVisible());
    // The default hook reads the present touchEnabled, so the outcome can depend on the mode
    // before.
    node->touchEnabled = shouldBeInteractive();
}

void Sprite::destroy() {
    // A second call does nothing, so several owners of the figure may each end it.
    if (std::exchange(isDestroyed_, true)) return;
    node->detachFromParent();
    if (hudIndicator_) hudIndicator_->destroy();
    G::stateMgr->changed.remove(bind(this, &Sprite::refresh));
}

}  // namespace fern
