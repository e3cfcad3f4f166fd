#pragma once

namespace fern::lumencore {

// What clips, images, shapes and texts consist of. Four vertices in the order top left, bottom left, top right, bottom
// right make a quad.
struct Vertex {
    float x, y;   // in the units of the node; on the screen once it is drawn
    float u, v;   // where in the texture, 0 to 1
    float alpha;  // for the materials that use it
};

}  // namespace fern::lumencore
