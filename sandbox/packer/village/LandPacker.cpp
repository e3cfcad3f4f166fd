#include <algorithm>
#include <random>

#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/village/Land.h"
#include "sandbox/packer/village/Machinery.h"
#include "sandbox/packer/village/Projection.h"

namespace fern::packer {
namespace {

// --- Fog

const Colour mistLight(0xfbfdff), mistShade(0xd3e0ee), mistEdge(0xb4c8dc);

// A heap of rounded puffs with one outline.
void drawCloud(Drawing& drawing, Point at, double size) {
    constexpr double puffs[][3] = {
        {-0.1, -0.34, 0.52}, {0.45, -0.16, 0.42}, {-0.6, -0.02, 0.42}, {0, 0.06, 0.58}, {0.66, 0.1, 0.34}};
    Path heap;
    for (const auto& [x, y, radius] : puffs)
        heap = heap + Path::ellipse({at.x + x * size, at.y + y * size}, radius * size, radius * size * 0.72);
    drawing.stroke(heap, mistEdge, 5);
    drawing.fill(heap, Paint(Paint::down, mistLight, mistShade));
}

// Clouds that drift to and fro over what the clip's first picture shows.
void addDrift(Clip& clip, const std::vector<Point>& places, double alpha) {
    Drawing cloud;
    drawCloud(cloud, {0, 0}, 70);
    const int picture = clip.add(std::move(cloud));
    clip.animations["1"] = animated(180, [=](double share, Frame& sprites) {
        sprites.push_back({0, {}});
        for (const Point& place : places)
            sprites.push_back({picture, placedAt(place.x + 14 * std::sin(turn * share + place.x), place.y), alpha});
    });
}

// Over 6 x 6 tiles. Its origin is the middle of the fourth tile of the fourth row.
Clip makeFog() {
    const auto at = [](double x, double y) { return project({x - 3.5, y - 3.5, 0}); };
    Drawing bank;
    bank.fill(Path::polygon({at(0.2, 0.2), at(5.8, 0.2), at(5.8, 5.8), at(0.2, 5.8)}), mistShade);
    std::mt19937 random(3);
    const auto stray = [&] { return double(random() % 100) / 100 - 0.5; };
    for (int depth = 0; depth <= 8; ++depth)
        for (int x = std::max(0, depth - 4); x <= std::min(4, depth); ++x) {
            const double across = 0.3 * stray(), size = 92 + 22 * stray();
            drawCloud(bank, at(0.7 + 1.15 * x + across, 0.7 + 1.15 * (depth - x) - across), size);
        }
    Clip clip = named("expansion_fog");
    clip.add(std::move(bank));
    addDrift(clip, {at(1.2, 3.4), at(3.6, 1.2), at(4.6, 4.2)}, 1);
    return clip;
}

Clip makeSeaFog() {
    Drawing haze;
    haze.draw(
        [] {
            Drawing glow;
            glow.fill(Path::ellipse({0, 0}, 100, 100), Paint::glowing(mistLight.faded(0.8)));
            return glow;
        }(),
        {4.2, 0, 0, 2, 0, 0});
    Clip clip = named("expansion_fog_water");
    clip.add(std::move(haze));
    addDrift(clip, {{-30, -110}, {-210, -10}, {170, -20}, {10, 70}}, 0.85);
    return clip;
}

Clip makeFogMask() {
    Drawing glow, mist;
    glow.fill(Path::ellipse({0, 0}, 50, 50), Paint::glowing(mistLight));
    for (int layer = 0; layer < 3; ++layer) mist.draw(glow, {2.5, 0, 0, 1.5, 0, -14});
    Clip clip = named("fog_mask");
    clip.addStill("1", std::move(mist));
    return clip;
}

// --- Far sights, with their feet in the mist

Clip makeTeaser(const char* name, Drawing sight) {
    Clip clip = named(name);
    clip.add(std::move(sight));
    addDrift(clip, {{-55, 12}, {60, 20}}, 1);
    return clip;
}

Drawing drawLighthouse() {
    Drawing light;
    const Path tower("M-36,0 L-22,-170 L22,-170 L36,0 Z");
    light.fill(tower, Paint::standing(Colour("wall")));
    light.clip(tower);
    for (const double top : {-135.0, -70.0})
        light.fill(Path::rounded({-40, top, 80, 30}, 1), Paint::standing(Colour("red")));
    light.unclip();
    light.stroke(tower, ink::outline, 2.5);
    light.fill(Path::ellipse({0, -192}, 70, 70), Paint::glowing(Colour(0xfff08a, 0.8)));
    light.shape(Path::rounded({-16, -208, 32, 34}, 3), Colour("gold"));
    light.shape(Path::rounded({-30, -178, 60, 10}, 3), Paint::lit(Colour("wood")));
    light.shape(Path("M-25,-206 L0,-236 L25,-206 Z"), Paint::lit(Colour("red")));
    return light;
}

Drawing drawArches(int count) {
    Drawing arches;
    for (int i = count - 1; i >= 0; --i) {
        const Matrix slope{1, -0.478, 0, 1, 86.0 * i - 43 * count, 20.0 * count - 41.1 * i};
        arches.shape(Path("M0,0 L0,-130 L86,-130 L86,0 L68,0 L68,-66 Q68,-98 43,-98 Q18,-98 18,-66 L18,0 Z").on(slope),
                     Paint::lit(Colour("stone")));
        arches.shape(Path("M0,-130 L-14,-143 L72,-143 L86,-130 Z").on(slope), Colour(0x8fd0ee));
    }
    return arches;
}

// --- The border of guarded land

// A post with a pennant, and ropes to the middle of the way to its neighbours.
Animation addPost(Clip& clip, int pennant, double height, std::initializer_list<Point> ropes) {
    Drawing post;
    post.shadow(Path::ellipse({4, 1}, 9, 4), 3);
    for (const Point& towards : ropes) {
        Path rope;
        rope.moveTo({0, -24});
        rope.bendTo({towards.x * tileWidth / 8, towards.y * tileHeight / 8 - 14},
                    {towards.x * tileWidth / 4, towards.y * tileHeight / 4 - 14});
        post.stroke(rope, ink::outline, 4);
        post.stroke(rope, Colour(0xe2c795), 2);
    }
    post.shape(Path::rounded({-3.5, -height, 7, height + 2}, 3), Paint::standing(Colour("log")), 2);
    const int picture = clip.add(std::move(post));
    return animated(30, [=](double share, Frame& sprites) {
        const double gust = std::sin(share * turn);
        sprites = {{pennant, {0.92 + 0.08 * gust, 0.08 * gust, 0, 1, 2, 3 - height}}, {picture, {}}};
    });
}

Clip makePosts(const char* name, double height, std::initializer_list<std::tuple<const char*, Point, Point>> posts) {
    Clip clip = named(name);
    Drawing cloth;
    cloth.shape(Path("M0,0 L26,8 L0,17 Z"), Paint::lit(Colour("red")), 2);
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
        const auto around = [&](double angle, double out) {
            return Point{size * out * 1.2 * std::cos(angle), size * (out * 0.8 * std::sin(angle) - 44)};
        };
        for (int i = 0; i < 3; ++i) {
            const double angle = -0.5 - 1.1 * i, thrust = wave(2 * share + i / 3.0);
            const Point at = around(angle, 46 + 30 * thrust);
            sprites.push_back({sword, Matrix::placed(at.x, at.y, 0.9, 0.9, angle * 360 / turn + 20 + 50 * thrust)});
        }
        for (int i = 0; i < 12; ++i) {  // an outer ring, and three that whirl within it
            const bool isInner = i >= 9;
            const Point at = isInner ? around(turn * (i / 3.0 + share), 15)
                                     : around(turn * i * 4 / 9, 32 + 9 * wave(2 * share + i * 0.4));
            sprites.push_back({dust, placedAt(at.x, at.y, 0.6 + 0.3 * wave(3 * share + i * 0.37))});
        }
        for (int i = 0; i < 4; ++i) {
            const double age = std::fmod(share + i / 4.0, 1.0);
            const Point at = around(-0.3 - 2.4 * i, 45 + 50 * age);
            sprites.push_back({star, placedAt(at.x, at.y, std::sin(age * turn / 2))});
        }
    });
    return clip;
}

}  // namespace

std::vector<Clip> makeLandMarks() {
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
    if (!std::filesystem::exists(signs)) return;
    plan.add("land", {signs}, [=](Output& output) {
        const SvgSource source(readText(signs));
        std::vector<Clip> clips;
        clips.push_back(makeFog());
        clips.push_back(makeSeaFog());
        clips.push_back(makeTeaser("expansion_fog_sealight", drawLighthouse()));
        clips.push_back(makeTeaser("expansion_fog_aqueduct_start", drawArches(2)));
        clips.push_back(makeTeaser("expansion_fog_aqueduct_end", drawArches(3)));
        clips.push_back(makeFightCloud("fx_cloud_fight", 1, source));
        clips.push_back(makeFightCloud("fx_cloud_fight2", 2, source));
        packClips(output, {"land", "our_assets", Texels::blocks, 1}, clips);
    });
}

}  // namespace fern::packer
