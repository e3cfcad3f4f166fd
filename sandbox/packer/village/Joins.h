#pragma once

#include <string>
#include <vector>

// Paths, fences and rivers join up with their neighbours: there is a picture for every way in which they can.
namespace fern::packer {

// The sides and corners of a tile that have a neighbour. North is the upper right side.
struct Neighbours {
    bool n = false, e = false, s = false, w = false;
    bool ne = false, es = false, sw = false, wn = false;  // corners where a whole yard meets

    bool isNone() const { return !(n || e || s || w); }
};

struct Join {
    std::string animation;
    Neighbours neighbours;
};

// The fifteen joins of sides, and "start" for a piece that stands alone.
std::vector<Join> sideJoins();
// Those of paths, which also grow together into yards.
std::vector<Join> pathJoins();

}  // namespace fern::packer
