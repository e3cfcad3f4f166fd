/*
 * Turns a polygon into vertices, triangles, bounds and a touch outline. setPath() has to come
 * first: it starts the vertices with no alpha and no texture position, which the other two methods
 * fill in.
 */
#include "lumencore/scene/Shape.h"

#include <algorithm>

#include "lumencore/scene/Geom.h"

namespace fern::lumencore {

void Shape::setPath(std::span<const Point> path) {
    vertices_.clear();
    // Starts from the first point, as starting from 0 would stretch the bounds to the origin.
    bounds_ = path.empty() ? Bounds() : Bounds{path[0].x, path[0].y, path[0].x, path[0].y};
    for (const Point& point : path) {
        vertices_.push_back({float(point.x), float(point.y), 0, 0, 0});
        bounds_ = {std::min(bounds_.left, point.x), std::min(bounds_.top, point.y), std::max(bounds_.right, point.x),
                   std::max(bounds_.bottom, point.y)};
    }
    hitmask_.setOutline(path);
    Geom::triangulate(indices_, path);
}

void Shape::setAlphaForAll(double a) {
    for (Vertex& vertex : vertices_) vertex.alpha = float(a);
}

void Shape::makePlanarUv(double offX, double offY, double scaleX, double scaleY) {
    for (Vertex& vertex : vertices_) {
        // With left 100 and width 200, an x of 150 gives 0.25; scaled by 2 and moved by 0.1 it is
        // 0.6.
        vertex.u = float((vertex.x - bounds_.left) / bounds_.width() * scaleX + offX);
        vertex.v = float((vertex.y - bounds_.top) / bounds_.height() * scaleY + offY);
    }
}

}  // namespace fern::lumencore
