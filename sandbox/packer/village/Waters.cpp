#include <algorithm>
#include <cmath>

#include "sandbox/packer/village/Ground.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

Drawing drawPond(Ground& ground) {
    Drawing pond;
    const Colour blue("water"), sand("#dcc58e");
    auto shore = [&](double inward) { return shoreOf(ground.water, ground.plane, inward); };
    const Path edge = shore(-0.1);
    pond.shape(edge, sand, 7, Colour("grass").lit(0.8));
    pond.fill(edge, sand);
    pond.shape(shore(0.06), blue.lit(0.92), 4, blue.lit(0.62));
    pond.fill(shore(0.2), blue);
    pond.fill(shore(0.46), blue.lit(1.1));
    pond.clip(shore(0.2));
    for (auto [column, row] : ground.water) {  // ripples
        if (ground.chance() > 0.6) continue;
        const Point p = ground.plane.at(column + 0.2 + 0.6 * ground.chance(), row + 0.2 + 0.6 * ground.chance());
        const double wide = 12 + 16 * ground.chance();
        Path ripple;
        ripple.moveTo({p.x - wide, p.y});
        ripple.bendTo({p.x, p.y - 5}, {p.x + wide, p.y});
        pond.stroke(ripple, Colour(0xffffff, 0.65), 2.4);
    }
    pond.unclip();
    return pond;
}

// Cut into squares, of which empty ones are left out.
void layInSquares(Ground& ground, const Drawing& pond) {
    const Rectangle area = pond.bounds().grown(12);
    constexpr double side = 256;
    for (double y = area.y; y < area.bottom(); y += side) {
        for (double x = area.x; x < area.right(); x += side) {
            const Rectangle square{x, y, std::min(side, area.right() - x), std::min(side, area.bottom() - y)};
            const Picture look = pond.render(0.125, square);
            if (std::none_of(look.texels.begin(), look.texels.end(), Picture::alpha)) continue;
            Drawing part;
            part.draw(pond, {});
            ground.put(ground.add(std::move(part), square), Matrix{});
        }
    }
}

void plantWater(Ground& ground) {
    const auto& water = ground.water;
    auto isInner = [&](int column, int row) {
        return water.contains({column - 1, row}) && water.contains({column + 1, row}) &&
               water.contains({column, row - 1}) && water.contains({column, row + 1});
    };
    Drawing lily;
    for (auto [x, y, r] : {std::tuple(-12.0, 0.0, 11.0), {8.0, 5.0, 9.0}, {4.0, -7.0, 8.0}}) {
        lily.shape(Path::ellipse({x, y}, r, r * 0.5), Colour("leaf").lit(1.05), 1.8, ink::leaf);
        lily.stroke(Path::line({{x, y}, {x + r, y - 1}}), Colour("water"), 2.4);
    }
    drawFlower(lily, {-10, -4}, 7, Colour("blossom").lit(1.1), Colour("gold"), 6);
    const int lilies = ground.add(std::move(lily)), reeds = ground.addWild("reeds", 1);
    for (auto [column, row] : water) {
        const double x = column + 0.3 + 0.4 * ground.chance(), y = row + 0.3 + 0.4 * ground.chance();
        if (ground.chance() < 0.22 && isInner(column, row)) ground.put(lilies, ground.plane.at(x, y));
    }
    for (auto [column, row] : water) {
        if (water.contains({column, row - 1}) || ground.chance() > 0.45) continue;
        ground.put(reeds, ground.plane.at(column + ground.chance(), row + 0.12));
    }
}

}  // namespace

void layWater(Ground& ground) {
    if (ground.water.empty()) return;
    layInSquares(ground, drawPond(ground));
    plantWater(ground);
}

void layLake(Ground& ground) {
    const Colour blue("water");
    constexpr int side = 6;  // tiles of one piece
    auto kit = [](double x, double y) { return project({x, y, 0}); };
    Drawing water;
    water.fill(diamond(side, side), blue.lit(1.02));
    std::mt19937 random(4);
    std::uniform_real_distribution<double> anywhere(0.4, side - 0.4);
    for (int i = 0; i < 16; ++i) {
        const Point p = kit(anywhere(random), anywhere(random));
        Path wave;
        wave.moveTo({p.x - 20, p.y});
        wave.bendTo({p.x - 10, p.y - 7}, {p.x, p.y});
        wave.bendTo({p.x + 10, p.y - 7}, {p.x + 20, p.y});
        water.stroke(wave, i % 3 ? blue.lit(1.2) : blue.lit(0.84), 2.6);
    }
    const int open = ground.addPiece(water, side, side);

    // The shore: sand, then water that grows deeper. Its line swings once a piece.
    Drawing beach;
    auto band = [&](double from, double swing, const Colour& colour, double line) {
        std::vector<Point> points;
        for (int i = -1; i <= 25; ++i) {
            const double x = side * i / 24.0;
            points.push_back(kit(x, from + swing * std::sin(x / side * turn) + 0.05 * std::sin(x / side * turn * 3)));
        }
        Path path = Path::line(points);
        if (line > 0) beach.stroke(path, colour.lit(0.78), line);
        points.push_back(kit(side + 0.3, 3.2));
        points.push_back(kit(-0.3, 3.2));
        beach.fill(Path::polygon(points), colour);
    };
    band(0.55, 0.22, Colour("#e6cf98"), 5);
    band(1.15, 0.22, blue.lit(0.95).mixed(Colour(0xffffff), 0.5), 0);
    band(1.24, 0.22, blue.lit(1.14), 0);
    band(1.8, 0.18, blue.lit(1.02), 0);
    const int shoreLine = ground.addPiece(beach, side, 3);

    for (int column = -12; column < ground.plane.columns + 24; column += side) {
        for (int row = int(ground.plane.rows) + 3; row < ground.plane.rows + 40; row += side)
            ground.layPiece(open, column, row);
    }
    for (int column = -12; column < ground.plane.columns + 24; column += side) {
        ground.layPiece(shoreLine, column, int(ground.plane.rows));
    }
}

}  // namespace fern::packer
