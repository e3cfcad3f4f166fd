#pragma once

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: effects at the attachment points of a clip.
class AnimationFx : public Object {
public:
    void setParent(const Ref<lumencore::Node>&, const Ref<lumencore::Clip>&) {}
    void enable() {}
    void disable() {}
};

}  // namespace fern
