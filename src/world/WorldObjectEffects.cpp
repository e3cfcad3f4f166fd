// How an object answers the eye: it is squashed, drops, glows and sparkles.

#include "core/G.h"
#include "gui/widgets/GUIFloatingText.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/ribbons/HudRibbon.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "world/camera/Camera.h"
#include "world/effects/Glow.h"
#include "world/WorldObject.h"

namespace fern {

using lumencore::Clip;
using lumencore::MetaNode;
using lumencore::Node;
using platform::Ease;
using platform::Tween;

void WorldObject::showFloatingText(const std::string& text) const {
    // The place beside the object may lie at the rim of the view or outside it, so the camera
    // pulls it inwards before the text is shown.
    GUIFloatingText::show(text, G::camera->wellInView(HudRibbon::textPlaceAt(*this)));
}

// --- Squash and drop

void WorldObject::playTapAnimation() {
    // Both tweens dispatch this on every update, so that listeners can follow the object while its
    // shape changes.
    const Callback<> modified = bind(this, [this] { nodeModified.dispatch(); });
    const Callback<> bounceBack = bind(this, [this, modified] {
        Tween::to(node, 0.25, {{"scaleX", restingSize}, {"scaleY", restingSize}},
                  {.ease = Ease::bounceOut, .onUpdate = modified});
    });
    // At a resting size of 1 the object becomes 1.2 wide and 0.85 high in 0.15 seconds, then takes
    // 0.25 seconds to bounce back. The second tween starts from onComplete, so the two don't pull
    // at the scale together.
    Tween::to(node, 0.15, {{"scaleX", 1.2 * restingSize}, {"scaleY", 0.85 * restingSize}},
              {.ease = Ease::expoOut, .onUpdate = modified, .onComplete = bounceBack});
}

void WorldObject::playPlaceAnimation() {
    // The drop ends at the height the node has now, so the object must already be at its final
    // place: addToMap() comes before this call. The node is then lifted by 50 and stretched before
    // the tween brings it down.
    const double groundY = node->y();
    node->setY(groundY - 50);
    node->setScaleX(0.9);
    node->setScaleY(1.2);
    Tween::to(node, 0.15, {{"y", groundY}, {"scaleX", 1}, {"scaleY", 1}},
              {.ease = Ease::linear,
               .onUpdate = bind(this, [this] { nodeModified.dispatch(); }),
               .onComplete = bind(this, &WorldObject::finishPlaceAnimation)});
}

void WorldObject::finishPlaceAnimation() {
    addPuff("fx_puff_small");
    // The indicator is placed anew once the object has landed, not during the drop.
    if (hudIndicator) hudIndicator->updateDisplayPosition();
}

Ref<Node> WorldObject::addPuff(const std::string& clipName) {
    const Ref<Clip> puff = Clips::make(clipName);
    puff->playAnimation("1", 0, 1);
    return addAutoreleasedFXClip(puff);
}

// --- On the ground below it

Ref<Node> WorldObject::getEffectsLayer() const { return G::layers->fxBackground; }

// Wraps the renderable in a node of its own, so that it can be removed alone. fxNode is put in the
// effects layer here and leaves it in removeFXNode(), when its last child has gone.
Ref<Node> WorldObject::addFXRenderable(const Ref<lumencore::Renderable>& renderable) {
    getEffectsLayer()->addChild(fxNode);
    const Ref<Node> child = make<Node>();
    child->addRenderable(renderable);
    fxNode->addChild(child);
    return child;
}

Ref<Node> WorldObject::addAutoreleasedFXClip(const Ref<Clip>& clip) {
    const Ref<Node> child = addFXRenderable(clip);
    // The node holds the clip and the clip holds this listener, so a strong reference to the node
    // would close a cycle and keep them all alive. Hence the weak one.
    clip->addSingleTimeListener(Clip::ANIMATION_FINISHED,
                                bind(this, [this, held = WeakRef<Node>(child)] { removeFXNode(held.lock()); }));
    return child;
}

void WorldObject::removeFXNode(const Ref<Node>& child) {
    child->detachFromParent();
    if (fxNode->numChildren() == 0) fxNode->detachFromParent();
}

// --- Glow and magic dust

void WorldObject::addGlow(const std::string& glowType, int count) { addGlowAt({{}}, glowType, count); }

void WorldObject::addGlowAt(const std::vector<MetaNode>& places, const std::string& glowType, int count) {
    // A running glow stays as it is, even if another type or other places are asked for. Callers
    // may therefore repeat the call.
    if (glow_) return;
    glow_ = make<Glow>(fxNode, count, bind(this, &WorldObject::removeGlow));
    for (const MetaNode& place : places) {
        glow_->lights.push_back(addFXRenderable(Clips::loopingEffect(glowType)));
        Clips::putAt(*glow_->lights.back(), place);
    }
}

void WorldObject::removeGlow() {
    // glow_ is emptied before stop(), so if removeGlow() is called again through the callback
    // given to Glow, it finds nothing and returns. The local reference keeps the lights reachable
    // for the loop.
    const Ref<Glow> glow = std::exchange(glow_, nullptr);
    if (!glow) return;
    glow->stop();
    for (const Ref<Node>& light : glow->lights) removeFXNode(light);
}

void WorldObject::addMagicDust() {
    // Only this method checks for existing dust. addMagicDustAt() adds a clip at each call, so
    // several places can be dusted.
    if (magicDustNode->numChildren() == 0) addMagicDustAt({});
}

void WorldObject::addMagicDustAt(const MetaNode& place, int startFrame) {
    magicDustNode->addChild(Clips::effectAt(place, "fx_magic_dust", startFrame));
}

}  // namespace fern
