/*
 * Builds clips from the library's data, looked up by name on the global device. Effects are made
 * in steps: loopingEffect starts a clip, and effectAt wraps it in a node that putAt places.
 */
#include "media/Clips.h"

#include "core/G.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"

namespace fern::Clips {

using lumencore::Clip;
using lumencore::MetaNode;
using lumencore::Node;

Ref<Clip> make(const std::string& name, const Ref<lumencore::Material>& material) {
    return fern::make<Clip>(G::device->clipDataMgr->getClipData(name),
                            material ? material : G::device->materialMgr->materialBasicDefault);
}

Ref<Clip> loopingEffect(const std::string& name, int startFrame) {
    // The alpha material is what lets an effect fade with its node; make would otherwise take the
    // basic one.
    const Ref<Clip> clip = make(name, G::device->materialMgr->materialBasicAlphaDefault);
    clip->playAnimation("1", startFrame);
    return clip;
}

Ref<Node> effectAt(const MetaNode& place, const std::string& name, int startFrame) {
    const Ref<Node> node = fern::make<Node>();
    node->addRenderable(loopingEffect(name, startFrame));
    putAt(*node, place);
    return node;
}

// Takes over position and scale, and nothing else of the place.
void putAt(Node& node, const MetaNode& place) {
    node.setPosition(place.x, place.y);
    node.setScaleX(place.scaleX);
    node.setScaleY(place.scaleY);
}

}  // namespace fern::Clips
