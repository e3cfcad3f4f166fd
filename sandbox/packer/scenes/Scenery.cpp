/*
 * Paints the landscape and its parts into a Drawing, which scenes then cover with figures of their
 * own. Everything is laid down from back to front: drawLand() puts sky, clouds, hills, a far wood
 * and flowers over each other, and the put functions set single things on top. These take the
 * point where a thing's own origin shall stand and a scale. Buildings, figures and props are read
 * from the art folder with each call, and nothing is kept between calls.
 */
#include "sandbox/packer/scenes/Scenery.h"

#include <cmath>
#include <numbers>
#include <random>
#include <tuple>

#include "platform/io/Formats.h"
#include "sandbox/packer/effects/Effects.h"
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/village/Building.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {

void Scenery::drawSky(Drawing& drawing, double width, double height) const {
    drawing.fill(Path::polygon({{-4, -4}, {width + 4, -4}, {width + 4, height + 4}, {-4, height + 4}}),
                 Paint(Paint::down, Colour(0x7cc7ee), Colour(0xeaf6d8)));
    const double sun = height * 0.9;
    drawing.fill(Path::ellipse({width * 0.2, height * 0.12}, sun, sun), Paint::glowing(Colour(0xfffbe0, 0.75)));
}

void Scenery::drawCloud(Drawing& drawing, Point at, double size) const {
    // The four ellipses are filled as one path, so the slightly clear paint does not show where
    // they overlap.
    const auto all = Path::ellipse({at.x - 42 * size, at.y}, 34 * size, 22 * size) +
                     Path::ellipse({at.x + 46 * size, at.y + 3 * size}, 38 * size, 20 * size) +
                     Path::ellipse({at.x - 8 * size, at.y - 16 * size}, 36 * size, 30 * size) +
                     Path::ellipse({at.x + 24 * size, at.y - 10 * size}, 30 * size, 24 * size);
    drawing.fill(all.moved(0, 5 * size), Colour(0xbfe0ee, 0.9));
    drawing.fill(all, Colour(0xffffff, 0.96));
}

// The points of `top` must run from left to right, and there must be at least one, as its ends
// give the lower corners.
void Scenery::drawHill(Drawing& drawing, const std::vector<Point>& top, double low, const Colour& colour) const {
    Path hill = Path::smooth(top, false);
    hill.lineTo({top.back().x, low});
    hill.lineTo({top.front().x, low});
    hill.close();
    drawing.fill(hill, Paint(Paint::down, colour.lit(1.14), colour.lit(0.88)));
    // The ridge is stroked on its own, which leaves the sides and the bottom without a line.
    drawing.stroke(Path::smooth(top, false), colour.lit(0.66), 3);
}

void Scenery::drawLand(Drawing& drawing, double width, double height, double horizon) const {
    // The sky ends 60 below the horizon, which is enough because the first hill's points lie at
    // most 4 below it.
    drawSky(drawing, width, horizon + 60);
    drawCloud(drawing, {width * 0.16, horizon * 0.34}, 1.2);
    drawCloud(drawing, {width * 0.86, horizon * 0.26}, 1.4);
    drawCloud(drawing, {width * 0.7, horizon * 0.62}, 0.7);
    auto row = [&](double y, double swing, double phase) {
        std::vector<Point> points;
        // One step beyond the picture on either side, so that the ends of the ridge stay out of
        // sight.
        for (int i = -1; i <= 9; ++i) points.push_back({width * i / 8, y + swing * std::sin(i * 1.35 + phase)});
        return points;
    };
    drawHill(drawing, row(horizon - 30, 34, 0.4), height + 4, Colour(0x8fc3b0));
    drawHill(drawing, row(horizon + 8, 26, 2.1), height + 4, Colour(0x86bd7a));
    for (int i = 0; i < 34; ++i) {  // a far wood
        const double x = width * (i + 0.3 * std::sin(i * 5.0)) / 33;
        // Follows the wave of the hill before it, with the same 1.35 and phase 2.1, so the trees
        // stand 20 to 32 below its ridge. Changing one without the other would lift trees into the
        // sky or sink them.
        const double y = horizon + 34 + 20 * std::sin(x / width * 8 * 1.35 + 2.1);
        putTree(drawing, i % 3 ? "conifer" : "round", Colour(i % 2 ? 0x5f9f6a : 0x6fae66), {x, y}, 0.42);
    }
    drawHill(drawing, row(horizon + 52, 18, 4.0), height + 4, Colour("grass"));
    // The grass ridge lies at most 70 below the horizon, so plants from 90 on all stand on the
    // meadow.
    scatterFlowers(drawing, width, height, horizon + 90);
}

void Scenery::scatterFlowers(Drawing& drawing, double width, double height, double top) const {
    // The fixed seed gives the same meadow each time. Both random numbers are drawn before a
    // flower may be left out, so leaving one out does not move the plants after it.
    std::mt19937 random(9);
    std::uniform_real_distribution<double> chance(0, 1);
    const Colour petals[] = {Colour(0xfff4f0), Colour(0xffd84a), Colour(0xf48fb1), Colour(0xb795e6)};
    for (int i = 0; i < 150; ++i) {
        const double near = chance(random), x = width * chance(random), y = top + (height - top) * near;
        const double size = 0.5 + 1.3 * near;  // what is near is larger
        if (i % 4 == 0) {
            // The lower edge would cut them, and letters may stand there.
            if (y < height - 40) drawFlower(drawing, {x, y}, 5 * size, petals[i / 4 % 4], Colour(0xe9a52b));
            continue;
        }
        for (double side : {-4.0, 0.0, 4.0}) {
            Path blade;
            blade.moveTo({x + (side - 2) * size, y});
            // The outer blades spread, as their tips lie 1.7 times as far out as their roots; the
            // middle one is 14 high instead of 10.
            blade.bendTo({x + side * size, y - 7 * size}, {x + side * 1.7 * size, y - (10 + (side == 0) * 4) * size});
            blade.bendTo({x + (side + 2.4) * size, y - 5 * size}, {x + (side + 2) * size, y});
            blade.close();
            drawing.fill(blade, Colour(0x82b23f));
        }
    }
}

void Scenery::putBuilding(Drawing& drawing, const std::string& name, Point at, double size, bool isAtWork) const {
    const Clip clip =
        makeBuilding(name, {"work"}, readJson(readText(art_ / "buildings" / (name + ".json"))), *readProps(art_));
    const Animation& work = clip.animations.at("work");
    const Matrix place = placedAt(at.x, at.y, size);
    // A third of the way into the work animation; there must be at least one frame.
    drawFrame(drawing, clip, work.frames[work.frames.size() / 3], place);
    const std::pair<std::string_view, Clip (*)()> effects[] = {{"fx_smoke", makeSmoke}, {"fx_fire", makeFire}};
    for (const ClipPoint& point : work.points)
        for (const auto& [effectName, make] : effects) {
            // A building that is not at work is drawn without smoke and fire.
            if (!isAtWork || point.name != effectName) continue;
            const Clip effect = make();
            drawFrame(drawing, effect, effect.animations.at("1").frames.front(),
                      placedAt(point.at.x, point.at.y, point.scaleX).then(place));
        }
}

Clip Scenery::figure(const std::string& name) const { return readFigure(art_ / "figures", name); }

void Scenery::putFigure(Drawing& drawing, const std::string& name, const std::string& animation, int frame, Point at,
                        double size, bool mirrored) const {
    const Clip clip = figure(name);
    // The frame number is not checked, so it must lie within the animation.
    drawFrame(drawing, clip, clip.animations.at(animation).frames[std::size_t(frame)],
              {mirrored ? -size : size, 0, 0, size, at.x, at.y});
}

void Scenery::putTree(Drawing& drawing, const std::string& shape, const Colour& leaves, Point at, double size) const {
    drawing.draw(wholeTree({.shape = shape, .leaves = leaves}), {size, 0, 0, size, at.x, at.y});
}

void Scenery::putProp(Drawing& drawing, const std::string& sheet, const std::string& name, Point at,
                      double size) const {
    Drawing drawn;
    // Parses the whole sheet for one part and throws when it has no group of that name. The point
    // that the group's translate names lands on `at`.
    SvgSource(readText(art_ / (sheet + ".svg"))).draw(drawn, name);
    drawing.draw(drawn, {size, 0, 0, size, at.x, at.y});
}

// Walks up from the foot joint by joint and then hangs a pair of leaflets on each one but the
// first. Angles are in degrees with -90 straight up, so a positive lean bends to the right.
void drawFrond(Drawing& drawing, Point foot, double length, double lean, double leaflet) {
    struct Joint {
        Point at;
        double angle;
        double share;
    };
    constexpr int joints = 19;
    constexpr double degree = std::numbers::pi / 180;
    std::vector<Joint> stem;
    double angle = -90 + lean * 0.2;
    for (int i = 0; i < joints; ++i) {
        const double share = double(i) / (joints - 1);
        stem.push_back({foot, angle, share});
        // The bend grows with the square of the share, so the frond curls towards its tip: with a
        // lean of 13 it starts at about -87 degrees and ends near -73.
        angle += lean * (0.02 + 0.13 * share * share);
        foot.x += std::cos(angle * degree) * length / joints;
        foot.y += std::sin(angle * degree) * length / joints;
    }
    for (std::size_t i = 1; i < stem.size(); ++i) {
        auto& joint = stem[i];
        const double reach =
            leaflet * std::pow(std::sin(std::numbers::pi * std::min(1.0, (1 - joint.share) * 0.9 + 0.1)), 0.7) + 3;
        for (int side : {-1, 1}) {
            const double way = (joint.angle + side * 62) * degree;
            drawLeaf(drawing, joint.at, {joint.at.x + reach * std::cos(way), joint.at.y + reach * std::sin(way)},
                     reach * 0.24, Colour(side < 0 ? 0x8fcf4a : 0x5f9e34), 1.4);
        }
    }
    std::vector<Point> line;
    for (auto& joint : stem) line.push_back(joint.at);
    // Stroked last, so that the stem covers the roots of the leaflets.
    drawing.stroke(Path::smooth(line, false), Colour(0x3f6f1c), 3.4);
}

Drawing drawLogo() {
    Drawing logo;
    for (auto [x, y, length, lean] :
         {std::tuple(136.0, -6.0, 118.0, 12.0), {160.0, -4.0, 100.0, 17.0}, {116.0, -6.0, 92.0, -9.0}}) {
        drawFrond(logo, {x, y}, length, lean, 24);
    }
    const Path words =
        lettering("Fern", "Lobster Two", 132).moved(-62, -12) + lettering("Hollow", "Lobster Two", 132).moved(14, 94);
    // The strokes go from wide to narrow and each covers the middle of the one before. Half of a
    // stroke lies outside the letters, which leaves rims ending 12, 6.5 and 2.5 from their edge.
    // The fill comes last and hides the inner halves.
    logo.stroke(words.moved(0, 5), Colour(0x2f5216), 26);
    logo.stroke(words, Colour(0x4f7d26), 24);
    logo.stroke(words, Colour(0x7fb540), 13);
    logo.stroke(words, Colour(0x4f5a1c), 5);
    logo.fill(words, Paint(Paint::down, Colour(0xfffbe0), Colour(0xf9c23c)));
    return logo;
}

}  // namespace fern::packer
