#include <algorithm>

#include "sandbox/packer/village/Ground.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

constexpr int side = 6, belt = 3;  // tiles: of a piece of closed wood, and from the map's edge to the first

Drawing wild(const char* shape, const Colour& leaves, double size) {
    Tree tree;
    tree.shape = shape;
    tree.leaves = leaves;
    tree.size = size;
    Drawing drawing;
    drawTree(drawing, tree);
    return drawing;
}

class Woods {
public:
    explicit Woods(Ground& ground) : ground_(ground), columns_(ground.plane.columns), rows_(ground.plane.rows) {
        trees_ = {
            ground.add(wild("conifer", Colour("pine"), 1.25)), ground.add(wild("conifer", Colour(0x4a9a78), 1.05)),
            ground.add(wild("wide", Colour(0x5c9f3f), 1.15)),  ground.add(wild("round", Colour("leaf"), 1.2)),
            ground.add(wild("round", Colour(0x86b23e), 1.05)),
        };
        bush_ = ground.addWild("bush", 1.2);
    }

    void layPieces() {
        const int piece = makePiece(), columns = int(columns_), rows = int(rows_);
        for (int column = -belt - 6 * side; column < columns + 6 * side; column += side) {
            for (int row = -belt - 6 * side; row + side <= rows; row += side) {
                const bool isRight = column >= columns + belt;  // these end at the lake
                if (isRight) ground_.layPiece(piece, column, row + belt);
                if (!isRight && std::min(column, row) + side <= -belt) ground_.layPiece(piece, column, row);
            }
        }
    }

    // Thicker with every step away from the map.
    void scatterTrees() {
        for (double column = -30; column < columns_ + 30; column += 0.85) {
            for (double row = -30; row < rows_ - 0.5; row += 0.85) {
                const double c = column + 0.7 * ground_.chance(), r = row + 0.7 * ground_.chance();
                const double away = std::max({-c, -r, c - columns_});
                if (away < 0.6 || away > belt + 1.2 || ground_.chance() > 0.25 + 0.3 * away) continue;
                const bool isLow = away < 1.5 && ground_.chance() < 0.5;
                plant(c, r, isLow ? bush_ : anyTree());
            }
        }
    }

    // Where the pieces begin and end their trees are cut: others stand close before that, and hide each other's trunks.
    void hideEdges() {
        for (double row = -belt; row < rows_ - 0.5; row += 0.55) {
            for (double away : {0.9 + 0.3 * ground_.chance(), 1.6 + 0.5 * ground_.chance(), 2 + 3 * ground_.chance()}) {
                plant(columns_ + belt + away, row + 0.5 * ground_.chance(), anyTree());
            }
        }
        for (double along = -belt; along < rows_ - 0.5; along += 0.9) {
            plant(0.8 - belt, along + 0.4 * ground_.chance(), anyTree());
            plant(along + 0.4 * ground_.chance(), 0.8 - belt, anyTree());
        }
    }

    void finish() {
        sort(growing_);
        for (auto& tree : growing_) ground_.put(tree.picture, tree.at, tree.size, tree.isMirrored);
    }

private:
    struct Growing {
        Point at;
        int picture;
        double size;
        bool isMirrored;
    };

    static void sort(std::vector<Growing>& growing) {
        std::ranges::stable_sort(growing, {}, [](auto& g) { return g.at.y; });
    }

    int anyTree() { return trees_[std::size_t(ground_.chance() * double(trees_.size()))]; }

    Growing grow(Point at, int picture) { return {at, picture, 0.9 + 0.25 * ground_.chance(), ground_.chance() < 0.5}; }

    void plant(double column, double row, int picture) {
        constexpr Rectangle seen{-90, -20, Ground::whole.width + 180, Ground::whole.height + 220};
        const Point at = ground_.plane.at(column, row);
        if (seen.contains(at.x, at.y) && !ground_.isWater(column, row, 0.6)) growing_.push_back(grow(at, picture));
    }

    // Its trees reach over its edges just as those of its neighbours reach into it.
    int makePiece() {
        std::vector<Growing> growing;
        for (double x = 0; x < side; x += 0.75) {
            for (double y = 0; y < side; y += 0.75) {
                const double px = x + 0.5 * ground_.chance(), py = y + 0.5 * ground_.chance();
                Growing tree = grow({}, anyTree());
                for (int i = -1; i <= 1; ++i) {
                    for (int j = -1; j <= 1; ++j) {
                        tree.at = project({px + i * side, py + j * side, 0});
                        growing.push_back(tree);
                    }
                }
            }
        }
        sort(growing);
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
    const double columns_, rows_;
    std::vector<int> trees_;
    int bush_;
    std::vector<Growing> growing_;
};

}  // namespace

void plantWoods(Ground& ground) {
    Woods woods(ground);
    woods.layPieces();
    woods.scatterTrees();
    woods.hideEdges();
    woods.finish();
}

}  // namespace fern::packer
