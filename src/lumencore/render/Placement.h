#pragma once

#include <algorithm>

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

    // What a screen of this size shows, in the units of the node.
    Bounds partWithin(int width, int height) const {
        const auto [left, right] = std::minmax({-offset_.x / factor_.x, (float(width) - offset_.x) / factor_.x});
        const auto [top, bottom] = std::minmax({-offset_.y / factor_.y, (float(height) - offset_.y) / factor_.y});
        return {left, top, right, bottom};
    }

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
