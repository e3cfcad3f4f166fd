/*
 * Draws every cloud from one recipe: overlapping flattened ellipses, filled together in shade and
 * then one by one in light. Wisps use the same outlines, stretched flat and faded. The clip makers
 * first add finished pictures to a clip and keep the numbers they get back, then build animation
 * frames that refer to those numbers. The chance in the banks comes from seeded generators, so the
 * same seed gives the same bank.
 */
#include "sandbox/packer/village/Clouds.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/village/Projection.h"

namespace fern::packer {
namespace {

const Colour light(0xfbfdff), shade(0xd3e0ee), edge(0xb4c8dc), deep(0xc3d4e6);

struct Puff {
    double x, y, radius;
};

// For a cloud of size 1.
std::vector<Puff> puffsOf(CloudShape shape) {
    // The numbers are shares of the cloud's size, with negative y upwards. They are later
    // multiplied by the size and moved to the cloud's place.
    switch (shape) {
    case CloudShape::heap:
        return {{-.62, .02, .38}, {-.14, -.3, .5}, {.45, -.14, .42}, {.02, .08, .5}, {.78, .12, .28}};
    case CloudShape::tower:
        return {{-.55, .06, .34}, {-.3, -.36, .38}, {.1, -.72, .4}, {.42, -.3, .42}, {0, .02, .52}, {.68, .12, .28}};
    case CloudShape::bank:
        return {{-1.2, .1, .22}, {-.82, -.04, .34}, {-.28, -.2, .42}, {.3, -.06, .36}, {.8, -.02, .34}, {1.2, .12, .2}};
    case CloudShape::loaf:
        return {{-.52, -.06, .42}, {.1, -.22, .5}, {.62, .06, .32}};
    default:
        return {{-.3, .06, .26}, {.06, -.08, .36}, {.4, .08, .2}};
    }
}

// Joins all puffs into one path, so that they can be stroked, filled and clipped as a whole.
// Heights are 0.74 of widths: at size 100 the puff {.06, -.08, .36} becomes an ellipse around (6,
// -8) with radii 36 and 26.64.
Path outlineOf(const std::vector<Puff>& puffs, Point at, double size) {
    Path path;
    for (const Puff& puff : puffs)
        path = path + Path::ellipse({at.x + puff.x * size, at.y + puff.y * size}, puff.radius * size,
                                    puff.radius * size * 0.74);
    return path;
}

class Chance {
public:
    explicit Chance(unsigned seed) : random_(seed) {}
    // The share runs from 0 to 0.9999, so the upper end is not reached. An index such as
    // int(chance(0, 3)) depends on that: it is 2 at most.
    double operator()(double from, double to) { return std::lerp(from, to, double(random_() % 10000) / 10000); }

private:
    std::mt19937 random_;
};

// --- Over land that is locked

constexpr double side = 6;

// From the middle of the fourth tile of the fourth row.
Point onLand(double x, double y) { return project({x - 3.5, y - 3.5, 0}); }

// 0 on the rim of a rounded square, and more inside.
double depthAt(double x, double y) {
    // The straight parts end 1.8 from the middle. At (0.5, 3) the result is 0.5, at (0.5, 0.5) the
    // rounding brings it down to about 0.21, and anywhere near the middle it is 1.2, the greatest
    // depth there is. Outside the rim it is negative.
    constexpr double corner = 1.2;
    const double dx = std::abs(x - side / 2), dy = std::abs(y - side / 2), straight = side / 2 - corner;
    const double out = std::hypot(std::max(0.0, dx - straight), std::max(0.0, dy - straight));
    return std::min(side / 2 - std::max(dx, dy), corner - out);
}

// Large clouds within, smaller ones towards the rim, and wisps beyond it.
Drawing drawBank(unsigned seed) {
    // Each call takes the next number of one series. Adding, dropping or moving a call changes
    // everything drawn after it.
    Chance chance(seed);
    Drawing bank;
    for (int i = 0; i < 26; ++i) {
        const double angle = turn * i / 26 + chance(-0.1, 0.1), reach = side / 2 + chance(-0.1, 0.35);
        // The circle is widened by 1.35 and then cut off at reach, which makes it nearly square.
        // At 0 degrees x stops at reach; at 45 degrees both x and y are about 0.95 of it, close to
        // a corner.
        const double x = std::clamp(1.35 * reach * std::cos(angle), -reach, reach);
        const double y = std::clamp(1.35 * reach * std::sin(angle), -reach, reach);
        drawWisp(bank, onLand(side / 2 + x, side / 2 + y), chance(40, 76), 0.8);
    }
    // A solid floor beneath the clouds, so that gaps between them show shade and not the land.
    bank.fill(Path::smooth({onLand(0.7, 0.7), onLand(3, 0.3), onLand(5.2, 0.7), onLand(5.5, 3), onLand(5, 5),
                            onLand(3, 5.5), onLand(0.7, 5.2), onLand(0.3, 3)}),
              shade);

    CloudShape last = CloudShape::tuft;
    constexpr CloudShape within[] = {CloudShape::heap, CloudShape::tower, CloudShape::bank};
    // Goes through the 6 by 6 tiles in diagonals of equal column plus row, from back to front, so
    // that nearer clouds cover those behind. In row 7, x runs from 2 to 5, which gives the tiles
    // (2, 5) to (5, 2).
    for (int row = 0; row <= 10; ++row)
        for (int x = std::max(0, row - 5); x <= std::min(5, row); ++x) {
            const double column = x + 0.5 + chance(-0.3, 0.3), line = row - x + 0.5 + chance(-0.3, 0.3);
            const double depth = depthAt(column, line);
            // The shift by chance can carry a cloud onto the rim or past it, where its puffs would
            // spoil the rounded edge.
            if (depth < 0.12) continue;
            // Shallow places get a tuft, those up to 1 a loaf. From 1 on, the loaf only starts the
            // loop below, which draws again until the shape is a large one and differs from the
            // last. At most one of the three is barred, so a choice remains.
            CloudShape shape = depth < 0.5 ? CloudShape::tuft : CloudShape::loaf;
            while (depth >= 1 && (shape == CloudShape::loaf || shape == last)) shape = within[int(chance(0, 3))];
            last = shape;
            const double size = depth < 0.5 ? 86 : depth < 1 ? 98 : chance(108, 134);
            drawCloud(bank, onLand(column, line), size, shape, chance(0, 1) < 0.5);
        }
    return bank;
}

// Two banks, each also mirrored, so that neighbours differ. A few clouds drift over them.
Clip makeFog() {
    Clip clip = named("expansion_fog");
    Drawing loaf, tuft;
    drawCloud(loaf, {0, 0}, 84, CloudShape::heap);
    drawCloud(tuft, {0, 0}, 84, CloudShape::tuft);
    // The list is evaluated from left to right: index 0 is the heap and 1 the tuft.
    const int drifting[] = {clip.add(std::move(loaf)), clip.add(std::move(tuft))};
    for (int variant = 0; variant < 4; ++variant) {
        // Variants 0 and 2 add new banks, with seeds 3 and 5; variants 1 and 3 show the same
        // picture mirrored. The bank is found as the last picture of the clip, so nothing else may
        // be added in this loop.
        if (variant % 2 == 0) clip.add(drawBank(3 + unsigned(variant)));
        const int bank = int(clip.pictures.size()) - 1;
        const double mirror = variant % 2 ? -1 : 1;
        clip.animations[std::to_string(variant + 1)] = animated(240, [=](double share, Frame& sprites) {
            sprites.push_back({bank, {mirror, 0, 0, 1, 0, 0}});
            for (const Point place : {onLand(1.9, 3.6), onLand(4.2, 2.1), onLand(4.4, 4.4)}) {
                // The place shifts the phase, so that the three clouds do not sway in step. Their
                // places are mirrored along with the bank, but the drift is not.
                const double drift = 16 * std::sin(turn * share + place.x);
                sprites.push_back({drifting[int(place.y) & 1], {mirror, 0, 0, 1, mirror * place.x + drift, place.y}});
            }
        });
    }
    return clip;
}

// --- At the ends of the world

struct Floating {
    CloudShape shape;
    Point at;
    double size;
};

// In ones and twos, with their shadows on the ground far below. The first three float over woods, the others over
// water.
Clip makeFarClouds() {
    using enum CloudShape;
    const std::vector<Floating> groups[] = {
        {{tower, {40, -30}, 170}, {tuft, {-150, 30}, 78}},
        {{bank, {-70, -70}, 120}, {heap, {120, 40}, 104}},
        {{heap, {-20, 0}, 136}, {tuft, {158, 36}, 66}},
    };
    Clip clip = named("expansion_fog_water");
    constexpr double drawn = 120;
    std::vector<int> pictures;
    // The frames use the shape's enum value as an index into these pictures, so this order must
    // stay that of CloudShape.
    for (const CloudShape shape : {heap, tower, bank, loaf, tuft}) {
        Drawing cloud;
        drawCloud(cloud, {0, 0}, drawn, shape);
        pictures.push_back(clip.add(std::move(cloud)));
    }
    std::vector<int> shadows;
    for (const Colour& colour : {Colour(0x1d3a1a), Colour(0x1f5f8f)}) {
        Drawing shadow;
        shadow.shadow(Path::ellipse({0, 0}, 50, 17), 12, 0.34, colour);
        shadows.push_back(clip.add(std::move(shadow)));
    }
    for (int variant = 0; variant < 6; ++variant) {
        // Variants 0 to 2 take the first shadow, 3 to 5 the second, and both halves go through the
        // same three groups. Variant 4 is the second group over the second colour.
        const int shadow = shadows[std::size_t(variant / 3)];
        clip.animations[std::to_string(variant + 1)] =
            animated(240, [=, group = groups[variant % 3]](double share, Frame& sprites) {
                const double drift = 18 * std::sin(turn * share);
                // All shadows come before all clouds, or the shadow of one could fall across its
                // neighbour. Both use the same drift, so they move together.
                for (const Floating& one : group)
                    sprites.push_back({shadow, placedAt(one.at.x + 50 + drift, one.at.y + 95, one.size / 62)});
                for (const Floating& one : group)
                    sprites.push_back(
                        {pictures[std::size_t(one.shape)], placedAt(one.at.x + drift, one.at.y, one.size / drawn)});
            });
    }
    return clip;
}

}  // namespace

// First all in shade; then the same puffs, a little smaller and towards the light.
void drawCloud(Drawing& drawing, Point at, double size, CloudShape shape, bool mirrored) {
    std::vector<Puff> puffs = puffsOf(shape);
    // Only the puffs are mirrored here. The light below is still shifted to the left, so a
    // mirrored cloud is lit from the same side.
    if (mirrored)
        for (Puff& puff : puffs) puff.x *= -1;
    const Path outline = outlineOf(puffs, at, size);
    // The stroke comes first: the fill then covers its inner half and the lines where puffs cross,
    // and only an outer rim remains.
    drawing.stroke(outline, edge, 5);
    drawing.fill(outline, Paint(Paint::down, shade.mixed(light, 0.35), deep));
    // The lit puffs are moved up and to the left and would stick out of the outline without this
    // clip.
    drawing.clip(outline);
    for (const Puff& puff : puffs)
        drawing.fill(Path::ellipse({at.x + (puff.x - 0.045) * size, at.y + (puff.y - 0.075) * size},
                                   puff.radius * size * 0.97, puff.radius * size * 0.7),
                     Paint(Paint::down, light, shade.mixed(light, 0.62)));
    drawing.unclip();
}

void drawWisp(Drawing& drawing, Point at, double size, double alpha) {
    Drawing wisp;
    wisp.fill(outlineOf(puffsOf(CloudShape::bank), {0, 0}, 100),
              Paint(Paint::down, light.faded(alpha), light.faded(0)));
    // Drawn at size 100 and then scaled, with the height pressed to 0.42 of that. A size of 50
    // gives the factors 0.5 and 0.21.
    drawing.draw(wisp, {size / 100, 0, 0, size / 100 * 0.42, at.x, at.y});
}

Clip makeFogMask() {
    Clip clip = named("fog_mask");
    Drawing veil, wisps, glow;
    glow.fill(Path::ellipse({0, 0}, 50, 50), Paint::glowing(light.faded(0.8)));
    // Stretches the round glow of radius 50 to a flat one, 165 by 55 from its middle, and moves it
    // down by 14.
    veil.draw(glow, {3.3, 0, 0, 1.1, 0, 14});
    drawWisp(wisps, {-14, -4}, 82, 0.85);
    drawWisp(wisps, {52, 10}, 58, 0.75);
    const int feet = clip.add(std::move(veil)), more = clip.add(std::move(wisps));
    clip.animations["1"] = {{{{feet, {}}}}, {}, {}};
    clip.animations["2"] = {{{{feet, {}}, {more, {}}}}, {}, {}};
    return clip;
}

std::vector<Clip> makeClouds() {
    std::vector<Clip> clips;
    clips.push_back(makeFog());
    clips.push_back(makeFarClouds());
    return clips;
}

}  // namespace fern::packer
