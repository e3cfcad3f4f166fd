/*
 * Picks the animation that fits a decoration to what stands around it. `jointOf` reads the kind
 * from a data row; `joinedAnimation` asks `joins` about the neighbours and turns the joined sides
 * into a name. Gates and bridges get only a direction, paths may grow into yards, and fences and
 * rivers list their sides.
 */
#include "buildings/decorations/Joint.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace fern {

namespace {

// In the order of `Joint`, since `jointOf` casts the position found here to the enum.
constexpr std::string_view jointNames[] = {"none", "path", "fence", "gate", "river", "bridge"};

// Answers for `joint` alone and is not symmetric: a gate joins a river, but a river does not join
// a gate.
bool joins(Joint joint, Joint neighbour) {
    switch (joint) {
    case Joint::none:
        return false;
    case Joint::path:
        return neighbour == Joint::path || neighbour == Joint::bridge;
    case Joint::fence:
        return neighbour == Joint::fence || neighbour == Joint::gate;
    case Joint::gate:
        return neighbour == Joint::fence || neighbour == Joint::river;
    case Joint::river:
    case Joint::bridge:
        return neighbour == Joint::river;
    }
    return false;
}

struct Sides {
    bool n, e, s, w;

    std::string names() const { return std::string(n ? "n" : "") + (e ? "e" : "") + (s ? "s" : "") + (w ? "w" : ""); }
    // Of what runs straight on, with the columns or with the rows.
    std::string axis() const {
        // East with west wins even when north and south join too. North alone gives "ns", north
        // with east "ew".
        if (e && w) return "ew";
        if (n && s) return "ns";
        return !e && !w && (n || s) ? "ns" : "ew";
    }
};

// Where four paths meet at a corner they grow together into a yard, and their sides there are not named.
std::string pathAnimation(const Sides& sides, const auto& isJoined) {
    const struct {
        const char* name;
        bool isFull;
    } corners[] = {{"ne", sides.n && sides.e && isJoined(1, -1)},
                   {"es", sides.e && sides.s && isJoined(1, 1)},
                   {"sw", sides.s && sides.w && isJoined(-1, 1)},
                   {"wn", sides.w && sides.n && isJoined(-1, -1)}};
    std::string yard;
    for (const auto& corner : corners)
        if (corner.isFull) yard += corner.name;

    // A side is named only if neither corner next to it is full. The numbers index `corners`:
    // north lies between 3, "wn", and 0, "ne".
    const auto isOpen = [&](bool side, int before, int after) {
        return side && !corners[before].isFull && !corners[after].isFull;
    };
    std::string name =
        Sides{isOpen(sides.n, 3, 0), isOpen(sides.e, 0, 1), isOpen(sides.s, 1, 2), isOpen(sides.w, 2, 3)}.names();
    // With north, east, west and only the north-east corner joined, this gives "w_courtyard_ne".
    if (yard.empty()) return name.empty() ? "n" : name;
    return name + (name.empty() ? "" : "_") + "courtyard_" + yard;
}

}  // namespace

Joint jointOf(const Value& decorationRow) {
    const auto name = std::ranges::find(jointNames, decorationRow["sequential_type"].text());
    return name == std::end(jointNames) ? Joint::none : Joint(name - std::begin(jointNames));
}

std::string joinedAnimation(Joint joint, const JointNeighbours& around) {
    const auto isJoined = [&](int columns, int rows) {
        // North, columns 0 and rows -1, is read from index 1, and east from index 5.
        return joins(joint, around[std::size_t((rows + 1) * 3 + columns + 1)]);
    };
    const Sides sides{isJoined(0, -1), isJoined(1, 0), isJoined(0, 1), isJoined(-1, 0)};
    switch (joint) {
    case Joint::none:
        return "1";
    case Joint::path:
        return pathAnimation(sides, isJoined);
    case Joint::gate:
    case Joint::bridge:
        return sides.axis();
    case Joint::fence:
    case Joint::river:
        break;
    }
    const std::string names = sides.names();
    return names.empty() ? "start" : names;
}

}  // namespace fern
