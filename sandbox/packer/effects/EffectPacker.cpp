#include <algorithm>
#include <random>

#include "platform/io/Formats.h"
#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/texture/Texture.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Machinery.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

constexpr double turn = 2 * std::numbers::pi;

Clip named(const char* name) {
    Clip clip;
    clip.name = name;
    return clip;
}

Drawing dustBall() {
    Drawing ball;
    ball.shape(Path::ellipse({0, 0}, 17, 15), Paint(Paint::ball, Colour(0xfffaf0), Colour(0xe6d3b0)), 2,
               Colour(0xb39a72));
    return ball;
}

// --- Dust

// Balls of dust that swell, drift apart and shrink.
Clip makePuff(const char* name, int frames, int balls, double size, double reach) {
    Clip clip = named(name);
    const int ball = clip.add(dustBall());
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        for (int i = 0; i <= balls; ++i) {  // the last one stays in the middle
            const double angle = turn * i / balls, out = i == balls ? 0 : reach * std::sqrt(share);
            const double grown = size * std::sin(std::min(1.0, share * 1.15 + 0.12) * std::numbers::pi);
            if (grown <= 0.02) continue;
            sprites.push_back({ball, placedAt(out * std::cos(angle), out * 0.5 * std::sin(angle) - 16 * share, grown)});
        }
    });
    return clip;
}

// --- Light

Clip makeGlow(const char* name, const Colour& colour) {
    Clip clip = named(name);
    Drawing glow;
    glow.fill(Path::ellipse({0, 0}, 60, 60), Paint::glowing(colour.faded(0.95)));
    const int picture = clip.add(std::move(glow));
    clip.animations["1"] = animated(30, [=](double share, Frame& sprites) {
        const double size = 1.35 + 0.12 * wave(share);
        sprites.push_back({picture, {size, 0, 0, size * 0.5, 0, 0}, 0.8 + 0.2 * wave(share)});
    });
    return clip;
}

Clip makeMagicDust() {
    Clip clip = named("fx_magic_dust");
    const int violet = clip.add(drawStar(9, Colour(0xc9a0ff))), gold = clip.add(drawStar(7, Colour("gold")));
    clip.animations["1"] = animated(60, [=](double share, Frame& sprites) {
        for (int i = 0; i < 7; ++i) {
            const double age = std::fmod(share + i / 7.0, 1.0), side = std::sin(i * 2.4) * 48;
            sprites.push_back({i % 2 ? violet : gold,
                               placedAt(side, -52 * age + std::cos(i * 1.7) * 14, std::sin(age * turn / 2)),
                               std::sin(age * turn / 2)});
        }
    });
    return clip;
}

Clip makeConfetti() {
    Clip clip = named("fx_confetti");
    std::vector<int> papers;
    for (auto colour : {"heart", "gold", "blue", "leaf", "violet", "energy"}) {
        Drawing paper;
        paper.shape(Path::rounded({-5, -3.4, 10, 6.8}, 1.5), Colour(colour), 1.2, Colour(colour).lit(0.6));
        papers.push_back(clip.add(std::move(paper)));
    }
    clip.animations["1"] = animated(54, [=](double share, Frame& sprites) {
        std::mt19937 random(5);
        std::uniform_real_distribution<double> chance(-1, 1);
        for (int i = 0; i < 46; ++i) {
            const double side = 190 * chance(random), high = 190 + 70 * chance(random), spin = 700 * chance(random);
            const double size = share > 0.85 ? (1 - share) / 0.15 : 1;
            const double x = side * std::sqrt(share),
                         y = -high * std::sin(std::min(1.0, share * 1.1) * turn * 0.42) * 1.2;
            const double flutter = std::cos(share * 24 + i);
            sprites.push_back({papers[std::size_t(i) % papers.size()],
                               Matrix::placed(x, y, size, size * (0.3 + 0.7 * std::abs(flutter)), spin * share)});
        }
    });
    return clip;
}

// --- Markers

Clip makeFootprint() {
    Clip clip = named("tile_collision");
    for (auto [animation, colour] : {std::pair("1", Colour("leaf").lit(1.2)), {"2", Colour("heart")}}) {
        Drawing tile;
        const auto edge = flat({{-0.46, -0.46, 0}, {0.46, -0.46, 0}, {0.46, 0.46, 0}, {-0.46, 0.46, 0}});
        tile.fill(edge, colour.faded(0.7));
        tile.stroke(edge, Colour(0xffffff, 0.85), 3);
        clip.addStill(animation, std::move(tile));
    }
    return clip;
}

Clip makeArrow() {
    Clip clip = named("tooltip_arrow_tutorial");
    Drawing arrow;
    const Path shape("M0,0 L-34,-40 L-16,-40 L-16,-84 L16,-84 L16,-40 L34,-40 Z");
    arrow.shape(shape, Paint::lit(Colour("energy")), 4);
    arrow.stroke(Path("M-9,-76 L-9,-34 L-18,-34"), Colour(0xffe9a0), 4);
    const int picture = clip.add(std::move(arrow));
    clip.animations["1"] = animated(24, [=](double share, Frame& sprites) {
        const double down = wave(share);
        sprites.push_back({picture, {1 + 0.05 * down, 0, 0, 1 - 0.06 * down, 0, -4 - 20 * (1 - down)}});
    });
    return clip;
}

// An icon in a bubble that hangs over something and points at it.
Clip makeTooltip(const std::string& name, const SvgSource& source, const std::string& icon) {
    Drawing bubble;
    const Path tail("M-11,-15 Q-3,-9 0,0 Q3,-9 11,-15 Z");
    const auto disc = Path::ellipse({0, -40}, 29, 29);
    bubble.stroke(disc + tail, ink::outline, 6);
    bubble.fill(disc + tail, Colour("log"));
    bubble.fill(tail, Colour("paper"));
    bubble.fill(Path::ellipse({0, -40}, 28, 28), Paint(Paint::down, Colour("paper").lit(1.03), Colour(0xf2dcae)));
    Drawing drawing;
    source.draw(drawing, icon);
    bubble.draw(drawing, placedAt(0, -40, 0.72));

    Clip clip = named(name.c_str());
    const int picture = clip.add(std::move(bubble));
    clip.animations["1"] = animated(45, [=](double share, Frame& sprites) {
        sprites.push_back({picture, placedAt(0, -5 * wave(share))});
    });
    return clip;
}

// --- Building sites

void drawPoles(Drawing& drawing, double side, int stage, bool isNear) {
    const Colour wood("plank");
    const double half = side / 2 - 0.06, high = stage == 1 ? 0.5 : stage == 2 ? 0.95 : 1.45;
    auto beam = [&](const Point3& from, const Point3& to, double width) {
        const auto path = Path::line({project(from), project(to)});
        drawing.stroke(path, ink::outline, width + 3.6);
        drawing.stroke(path, wood, width);
    };
    const std::vector<Point3> corners =
        isNear ? std::vector<Point3>{{-half, half, 0}, {half, half, 0}, {half, -half, 0}}
               : std::vector<Point3>{{-half, half, 0}, {-half, -half, 0}, {half, -half, 0}};
    for (double z = 0.42; z < high; z += 0.45) {
        for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
            beam(corners[i] + Point3{0, 0, z}, corners[i + 1] + Point3{0, 0, z}, 4.4);
        }
    }
    for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
        if (stage > 1) beam(corners[i], corners[i + 1] + Point3{0, 0, 0.42}, 3.4);
        beam((corners[i] + corners[i + 1]) * 0.5, (corners[i] + corners[i + 1]) * 0.5 + Point3{0, 0, high}, 5);
    }
    for (auto& corner : corners) beam(corner, corner + Point3{0, 0, high + 0.08}, 6);
}

// Four stages: beams, a frame, rising walls, and at last only poles around the finished house.
Clip makeScaffolding(int side) {
    Clip clip = named(("scaffolding" + std::to_string(side)).c_str());
    const double half = side / 2.0 - 0.2;
    for (int stage = 1; stage <= 4; ++stage) {
        Drawing drawing;
        if (stage < 4) {
            drawPoles(drawing, side, stage, false);
            House walls;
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
        drawPoles(drawing, side, std::min(stage, 3), true);
        const int picture = clip.add(std::move(drawing));
        auto& animation = clip.animations[std::to_string(stage)];
        animation = animated(10, [=](double share, Frame& sprites) {  // it springs up
            const double high = 1 + 0.16 * std::sin(share * turn * 0.9) * (0.9 - share) / 0.9;
            sprites.push_back({picture, {1, 0, 0, share >= 0.9 ? 1 : high, 0, 0}});
        });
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

// --- Single things

Clip makeThing(const std::string& name, const Value& row, const SvgSource& things, const SvgSource& props) {
    Clip clip = named(name.c_str());
    Drawing drawing;
    const std::string id = row["drawing"].toText();
    (things.has(id) ? things : props).draw(drawing, id);
    const double scale = row["scale"].toReal(1), bob = row["bob"].toReal();
    const ClipPoint anchor{"meta_gui_anchor", {0, drawing.bounds().y * scale - 6}};
    const int picture = clip.add(std::move(drawing));
    std::vector<std::string> animations;
    for (auto& animation : row["animations"].items()) animations.push_back(animation.toText());
    if (animations.empty()) animations = {"1"};
    for (auto& animation : animations) {
        auto& made = clip.animations[animation] = animated(bob > 0 ? 90 : 1, [=](double share, Frame& sprites) {
            sprites.push_back({picture, placedAt(0, -bob * wave(share), scale)});
        });
        made.points = {anchor, {"tile", {0, 0}}};
    }
    return clip;
}

Clip makeFishingPond(const SvgSource& things) {
    Clip clip = named("fishing_pond");
    Drawing rings, fish;
    things.draw(rings, "ripples");
    things.draw(fish, "leaping_fish");
    const int ripple = clip.add(std::move(rings)), leaping = clip.add(std::move(fish));
    auto& animation = clip.animations["1"] = animated(90, [=](double share, Frame& sprites) {
        for (double shift : {0.0, 0.5}) {
            const double age = std::fmod(share + shift, 1.0);
            sprites.push_back({ripple, placedAt(0, 0, 0.35 + 0.8 * age), 1 - age});
        }
        if (share < 0.4) {
            const double leap = share / 0.4;
            sprites.push_back(
                {leaping, Matrix::placed(-26 + 52 * leap, -44 * std::sin(leap * turn / 2), 1, 1, -50 + 100 * leap)});
        }
    });
    animation.points = {{"meta_gui_anchor", {0, -40}}};
    return clip;
}

Clip makeSquirrelBox(const SvgSource& things) {
    Clip clip = named("squirrel_box");
    Drawing closed, open;
    things.draw(closed, "squirrel_box");
    things.draw(open, "squirrel_box_open");
    const int shut = clip.add(std::move(closed)), gone = clip.add(std::move(open));
    for (int idle = 1; idle <= 3; ++idle) {
        clip.animations["idle" + std::to_string(idle)] = animated(45, [=](double share, Frame& sprites) {
            const double shake = share < 0.5 ? 0.05 * idle * std::sin(share * turn * 8) * (0.5 - share) * 2 : 0;
            sprites.push_back({shut, {1, 0, shake, 1, 0, 0}});
        });
    }
    clip.animations["open"] = animated(20, [=](double share, Frame& sprites) {
        const double jump = share < 0.3 ? 0.12 * std::sin(share / 0.3 * turn / 2) : 0;
        sprites.push_back({share < 0.3 ? shut : gone, {1 - jump, 0, 0, 1 + jump, 0, 0}});
    });
    for (auto& [name, animation] : clip.animations) animation.points = {{"meta_gui_anchor", {0, -62}}};
    return clip;
}

Clip makeSquirrelGift(const SvgSource& things) {
    Clip clip = named("squirrel_gift");
    Drawing parachute, gift;
    things.draw(parachute, "parachute");
    things.draw(gift, "gift");
    const int cloth = clip.add(std::move(parachute)), box = clip.add(std::move(gift)), dust = clip.add(dustBall());
    clip.animations["flight"] = animated(40, [=](double share, Frame& sprites) {
        const Matrix swing = Matrix::placed(0, 0, 1, 1, 9 * std::sin(share * turn));
        sprites.push_back({cloth, swing});
        sprites.push_back({box, swing});
    });
    clip.animations["landing"] = animated(14, [=](double share, Frame& sprites) {
        if (share < 0.7) sprites.push_back({cloth, {1 - share, 0, 0, 1 - share, 30 * share, 20 * share}});
        sprites.push_back({box, {1 + 0.2 * (1 - share), 0, 0, 1 - 0.2 * (1 - share), 0, 0}});
    });
    clip.animations["idle"] = animated(60, [=](double share, Frame& sprites) {
        sprites.push_back({box, {1, 0, share < 0.3 ? 0.08 * std::sin(share * turn * 10) : 0, 1, 0, 0}});
    });
    clip.animations["boom"] = animated(16, [=](double share, Frame& sprites) {
        if (share < 0.25) sprites.push_back({box, placedAt(0, 0, 1 + share)});
        for (int i = 0; i < 8; ++i) {
            const double out = 46 * std::sqrt(share), size = std::sin(std::min(1.0, share + 0.1) * turn / 2);
            sprites.push_back(
                {dust, placedAt(out * std::cos(turn * i / 8), -18 + out * 0.7 * std::sin(turn * i / 8), size)});
        }
    });
    for (auto& [name, animation] : clip.animations) animation.points = {{"meta_gui_anchor", {0, -50}}};
    return clip;
}

// --- Textures of particles: 32 texels square, white where the game gives them their colour

Picture particle(const Drawing& drawing) { return drawing.render(1, {-16, -16, 32, 32}); }

void packParticles(Output& output) {
    auto write = [&](const char* name, const Drawing& drawing) {
        output.write(std::string("our_assets/textures/") + name + ".atf", plainTexture(particle(drawing)));
    };
    auto soft = [](double strength) {
        Drawing drawing;
        drawing.fill(Path::ellipse({0, 0}, 15, 15), Paint::glowing(Colour(0xffffff, strength)));
        return drawing;
    };
    write("dust_particle", soft(0.7));
    write("dust_strong_particle", soft(1));
    write("magic_particle", drawStar(15, Colour(0xe2c9ff)));
    write("sparkle_particle", drawStar(15, Colour(0xffe9a0)));
}

std::vector<Clip> makeEffects(const std::filesystem::path& art) {
    std::vector<Clip> clips;
    clips.push_back(makePuff("fx_puff", 18, 7, 1, 74));
    clips.push_back(makePuff("fx_puff_small", 14, 6, 0.6, 40));
    clips.push_back(makePuff("fx_tap_snow", 10, 5, 0.32, 24));
    clips.push_back(makePuff("fx_cloud_scaffolding", 22, 9, 0.95, 60));
    clips.push_back(makeGlow("fx_glow", Colour(0xfff08a)));
    clips.push_back(makeGlow("fx_glow_magic", Colour(0xc08aff)));
    clips.push_back(makeMagicDust());
    clips.push_back(makeConfetti());
    clips.push_back(makeFootprint());
    clips.push_back(makeArrow());
    clips.push_back(makeSiteFloor());
    for (int side = 1; side <= 3; ++side) clips.push_back(makeScaffolding(side));

    const SvgSource things(readText(art / "props/things.svg")), props(readText(art / "props/props.svg"));
    const Value table = readJson(readText(art / "things.json"));
    for (auto [name, row] : table.members()) clips.push_back(makeThing(std::string(name), row, things, props));
    clips.push_back(makeFishingPond(things));
    clips.push_back(makeSquirrelBox(things));
    clips.push_back(makeSquirrelGift(things));
    return clips;
}

// "tooltip_NAME" for every icon, and some under the names that the game has for them.
std::vector<Clip> makeTooltips(const std::filesystem::path& art) {
    std::vector<Clip> clips;
    const Value names = readJson(readText(art / "icons/tooltips.json"));
    for (auto [file, icons] : names.members()) {
        const SvgSource source(readText(art / "icons" / (std::string(file) + ".svg")));
        for (auto [name, icon] : icons.members()) {
            clips.push_back(makeTooltip("tooltip_" + std::string(name), source, icon.toText()));
        }
    }
    return clips;
}

}  // namespace

void planEffects(Plan& plan) {
    const auto art = plan.folder() / "art";
    if (!std::filesystem::exists(art / "things.json")) return;
    plan.add("effects", {art / "things.json", art / "props/things.svg", art / "props/props.svg"}, [=](Output& output) {
        packParticles(output);
        packClips(output, {"effects"}, makeEffects(art));
    });
    plan.add("tooltips", plan.files("art/icons", ""),
             [=](Output& output) { packClips(output, {"tooltips"}, makeTooltips(art)); });
}

}  // namespace fern::packer
