/*
 * Makes the clips for land that is not free yet: posts with pennants and ropes along its border,
 * and the dust clouds of fights. Pictures are added to a clip first, and the numbers that come
 * back are captured by a function that sets out the sprites for each moment of the loop.
 * makeMistAndPosts returns its clips to the caller, while planLand packs the fights together with
 * the clouds and landmarks.
 */
#include <algorithm>
#include <array>
#include <random>

#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/village/Clouds.h"
#include "sandbox/packer/village/Land.h"
#include "sandbox/packer/village/Landmarks.h"
#include "sandbox/packer/village/Machinery.h"
#include "sandbox/packer/village/Plants.h"
#include "sandbox/packer/village/Projection.h"

namespace fern::packer {
namespace {

// --- The border of guarded land

// A post with a pennant, and ropes to the middle of the way to its neighbours.
Animation addPost(Clip& clip, int pennant, double height, std::initializer_list<Point> ropes) {
    Drawing post;
    post.shadow(Path::ellipse({6, 2}, 15, 6), 4, 0.26);
    post.shape(Path::ellipse({0, 1}, 13, 6), Paint::lit(Colour("soil")), 1.8, Colour("soil").lit(0.6));
    for (const double x : {-12.0, 9.0, 13.0}) drawLeaf(post, {x, 3}, {x * 1.25, -7}, 2.2, Colour("moss").lit(0.9), 1.2);
    for (const Point& towards : ropes) {
        Path rope;
        rope.moveTo({0, -24});
        // The rope ends at the middle of a tile's side, a quarter of the tile's width and height
        // away, where the neighbour's rope ends too. The control point is at the same height above
        // the ground line, so the two halves meet without a kink.
        rope.bendTo({towards.x * tileWidth / 8, towards.y * tileHeight / 8 - 14},
                    {towards.x * tileWidth / 4, towards.y * tileHeight / 4 - 14});
        post.stroke(rope, ink::outline, 4);
        post.stroke(rope, Colour(0xe2c795), 2);
    }
    post.shape(Path::rounded({-3.5, -height, 7, height + 2}, 3), Paint::standing(Colour("log")), 2);
    const int picture = clip.add(std::move(post));
    return animated(30, [=](double share, Frame& sprites) {
        // One whole sine wave per loop, so the last frame leads back into the first. The cloth's
        // width swings between 0.84 and 1.
        const double gust = std::sin(share * turn);
        sprites = {{pennant, {0.92 + 0.08 * gust, 0.08 * gust, 0, 1, 2, 3 - height}}, {picture, {}}};
    });
}

Clip makePosts(const char* name, double height, std::initializer_list<std::tuple<const char*, Point, Point>> posts) {
    Clip clip = named(name);
    Drawing cloth;
    cloth.shape(Path("M0,0 L26,8 L0,17 Z"), Paint::lit(Colour("red")), 2);
    // One cloth serves all the animations of the clip; only the posts are drawn anew, as their
    // ropes differ.
    const int pennant = clip.add(std::move(cloth));
    for (const auto& [animation, one, other] : posts)
        clip.animations[animation] = addPost(clip, pennant, height, {one, other});
    return clip;
}

// --- Fights

// A tumble of dust, out of which swords and stars peep.
Clip makeFightCloud(const char* name, double size, const SvgSource& signs) {
    Clip clip = named(name);
    Drawing blade, ball;
    signs.draw(blade, "sword");
    ball.shape(Path::ellipse({0, 0}, 30 * size, 27 * size), Paint(Paint::ball, Colour(0xfffaf0), Colour(0xe6d3b0)), 2.2,
               Colour(0xb39a72));
    const int sword = clip.add(std::move(blade)), dust = clip.add(std::move(ball));
    const int star = clip.add(drawStar(12, Colour("gold")));
    clip.animations["1"] = animated(30, [=](double share, Frame& sprites) {
        // A place on a flat ellipse around a centre 44 above the ground, all scaled by `size`.
        // Negative angles point up.
        const auto around = [&](double angle, double out) {
            return Point{size * out * 1.2 * std::cos(angle), size * (out * 0.8 * std::sin(angle) - 44)};
        };
        // To the sides only: above the dust, the hero's face looks out.
        for (int i = 0; i < 3; ++i) {
            const double angle = std::array{0.0, -0.6, -2.8}[std::size_t(i)], thrust = wave(2 * share + i / 3.0);
            const Point at = around(angle, 46 + 30 * thrust);
            sprites.push_back({sword, Matrix::placed(at.x, at.y, 0.9, 0.9, angle * 360 / turn + 20 + 50 * thrust)});
        }
        for (int i = 0; i < 12; ++i) {  // an outer ring, and three that whirl within it
            const bool isInner = i >= 9;
            // Steps of four ninths of a turn, 160 degrees, reach all nine places of the ring, but
            // puffs that follow each other in the list lie far apart. The inner three are a third
            // of a turn apart and go round once per loop.
            const Point at = isInner ? around(turn * (i / 3.0 + share), 15)
                                     : around(turn * i * 4 / 9, 32 + 9 * wave(2 * share + i * 0.4));
            sprites.push_back({dust, placedAt(at.x, at.y, 0.6 + 0.3 * wave(3 * share + i * 0.37))});
        }
        for (int i = 0; i < 4; ++i) {
            // The four stars are a quarter of the loop apart. Their size is zero at ages 0 and 1,
            // so the jump back to the start is not seen.
            const double age = std::fmod(share + i / 4.0, 1.0);
            const Point at = around(-0.3 - 2.4 * i, 45 + 50 * age);
            sprites.push_back({star, placedAt(at.x, at.y, std::sin(age * turn / 2))});
        }
    });
    return clip;
}

}  // namespace

std::vector<Clip> makeMistAndPosts() {
    // Directions on the screen, with y pointing down. The north-west corner is at the top, so its
    // ropes go down on both sides; the north side runs from upper left to lower right.
    constexpr Point upLeft{-1, -1}, upRight{1, -1}, downLeft{-1, 1}, downRight{1, 1};
    std::vector<Clip> clips;
    clips.push_back(makeFogMask());
    clips.push_back(makePosts(
        "expansion_corner", 68,
        {{"nw", downLeft, downRight}, {"ne", upLeft, downLeft}, {"sw", upRight, downRight}, {"se", upLeft, upRight}}));
    clips.push_back(makePosts(
        "expansion_flag", 48,
        {{"n", upLeft, downRight}, {"s", upLeft, downRight}, {"w", upRight, downLeft}, {"e", upRight, downLeft}}));
    return clips;
}

void planLand(Plan& plan) {
    const auto signs = plan.folder() / "art/icons/signs.svg";
    // Without the signs there is no sword to draw, and the whole step is left out, clouds and
    // landmarks included.
    if (!std::filesystem::exists(signs)) return;
    plan.add("land", {signs}, [=](Output& output) {
        const SvgSource source(readText(signs));
        std::vector<Clip> clips = makeClouds();
        for (Clip& landmark : makeLandmarks()) clips.push_back(std::move(landmark));
        clips.push_back(makeFightCloud("fx_cloud_fight", 1, source));
        clips.push_back(makeFightCloud("fx_cloud_fight2", 2, source));
        packClips(output, {"land", "our_assets", Texels::blocks, 1}, clips);
    });
}

}  // namespace fern::packer
