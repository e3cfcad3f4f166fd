#pragma once

#include <random>
#include <set>
#include <string>
#include <utility>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/village/Shore.h"

namespace fern::packer {

// The valley that the village lies in, put together from a few pictures that repeat. What comes later lies on top.
class Ground {
public:
    static constexpr Rectangle whole{0, 0, 5632, 3328};

    Ground(const Value& valley, const SvgSource& wild);

    const MapPlane plane;
    const std::set<std::pair<int, int>> water;  // tiles: column, row
    bool isWater(double column, double row, double around = 0) const;
    const Shore bay;  // the sea beyond the right edge
    // How far a wood may have grown: tiles from the nearest meadow, clearing or beach, and not above 0 on one.
    double wildness(Point place) const;

    double chance() { return std::uniform_real_distribution<double>(0, 1)(random_); }

    // --- Pictures
    int add(Drawing picture) { return clip_.add(std::move(picture)); }
    int add(Drawing picture, const Rectangle& window) { return clip_.add(std::move(picture), window); }
    int addWild(const std::string& name, double scale);  // a drawing of plants/wild.svg
    // Pieces that lie side by side are stored as seen from above: their edges then are those of their picture, and show
    // no seam at any zoom.
    int addPiece(const Drawing& drawing, double columns, double rows);
    const Drawing& picture(int number) const { return clip_.pictures[std::size_t(number)]; }

    // --- Where they lie
    void put(int picture, const Matrix& place) { frame_.push_back({picture, place}); }
    void put(int picture, Point at, double scale = 1, bool mirrored = false);
    void layPiece(int picture, double column, double row);

    Clip finish();

private:
    struct Clearing {
        Point middle, reach;
    };

    const SvgSource& wild_;
    std::vector<Clearing> clearings_;
    std::mt19937 random_{2024};
    Clip clip_;
    Frame frame_;
};

// A piece of so many tiles in the kit's perspective, a little larger than it is.
Path diamond(double columns, double rows);

void layWater(Ground& ground);    // the pond, and the stream from there to the bay
void layLake(Ground& ground);     // beyond the lower left edge, where ships come from
void plantWoods(Ground& ground);  // around the map

}  // namespace fern::packer
