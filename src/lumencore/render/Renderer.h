#pragma once

#include "lumencore/render/RenderBatcher.h"
#include "lumencore/scene/Node.h"

namespace fern::lumencore {

// Turns the renderables of one kind into what the GPU draws.
class Renderer {
public:
    explicit Renderer(RenderBatcher& batcher) : batcher_(batcher) {}
    virtual ~Renderer() = default;

    virtual void beginFrame() {}
    // In drawing order, and only what may be seen. It is attached to a node that this frame has placed.
    virtual void processRenderable(Renderable& renderable) = 0;

protected:
    RenderBatcher& batcher_;
};

}  // namespace fern::lumencore
