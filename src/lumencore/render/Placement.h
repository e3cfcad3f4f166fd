#pragma once

#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Node.h"

namespace fern::lumencore {

// From the units of a node to pixels of the screen.
class Placement {
public:
    explicit Placement(const Node& node, double alpha = 1)
        : factor_{float(node.derivedScaleX()), float(node.derivedScaleY()), 1, 1, float(node.derivedAlpha() * alpha)},
          offset_{float(node.derivedX()), float(node.derivedY()), 0, 0, 0} {}

    void ignoreAlpha() {
        factor_.alpha = 0;
        offset_.alpha = 1;
    }
    void addToAlpha(float amount) { offset_.alpha += amount; }

    // All members are treated alike, so that the processor takes four in one step.
    Vertex operator()(const Vertex& vertex) const {
        return {vertex.x * factor_.x + offset_.x, vertex.y * factor_.y + offset_.y, vertex.u * factor_.u + offset_.u,
                vertex.v * factor_.v + offset_.v, vertex.alpha * factor_.alpha + offset_.alpha};
    }

private:
    Vertex factor_;
    Vertex offset_;
};

}  // namespace fern::lumencore
