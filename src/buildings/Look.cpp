/*
 * Builds clips from a symbol and an animation name. preview wraps the result of foggyClip, which
 * itself starts from clip, so a change to clip reaches all three.
 */
#include "buildings/Look.h"

#include "media/Clips.h"
#include "world/WorldObject.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

Ref<Clip> Look::clip(int repeats) const {
    const Ref<Clip> made = Clips::make(symbol);
    made->playAnimation(animation, 0, repeats);
    return made;
}

Ref<Clip> Look::foggyClip() const {
    const Ref<Clip> still = clip(0);
    still->material = WorldObject::foggyMaterial;
    return still;
}

Ref<Node> Look::preview() const {
    const Ref<Node> node = make<Node>();
    node->touchEnabled = false;
    node->addRenderable(foggyClip());
    return node;
}

}  // namespace fern
