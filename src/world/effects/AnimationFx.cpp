/*
 * Shows effect clips on a parent node while meta nodes of a watched clip ask for them. Each
 * ANIMATION_FIXED event makes findPoints collect the matching point indices anew, and scan then
 * checks their visibility once a frame. Call setParent before enable, which uses the clip without
 * a null check.
 */
#include "world/effects/AnimationFx.h"

#include <algorithm>

#include "core/G.h"
#include "media/Clips.h"

namespace fern {

namespace {
constexpr std::string_view INSTANCE_ID_SEPARATOR = "__";
}

void AnimationFx::setParent(const Ref<lumencore::Node>& node, const Ref<lumencore::Clip>& clip) {
    // Must come first, while parentClip_ still names the old clip, or the listener would stay on
    // that one.
    disable();
    effects_.clear();
    parentNode_ = node;
    parentClip_ = clip;
}

void AnimationFx::enable() {
    parentClip_->addListener(lumencore::Clip::ANIMATION_FIXED, bind(this, &AnimationFx::findPoints));
    findPoints();
}

void AnimationFx::disable() {
    if (!parentClip_) return;
    parentClip_->removeListener(lumencore::Clip::ANIMATION_FIXED, bind(this, &AnimationFx::findPoints));
    rest();
}

// Keeps the listener and the list of effects, so a later animation can start the scan again.
void AnimationFx::rest() {
    G::enterFrame.remove(bind(this, &AnimationFx::scan));
    for (Effect& effect : effects_) effect.hide();
}

// An effect stays where it first appeared.
void AnimationFx::scan() {
    const auto isVisible = [this](int point) { return parentClip_->getMetaNode(point).isVisible; };
    for (Effect& effect : effects_) {
        const auto point = std::ranges::find_if(effect.points, isVisible);
        if (point == effect.points.end()) {
            effect.hide();
        } else if (!effect.node) {
            // "fx_smoke__2" plays "fx_smoke". Without a separator find gives npos, and substr
            // takes the whole name.
            effect.node = Clips::effectAt(parentClip_->getMetaNode(*point),
                                          effect.name.substr(0, effect.name.find(INSTANCE_ID_SEPARATOR)));
            parentNode_->addChild(effect.node);
        }
    }
}

// Once an animation, so that a frame compares no names, and has no work for the many clips without effects. What the
// new one asks for too plays on.
void AnimationFx::findPoints() {
    // Only the indices go. An effect that shows keeps its node, and the next scan hides it if no
    // point of the new animation wants it.
    for (Effect& effect : effects_) effect.points.clear();
    for (int point = 0; point < parentClip_->numMetaNodes(); ++point) {
        const std::string& name = parentClip_->getMetaNode(point).name;
        if (!name.starts_with("fx")) continue;
        const auto known = std::ranges::find(effects_, name, &Effect::name);
        (known != effects_.end() ? *known : effects_.emplace_back(Effect{name})).points.push_back(point);
    }
    // Also true when the list is empty.
    if (std::ranges::all_of(effects_, [](const Effect& effect) { return effect.points.empty(); })) return rest();
    G::enterFrame.add(bind(this, &AnimationFx::scan));
}

void AnimationFx::Effect::hide() {
    if (node) std::exchange(node, nullptr)->detachFromParent();
}

}  // namespace fern
