#pragma once

#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Renderable.h"
#include "platform/stage/Sprite.h"

namespace fern::lumencore {

// A vector drawing that follows a node, above the whole scene. For developers.
class DebugSprite : public Renderable {
public:
    DebugSprite() : Renderable(Kind::debugSprite) { updateBounds(); }

    const Ref<platform::Sprite> sprite = make<platform::Sprite>();

    void updateBounds();  // after a change of the drawing; also each time it is shown
    const Bounds& getBounds() override { return bounds_; }
    Hitmask* getHitmask() override { return &hitmask_; }

private:
    Bounds bounds_;
    Hitmask hitmask_;
};

}  // namespace fern::lumencore
