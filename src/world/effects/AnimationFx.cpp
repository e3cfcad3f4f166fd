#include "world/effects/AnimationFx.h"

#include <algorithm>

#include "core/G.h"
#include "media/Clips.h"

namespace fern {

namespace {
constexpr std::string_view INSTANCE_ID_SEPARATOR = "__";
}

void AnimationFx::setParent(const Ref<lumencore::Node>& node, const Ref<lumencore::Clip>& clip) {
    parentNode_ = node;
    parentClip_ = clip;
}

void AnimationFx::enable() { G::enterFrame.add(bind(this, &AnimationFx::scan)); }

void AnimationFx::disable() {
    G::enterFrame.remove(bind(this, &AnimationFx::scan));
    removeUnseen();
}

void AnimationFx::scan() {
    for (int i = 0; i < parentClip_->numMetaNodes(); ++i)
        if (const lumencore::MetaNode& point = parentClip_->getMetaNode(i);
            point.isVisible && point.name.starts_with("fx"))
            show(point);
    removeUnseen();
}

// An effect stays where it first appeared.
void AnimationFx::show(const lumencore::MetaNode& point) {
    if (const auto shown = std::ranges::find(effects_, point.name, &Effect::point); shown != effects_.end()) {
        shown->isSeen = true;
        return;
    }
    const auto node = Clips::effectAt(point, point.name.substr(0, point.name.find(INSTANCE_ID_SEPARATOR)));
    parentNode_->addChild(node);
    effects_.push_back({point.name, node, true});
}

void AnimationFx::removeUnseen() {
    std::erase_if(effects_, [](const Effect& effect) {
        if (!effect.isSeen) effect.node->detachFromParent();
        return !effect.isSeen;
    });
    for (Effect& effect : effects_) effect.isSeen = false;
}

}  // namespace fern
