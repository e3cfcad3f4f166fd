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

// From the units of a node to pixels of the screen.
class Placement {
public:
    explicit Placement(const Node& node, double alpha = 1)
        : x_(float(node.derivedX())), y_(float(node.derivedY())), scaleX_(float(node.derivedScaleX())),
          scaleY_(float(node.derivedScaleY())), alpha_(float(node.derivedAlpha() * alpha)) {}

    Vertex operator()(const Vertex& vertex) const {
        return {vertex.x * scaleX_ + x_, vertex.y * scaleY_ + y_, vertex.u, vertex.v, vertex.alpha * alpha_};
    }

private:
    float x_, y_, scaleX_, scaleY_, alpha_;
};

}  // namespace fern::lumencore
