/*
 * Paints the streams, the bay and the lake, and places them on the ground piece by piece. layWater
 * makes one drawing of the streams and the bay, cuts it into squares and then adds ripples and
 * plants. layLake repeats a piece of shore along the lower end of the map and fills what lies
 * beyond with stretched spots of colour and scattered waves. Things that recur are added once, and
 * the number this returns is then used for each place.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/packer/village/Ground.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

// All water of the valley, band by band from the shore inwards, so that the stream runs into the bay without a seam.
Drawing drawWater(Ground& ground) {
    const Colour blue("water"), sand("#e6cf98");
    const std::vector<Shore> shores = shoresOf(ground.water);
    // Bay and streams take separate distances, so that the wide bay can have wider bands.
    const auto at = [&](double inward, double inwardInBay) {
        Path all = pathOf(ground.bay, ground.plane, inwardInBay);
        for (const Shore& shore : shores) all = all + pathOf(shore, ground.plane, inward);
        return all;
    };
    Drawing water;
    const auto band = [&](const Path& path, const Colour& colour, const Colour& line = {}, double width = 0) {
        // The fill hides the inner half of the line, so `width` remains outside. With all shores
        // in one path, it also hides the lines where a stream overlaps the bay.
        if (width > 0) water.stroke(path, line, 2 * width);
        water.fill(path, colour);
    };
    // The widest band comes first, as each later one covers its middle. Negative distances lie on
    // land: the sand reaches 0.12 tiles beyond a stream and 0.5 beyond the bay.
    band(at(-0.12, -0.5), sand, Colour("grass").lit(0.78), 3);
    band(at(0, -0.14), sand.lit(0.9));
    band(at(0.05, 0), blue.lit(0.92), blue.lit(0.6), 2.5);
    band(at(0.2, 0.3), blue);
    band(at(0.46, 0.9), blue.lit(1.1));

    return water;
}

// Cut into squares. Empty ones are left out, and open water is stored once.
void layInSquares(Ground& ground, const Drawing& water) {
    constexpr double side = 80;  // a whole number of texels, so that equal squares have equal pictures
    const Rectangle area = water.bounds().grown(12);
    // Squares start at multiples of 80, below zero too: an edge at -130 gives -160.
    const auto first = [&](double edge) { return std::floor(edge / side) * side; };
    for (double y = first(area.y); y < area.bottom(); y += side) {
        for (double x = first(area.x); x < area.right(); x += side) {
            const Rectangle square{x, y, side, side};
            if (!square.intersects(Ground::whole)) continue;
            // This picture only tells whether the square holds anything; what gets added is the
            // drawing.
            const Picture look = water.render(0.125, square);
            if (std::none_of(look.texels.begin(), look.texels.end(), Picture::alpha)) continue;
            Drawing part;
            part.draw(water, {});
            ground.put(ground.add(std::move(part), square), Matrix{});
        }
    }
}

void layRipples(Ground& ground) {
    Drawing line;
    Path bow;
    bow.moveTo({-20, 0});
    bow.bendTo({0, -5}, {20, 0});
    line.stroke(bow, Colour(0xffffff, 0.65), 2.4);
    const int ripple = ground.add(std::move(line));
    const auto lay = [&](double column, double row) {
        ground.put(ripple, ground.plane.at(column, row), 0.6 + 0.8 * ground.chance());
    };
    for (auto [column, row] : ground.water)
        if (ground.chance() < 0.6) lay(column + 0.25 + 0.5 * ground.chance(), row + 0.25 + 0.5 * ground.chance());
    // These are 90 tries, not 90 ripples: places outside the bay or within 0.8 tiles of its shore
    // are dropped.
    for (int i = 0; i < 90; ++i) {
        const Point place{ground.plane.columns + 16 * ground.chance(), 16 * ground.chance() - 2};
        if (isInside(ground.bay, place) && distanceTo(ground.bay, place) > 0.8) lay(place.x, place.y);
    }
}

void plantWater(Ground& ground) {
    const auto& water = ground.water;
    // Lilies need water on all four sides, which keeps their leaves off the banks.
    auto isInner = [&](int column, int row) {
        return water.contains({column - 1, row}) && water.contains({column + 1, row}) &&
               water.contains({column, row - 1}) && water.contains({column, row + 1});
    };
    Drawing lily;
    for (auto [x, y, r] : {std::tuple(-12.0, 0.0, 11.0), {8.0, 5.0, 9.0}, {4.0, -7.0, 8.0}}) {
        lily.shape(Path::ellipse({x, y}, r, r * 0.5), Colour("leaf").lit(1.05), 1.8, ink::leaf);
        // A line in the water's colour, from the middle to the rim, looks like the slit in a leaf.
        lily.stroke(Path::line({{x, y}, {x + r, y - 1}}), Colour("water"), 2.4);
    }
    drawFlower(lily, {-10, -4}, 7, Colour("blossom").lit(1.1), Colour("gold"), 6);
    const int lilies = ground.add(std::move(lily)), reeds = ground.addWild("reeds", 1);
    for (auto [column, row] : water) {
        const double x = column + 0.3 + 0.4 * ground.chance(), y = row + 0.3 + 0.4 * ground.chance();
        if (ground.chance() < 0.22 && isInner(column, row)) ground.put(lilies, ground.plane.at(x, y));
    }
    for (auto [column, row] : water) {
        // Reeds grow only where the tile above is land, and stand 0.12 tiles in from that bank.
        if (water.contains({column, row - 1}) || ground.chance() > 0.45) continue;
        ground.put(reeds, ground.plane.at(column + ground.chance(), row + 0.12));
    }
}

// Open water needs no more than a spot of its colour.
void layOpenWater(Ground& ground, int side) {
    constexpr double spot = 16;
    Drawing water;
    // The colour goes 20 beyond the stored square on every side, so the rounded corners stay out
    // of it.
    water.fill(Path::rounded({-20, -20, spot + 40, spot + 40}, 0.1), Colour("water").lit(1.02));
    const int open = ground.add(std::move(water), {0, 0, spot, spot});
    for (int column = -12; column < ground.plane.columns + 24; column += side)
        for (int row = int(ground.plane.rows) + 3; row < ground.plane.rows + 40; row += side) {
            Matrix place = ground.plane.steps({double(column), double(row)}, {double(side), 0}, {0, double(side)});
            // steps() maps one unit to `side` tiles. Divided by 16, it maps the whole spot to
            // them: with a side of 6, the spot's far edge lands 6 columns on.
            place.a /= spot, place.b /= spot, place.c /= spot, place.d /= spot;
            if (place.apply(Rectangle{0, 0, spot, spot}).intersects(Ground::whole)) ground.put(open, place);
        }
}

void layWaves(Ground& ground) {
    std::vector<int> waves;
    for (const double light : {1.2, 1.2, 0.84}) {
        Drawing wave;
        Path line;
        line.moveTo({-20, 0});
        line.bendTo({-10, -7}, {0, 0});
        line.bendTo({10, -7}, {20, 0});
        wave.stroke(line, Colour("water").lit(light), 2.6);
        waves.push_back(ground.add(std::move(wave)));
    }
    for (int i = 0; i < 900; ++i) {
        const Point at = ground.plane.at(-12 + (ground.plane.columns + 24) * ground.chance(),
                                         ground.plane.rows + 2.4 + 24 * ground.chance());
        // Tries outside the picture are dropped, but still move the index on. Of three tries in a
        // row, two take a light wave and one the dark.
        if (Ground::whole.contains(at.x, at.y)) ground.put(waves[std::size_t(i) % waves.size()], at);
    }
}

}  // namespace

// Without any tiles of water, the bay is left out as well.
void layWater(Ground& ground) {
    if (ground.water.empty()) return;
    layInSquares(ground, drawWater(ground));
    layRipples(ground);
    plantWater(ground);
}

void layLake(Ground& ground) {
    const Colour blue("water");
    constexpr int side = 6;  // tiles of one piece
    auto kit = [](double x, double y) { return project({x, y, 0}); };

    // The shore: sand, then water that grows deeper. Its line swings once a piece.
    Drawing beach;
    auto band = [&](double from, double swing, const Colour& colour, double line) {
        std::vector<Point> points;
        // Goes a step beyond both ends, from -0.25 to 6.25, so that no end of the line shows
        // within the piece.
        for (int i = -1; i <= 25; ++i) {
            const double x = side * i / 24.0;
            // Both waves fit a whole number of times into a piece, so the line leaves at the
            // height where the next piece begins.
            points.push_back(kit(x, from + swing * std::sin(x / side * turn) + 0.05 * std::sin(x / side * turn * 3)));
        }
        Path path = Path::line(points);
        // Comes before the fill, which hides the line's lower half.
        if (line > 0) beach.stroke(path, colour.lit(0.78), line);
        points.push_back(kit(side + 0.3, 3.2));
        points.push_back(kit(-0.3, 3.2));
        beach.fill(Path::polygon(points), colour);
    };
    band(0.55, 0.22, Colour("#e6cf98"), 5);
    // The next band starts just 0.09 tiles lower with the same swing, so an even, pale rim of this
    // one stays in view.
    band(1.15, 0.22, blue.lit(0.95).mixed(Colour(0xffffff), 0.5), 0);
    band(1.24, 0.22, blue.lit(1.14), 0);
    band(1.8, 0.18, blue.lit(1.02), 0);
    const int shoreLine = ground.addPiece(beach, side, 3);

    // Open water goes first, then the shore, and the waves last, since they begin at 2.4 rows and
    // so reach into the shore's pieces.
    layOpenWater(ground, side);
    for (int column = -12; column < ground.plane.columns + 24; column += side)
        ground.layPiece(shoreLine, column, int(ground.plane.rows));
    layWaves(ground);
}

}  // namespace fern::packer
