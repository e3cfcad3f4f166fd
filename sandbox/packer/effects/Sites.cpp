/*
 * Draws a building site as clips: a floor tile, and scaffolding for sides of 1 to 3.
 * makeScaffolding paints a stage into a single picture from back to front: far poles, walls, deck,
 * near poles. The stage's animation then stretches that finished picture, which makes it spring
 * up.
 */
#include <algorithm>

#include "sandbox/packer/effects/Effects.h"
#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

// Draws two sides of the scaffolding, those behind the house or, with isNear, those in front of
// it. The two halves meet at the corners (-half, half) and (half, -half).
void drawPoles(Drawing& drawing, double side, int stage, bool isNear) {
    const Colour wood("plank");
    const double half = side / 2 - 0.06, high = stage == 1 ? 0.5 : stage == 2 ? 0.95 : 1.45;
    auto beam = [&](const Point3& from, const Point3& to, double width) {
        const auto path = Path::line({project(from), project(to)});
        // The wider stroke below leaves an outline of 1.8 on both sides of the wood.
        drawing.stroke(path, ink::outline, width + 3.6);
        drawing.stroke(path, wood, width);
    };
    const std::vector<Point3> corners =
        isNear ? std::vector<Point3>{{-half, half, 0}, {half, half, 0}, {half, -half, 0}}
               : std::vector<Point3>{{-half, half, 0}, {-half, -half, 0}, {half, -half, 0}};
    // Rails lie at 0.42, 0.87 and 1.32 as long as that is below high: one in stage 1, two in stage
    // 2, three in stage 3.
    for (double z = 0.42; z < high; z += 0.45) {
        for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
            beam(corners[i] + Point3{0, 0, z}, corners[i + 1] + Point3{0, 0, z}, 4.4);
        }
    }
    for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
        if (stage > 1) beam(corners[i], corners[i + 1] + Point3{0, 0, 0.42}, 3.4);
        beam((corners[i] + corners[i + 1]) * 0.5, (corners[i] + corners[i + 1]) * 0.5 + Point3{0, 0, high}, 5);
    }
    // The corner posts come last, to cover the ends of rails and braces.
    for (auto& corner : corners) beam(corner, corner + Point3{0, 0, high + 0.08}, 6);
}

// Four stages: beams, a frame, rising walls, and at last only poles around the finished house.
Clip makeScaffolding(int side) {
    Clip clip = named("scaffolding" + std::to_string(side));
    const double half = side / 2.0 - 0.2;
    for (int stage = 1; stage <= 4; ++stage) {
        Drawing drawing;
        if (stage < 4) {
            drawPoles(drawing, side, stage, false);
            House walls;
            // The walls grow from 0.42 to 0.72 and 1.02, and stand 0.14 inside the poles.
            walls.block = {-half, -half, half, half, 0, 0.12 + 0.3 * stage};
            walls.walls = "brick";
            walls.wallColour = Colour("brick").lit(1.2);
            walls.roof = "none";
            drawHouse(drawing, walls);
            const double deck = walls.block.top() + 0.05;
            drawBox(drawing, {-half, -half, half, half, walls.block.top(), 0.05}, Colour(0xcfa06a));
            for (double y = -half + 0.2; y < half; y += 0.2) {
                drawing.stroke(Path::line({project({-half, y, deck}), project({half, y, deck})}), Colour(0x9a6f42),
                               1.6);
            }
        }
        // Stage 4 takes the poles of stage 3, the highest there are.
        drawPoles(drawing, side, std::min(stage, 3), true);
        const int picture = clip.add(std::move(drawing));
        auto& animation = clip.animations[std::to_string(stage)];
        animation = animated(10, [=](double share, Frame& sprites) {  // it springs up
            // The stretch overshoots, dips and settles: about 1.11 at frame 2, 0.97 at frame 7 and
            // 1 at frame 9. The origin stays where it is, so the scaffolding grows from the
            // ground.
            const double high = 1 + 0.16 * std::sin(share * turn * 0.9) * (0.9 - share) / 0.9;
            sprites.push_back({picture, {1, 0, 0, share >= 0.9 ? 1 : high, 0, 0}});
        });
        // The assignment above replaced the whole animation, so its points can be set only after
        // it.
        animation.points = {{"fx_cloud_scaffolding", {0, 0}, double(side), double(side)}};
    }
    return clip;
}

Clip makeSiteFloor() {
    Clip clip = named("scaffolding_floor");
    Drawing tile;
    tile.shape(flat({{-0.5, -0.5, 0}, {0.5, -0.5, 0}, {0.5, 0.5, 0}, {-0.5, 0.5, 0}}), Colour("path").lit(0.94), 2,
               Colour("path").lit(0.8));
    drawStone(tile, {-22, 4}, 12, 8, Colour("stone"), 2);
    drawStone(tile, {26, -4}, 9, 6, Colour("stone").lit(1.1), 3);
    clip.addStill("1", std::move(tile));
    return clip;
}

}  // namespace

std::vector<Clip> makeSites() {
    std::vector<Clip> clips;
    clips.push_back(makeSiteFloor());
    for (int side = 1; side <= 3; ++side) clips.push_back(makeScaffolding(side));
    return clips;
}

}  // namespace fern::packer
