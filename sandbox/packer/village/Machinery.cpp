/*
 * Draws the moving parts of buildings and says where they stand at each moment of a loop. Each
 * maker returns a Mover: one picture drawn around the origin, and a function that turns a share of
 * the loop into matrices for that picture. The motion lives in the matrices alone, so the picture
 * is drawn once. Those functions outlive the call that made them, so they capture by value.
 */
#include "sandbox/packer/village/Machinery.h"

#include <cmath>
#include <stdexcept>

namespace fern::packer {
namespace {

void drawSails(Drawing& drawing, double r) {
    for (int i = 0; i < 4; ++i) {
        const Matrix quarter = Matrix::placed(0, 0, 1, 1, 90.0 * i);
        const auto arm = Path::line({{0, 0}, {0, -r}}).on(quarter);
        const auto cloth = Path::polygon({{2, -r * 0.24}, {r * 0.3, -r * 0.26}, {r * 0.26, -r * 0.97}, {2, -r * 0.98}});
        drawing.shape(cloth.on(quarter), Colour("cloth"), 2.2);
        for (double v : {0.42, 0.6, 0.78}) {
            drawing.stroke(Path::line({{3, -r * v}, {r * 0.27, -r * v}}).on(quarter), Colour("plank"), 1.8);
        }
        // Drawn after the cloth so that the arm covers its inner edge; the 4 wide plank over the
        // 7.5 wide ink leaves a rim of 1.75 on each side.
        drawing.stroke(arm, ink::outline, 7.5);
        drawing.stroke(arm, Colour("plank"), 4);
    }
    drawing.shape(Path::ellipse({0, 0}, r * 0.1, r * 0.1), Paint::round(Colour("wood")), 2.2);
}

void drawSaw(Drawing& drawing, double r) {
    constexpr int teeth = 12;
    Path blade;
    for (int i = 0; i < teeth; ++i) {
        // A root follows its tip by three quarters of a step: tip at 0 degrees, root at 22.5, next
        // tip at 30. That gives each tooth one long and one steep side.
        const double a = turn * i / teeth, b = turn * (i + 0.75) / teeth;
        const Point tip{r * std::cos(a), r * std::sin(a)}, root{r * 0.8 * std::cos(b), r * 0.8 * std::sin(b)};
        i == 0 ? blade.moveTo(tip) : blade.lineTo(tip);
        blade.lineTo(root);
    }
    blade.close();
    drawing.shape(blade, Colour(0xc4ced6), 2.2);
    drawing.stroke(Path::ellipse({0, 0}, r * 0.55, r * 0.55), Colour(0x8a949e), 1.8);
    drawing.shape(Path::ellipse({0, 0}, r * 0.2, r * 0.2), Colour("wood"), 2);
}

void drawWaterWheel(Drawing& drawing, double r) {
    for (int i = 0; i < 8; ++i) {
        const Matrix spoke = Matrix::placed(0, 0, 1, 1, 45.0 * i);
        drawing.shape(Path::rounded({-r * 0.13, -r, r * 0.26, r * 0.2}, 2).on(spoke), Colour("plank"), 2);
        drawing.stroke(Path::line({{0, 0}, {0, -r * 0.9}}).on(spoke), ink::outline, 6.5);
        drawing.stroke(Path::line({{0, 0}, {0, -r * 0.9}}).on(spoke), Colour("log"), 3.4);
    }
    drawing.stroke(Path::ellipse({0, 0}, r * 0.74, r * 0.74), ink::outline, 8.5);
    drawing.stroke(Path::ellipse({0, 0}, r * 0.74, r * 0.74), Colour("plank"), 5);
    drawing.shape(Path::ellipse({0, 0}, r * 0.15, r * 0.15), Paint::round(Colour("wood")), 2.2);
}

}  // namespace

Drawing drawStar(double radius, const Colour& colour) {
    Path path;
    for (int i = 0; i < 8; ++i) {
        // Even steps lie on the full radius and odd ones at 0.3 of it, which makes four points.
        // Angles count from straight up.
        const double r = i % 2 ? radius * 0.3 : radius, angle = turn * i / 8;
        const Point p{r * std::sin(angle), -r * std::cos(angle)};
        i == 0 ? path.moveTo(p) : path.lineTo(p);
    }
    path.close();
    Drawing drawing;
    drawing.fill(Path::ellipse({0, 0}, radius * 0.9, radius * 0.9), Paint::glowing(colour.faded(0.6)));
    drawing.fill(path, colour.mixed(Colour(0xffffff), 0.55));
    return drawing;
}

Mover makeSparkle(const Colour& colour, double size) {
    Mover sparkle;
    sparkle.picture = drawStar(10, colour);
    sparkle.places = [size](double share) {
        constexpr int stars = 6;
        std::vector<Matrix> places;
        for (int i = 0; i < stars; ++i) {
            const double light = std::sin(turn * (share + double(i) / stars));
            // A star shows for the half of the loop in which its sine is positive, so the number
            // of places changes: at share 0.25 stars 0, 1 and 5 are lit, with light 1, 0.5 and
            // 0.5.
            if (light > 0)
                places.push_back(placedAt(52 * size * std::sin(i * 2.4), 44 * size * std::cos(i * 3.9), light));
        }
        return places;
    };
    return sparkle;
}

Mover makeFlag(const Colour& colour) {
    Mover flag;
    flag.picture.shape(Path("M0,-34 Q10,-40 20,-34 Q30,-29 40,-35 L33,-25 L40,-15 Q30,-9 20,-14 Q10,-19 0,-13 Z"),
                       Paint::lit(colour), 2.2);
    flag.places = [](double share) {
        // Two whole waves fit in a loop, so shares 0 and 1 both give the resting flag. At the
        // crest the free end, at x = 40, moves by 3.6, while the edge at x = 0 hardly stirs.
        const double wave = std::sin(share * turn * 2);
        return std::vector<Matrix>{{1 - 0.05 * wave, 0.09 * wave, 0.03 * wave, 1, 0, 0}};
    };
    return flag;
}

Mover makeWheel(const std::string& kind, Side side, double radius) {
    Mover wheel;
    const double r = radius * storey;
    double degrees = 90;  // in one loop; the wheel then looks as before
    if (kind == "sails")
        drawSails(wheel.picture, r);
    else if (kind == "saw")
        drawSaw(wheel.picture, r), degrees = 360;
    else if (kind == "water_wheel")
        drawWaterWheel(wheel.picture, r);
    else
        throw std::runtime_error("no wheel is called " + kind);

    // The face squeezes a length of one storey into half a tile's width and slopes it by half a
    // tile's height, down to the right on the left side and up on the other.
    const double lean = (side == Side::left ? 1 : -1) * tileHeight / 2 / storey;
    const Matrix face{tileWidth / 2 / storey, lean, 0, 1, 0, 0};
    wheel.places = [=](double share) {
        // The wheel is turned first and put on the face after; the other way round, the slanted
        // picture itself would spin.
        return std::vector<Matrix>{Matrix::placed(0, 0, 1, 1, degrees * share).then(face)};
    };
    return wheel;
}

}  // namespace fern::packer
