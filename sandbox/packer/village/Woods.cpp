/*
 * Covers a map with woods, as repeated pieces where they are deep and as single plants where they
 * thin out. The wildness of a place, asked of Ground, decides which. Pieces come first, each a
 * copy of one picture; the plants after them are drawn by lot from the same trees. Both passes use
 * the same grid and the same test for a closed square, so the second knows what the first has
 * covered.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/packer/village/Ground.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

constexpr int side = 6;  // tiles, of a piece of closed wood
constexpr double undergrowthEnds = 0.75, singleTreesEnd = 1.5, step = 0.8;

// A wood ends in steps: undergrowth, then single trees, then closed ranks. Far inside it is put together from pieces.
class Woods {
public:
    explicit Woods(Ground& ground) : ground_(ground) {
        for (const Tree& tree : {
                 Tree{.shape = "conifer", .leaves = Colour("pine"), .size = 1.25},
                 Tree{.shape = "conifer", .leaves = Colour(0x4a9a78), .size = 1.05},
                 Tree{.shape = "wide", .leaves = Colour(0x5c9f3f), .size = 1.15},
                 Tree{.shape = "round", .leaves = Colour("leaf"), .size = 1.2},
                 Tree{.shape = "round", .leaves = Colour(0x86b23e), .size = 1.05},
             })
            trees_.push_back(ground.add(wholeTree(tree)));
        for (const char* name : {"bush", "berry_bush", "fern", "tall_grass"})
            undergrowth_.push_back(ground.addWild(name, 1.1));
    }

    void layPieces() {
        const int piece = makePiece();
        for (int column = first; column < last; column += side)
            for (int row = first; row < last; row += side)
                if (isClosed(column, row)) ground_.layPiece(piece, column, row);
    }

    // Places are tried tile by tile, but the pictures have to be put from the top of the view
    // downwards, so plants are collected and sorted first. growing_ is not emptied: a second call
    // would put them all again.
    void plantEdges() {
        for (double column = first; column < last; column += step)
            for (double row = first; row < last; row += step) {
                const Point place{column + 0.5 * ground_.chance(), row + 0.5 * ground_.chance()};
                if (!isHidden(place)) plant(place);
            }
        std::ranges::stable_sort(growing_, {}, [](auto& g) { return g.at.y; });
        for (auto& tree : growing_) ground_.put(tree.picture, tree.at, tree.size, tree.isMirrored);
    }

private:
    static constexpr int first = -32, last = 64;

    struct Growing {
        Point at;
        int picture;
        double size;
        bool isMirrored;
    };

    // chance() has to stay below 1, or the index runs past the end: of 5 kinds, 0.99 picks number
    // 4, and 1 would pick 5.
    int any(const std::vector<int>& kinds) { return kinds[std::size_t(ground_.chance() * double(kinds.size()))]; }

    Growing grow(Point at, int picture) { return {at, picture, 0.9 + 0.25 * ground_.chance(), ground_.chance() < 0.5}; }

    // Tests the corners of all its tiles, far edges included, for a wildness of at least 2.5. The
    // ripple in plant takes off 0.3 at the most, so such a square lies wholly within the closed
    // ranks.
    bool isClosed(int column, int row) const {
        for (int x = 0; x <= side; ++x)
            for (int y = 0; y <= side; ++y)
                if (ground_.wildness({double(column + x), double(row + y)}) < singleTreesEnd + 1) return false;
        return true;
    }

    // Within a piece and away from its open edges, where trees are cut and others have to stand before them.
    bool isHidden(Point place) const {
        constexpr double edge = 0.9;
        const auto isCovered = [&](double column, double row) {
            // Finds the piece a coordinate falls in, on the grid of layPieces: -27.4 gives -32,
            // and -25.6 gives -26.
            const auto start = [](double at) { return first + int(std::floor((at - first) / side)) * side; };
            return isClosed(start(column), start(row));
        };
        for (const double x : {-edge, edge})
            for (const double y : {-edge, edge})
                if (!isCovered(place.x + x, place.y + y)) return false;
        return true;
    }

    void plant(Point place) {
        constexpr Rectangle seen{-90, -20, Ground::whole.width + 180, Ground::whole.height + 220};
        const Point at = ground_.plane.at(place.x, place.y);
        if (!seen.contains(at.x, at.y) || ground_.isWater(place.x, place.y, 0.6)) return;
        // The ripple bends the borders between the steps: at 0.6 away the sum lies between 0.3 and
        // 0.9, so bushes or trees may grow there. The strip below 0.2 is measured without it and
        // stays bare.
        const double away = ground_.wildness(place), wildness = away + 0.3 * std::sin(place.x * 1.3 + place.y * 0.8);
        const double chance = wildness < undergrowthEnds ? 0.35 : wildness < singleTreesEnd ? 0.45 : 1;
        if (away < 0.2 || ground_.chance() > chance) return;
        growing_.push_back(grow(at, any(wildness < undergrowthEnds ? undergrowth_ : trees_)));
    }

    // Its trees reach over its edges just as those of its neighbours reach into it.
    int makePiece() {
        std::vector<Growing> growing;
        for (double x = 0; x < side; x += 0.75) {
            for (double y = 0; y < side; y += 0.75) {
                const double px = x + 0.5 * ground_.chance(), py = y + 0.5 * ground_.chance();
                Growing tree = grow({}, any(trees_));
                // Copies one whole piece apart make the edges match: a tree at px 5.6 also stands
                // at -0.4, so what one edge cuts off comes in at the opposite one. They must share
                // picture, size and mirroring, so grow is called before these loops.
                for (int i = -1; i <= 1; ++i) {
                    for (int j = -1; j <= 1; ++j) {
                        tree.at = project({px + i * side, py + j * side, 0});
                        growing.push_back(tree);
                    }
                }
            }
        }
        std::ranges::stable_sort(growing, {}, [](auto& g) { return g.at.y; });
        Drawing wood;
        const Path floor = diamond(side, side);
        wood.fill(floor, Colour(0x4f7f35));
        for (auto& tree : growing) {
            const Matrix place{tree.isMirrored ? -tree.size : tree.size, 0, 0, tree.size, tree.at.x, tree.at.y};
            auto& picture = ground_.picture(tree.picture);
            if (place.apply(picture.bounds()).intersects(floor.bounds())) wood.draw(picture, place);
        }
        wood.fill(floor, Colour(0x1d4a34, 0.16));  // it is darker farther in
        return ground_.addPiece(wood, side, side);
    }

    Ground& ground_;
    std::vector<int> trees_, undergrowth_;
    std::vector<Growing> growing_;
};

}  // namespace

void plantWoods(Ground& ground) {
    Woods woods(ground);
    woods.layPieces();
    woods.plantEdges();
}

}  // namespace fern::packer
