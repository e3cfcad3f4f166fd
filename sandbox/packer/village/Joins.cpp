/*
 * Lists the ways in which a tile can join its neighbours, by counting through bit patterns and
 * turning each into flags and an animation name. The sides alone give sixteen patterns; for paths,
 * four more bits stand for the corners, and patterns that come to the same name are kept once.
 */
#include "sandbox/packer/village/Joins.h"

#include <algorithm>

namespace fern::packer {
namespace {

std::string sidesOf(const Neighbours& near) {
    return std::string(near.n ? "n" : "") + (near.e ? "e" : "") + (near.s ? "s" : "") + (near.w ? "w" : "");
}

// A corner belongs to a yard when both its sides and the tile between them are there; its sides are then not named.
Join pathJoin(int bits) {
    auto has = [&](int i) { return (bits >> i & 1) != 0; };
    Neighbours near{has(0), has(1), has(2), has(3)};
    // A corner bit without both its sides is dropped, so 1 and 17 both become "n".
    near.ne = near.n && near.e && has(4);
    near.es = near.e && near.s && has(5);
    near.sw = near.s && near.w && has(6);
    near.wn = near.w && near.n && has(7);

    // Bits 23 set north, east, south and the corner between the first two; only south stays open,
    // which gives "s_courtyard_ne".
    const Neighbours open{near.n && !near.ne && !near.wn, near.e && !near.ne && !near.es,
                          near.s && !near.es && !near.sw, near.w && !near.sw && !near.wn};
    std::string name = sidesOf(open);
    const std::string yard =
        std::string(near.ne ? "ne" : "") + (near.es ? "es" : "") + (near.sw ? "sw" : "") + (near.wn ? "wn" : "");
    if (!yard.empty()) name += (name.empty() ? "courtyard_" : "_courtyard_") + yard;
    return {name, near};
}

}  // namespace

std::vector<Join> sideJoins() {
    std::vector<Join> joins;
    for (int bits = 0; bits < 16; ++bits) {
        const Neighbours near{(bits & 1) != 0, (bits & 2) != 0, (bits & 4) != 0, (bits & 8) != 0};
        joins.push_back({near.isNone() ? "start" : sidesOf(near), near});
    }
    return joins;
}

std::vector<Join> pathJoins() {
    std::vector<Join> joins;
    for (int bits = 1; bits < 256; ++bits) {
        const Join join = pathJoin(bits);
        auto isSame = [&](const Join& known) { return known.animation == join.animation; };
        // Equal names mean equal flags here, so the first one found will do.
        if (!join.neighbours.isNone() && std::none_of(joins.begin(), joins.end(), isSame)) joins.push_back(join);
    }
    return joins;
}

}  // namespace fern::packer
