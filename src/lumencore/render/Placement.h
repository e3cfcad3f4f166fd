#pragma once

#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Node.h"

namespace fern::lumencore {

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
