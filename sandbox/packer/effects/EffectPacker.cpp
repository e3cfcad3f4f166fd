/*
 * Draws effects, markers and tooltips in code and plans the jobs that pack them. A typical maker
 * draws a few pictures, adds them to a clip, which gives an index for each, and then builds the
 * frames from a function that places those pictures for a given share of the animation. Within a
 * frame, later sprites lie over earlier ones. planEffects ties it together: its jobs call the
 * makers for whole groups of clips and hand the results to packClips, and the particles are
 * written as plain textures beside them.
 */
#include <algorithm>
#include <random>

#include "platform/io/Formats.h"
#include "sandbox/packer/effects/Effects.h"
#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/texture/Texture.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Machinery.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

// --- Dust

// Balls of dust that swell, drift apart and shrink.
Clip makePuff(const char* name, int frames, int balls, double size, double reach) {
    Clip clip = named(name);
    const int ball = clip.add(drawDust());
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        // One ball more than asked for: with 7 there are 7 in the ring and an eighth in the
        // middle.
        for (int i = 0; i <= balls; ++i) {  // the last one stays in the middle
            // The square root makes the ring burst out fast and then slow down: after a quarter of
            // the time the balls are already half way.
            const double angle = turn * i / balls, out = i == balls ? 0 : reach * std::sqrt(share);
            // Starts at about 0.37 of the full size, since 0.12 is added to the share, is largest
            // at a share of 0.33 and gone by 0.77. The rest of the frames stay empty.
            const double grown = size * std::sin(std::min(1.0, share * 1.15 + 0.12) * std::numbers::pi);
            if (grown <= 0.02) continue;
            // The ring is half as high as it is wide, so that it seems to lie on the ground, and
            // it rises by 16 in the course of the clip.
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
        // Halving the height turns the round glow into one that lies flat on the ground. The last
        // number is the opacity, which swells along with the size.
        sprites.push_back({picture, {size, 0, 0, size * 0.5, 0, 0}, 0.8 + 0.2 * wave(share)});
    });
    return clip;
}

// Lies on the soil, and reaches a little over the field's edges.
Clip makeFieldGlow(const char* name, const Colour& colour) {
    const Path tile = flat({{-0.47, -0.47, 0}, {0.47, -0.47, 0}, {0.47, 0.47, 0}, {-0.47, 0.47, 0}});
    Drawing glow;
    glow.fill(tile, colour.faded(0.26));
    // The strokes lie on top of each other, so the light is strongest at the edge and thins out in
    // steps. Within 5.5 of the line all four overlap; from 13 to 17 there is only the widest.
    for (const double width : {34, 26, 18, 11}) glow.stroke(tile, colour.faded(0.2), width);
    glow.stroke(tile, colour.mixed(Colour(0xffffff), 0.75), 3.4);
    Clip clip = named(name);
    const int picture = clip.add(std::move(glow)), star = clip.add(drawStar(13, colour));
    clip.animations["1"] = animated(60, [=](double share, Frame& sprites) {
        sprites.push_back({picture, {}});
        for (const auto& [at, begins] : {std::pair(Point{-38, -7}, 0.0), {Point{26, 11}, 0.55}}) {
            // A star shows while its sine is above zero, which is half of the round. The first is
            // lit from 0 to 0.5, the second from 0.55 over the end of the loop to 0.05.
            const double light = std::sin((share - begins) * turn);
            if (light > 0.02) sprites.push_back({star, placedAt(at.x, at.y, light)});
        }
    });
    return clip;
}

// One flash, then a rest.
Clip makeShiningStar(const char* name, const Colour& colour) {
    Clip clip = named(name);
    const int star = clip.add(drawStar(11, colour));
    clip.animations["1"] = animated(75, [=](double share, Frame& sprites) {
        // The flash takes the first 0.4 of the clip and peaks at 0.2. The remaining 45 of the 75
        // frames have no sprite.
        const double size = share < 0.4 ? std::sin(share / 0.4 * std::numbers::pi) : 0;
        if (size > 0.02) sprites.push_back({star, placedAt(0, 0, size)});
    });
    return clip;
}

Clip makeMagicDust() {
    Clip clip = named("fx_magic_dust");
    const int violet = clip.add(drawStar(9, Colour(0xc9a0ff))), gold = clip.add(drawStar(7, Colour("gold")));
    clip.animations["1"] = animated(60, [=](double share, Frame& sprites) {
        for (int i = 0; i < 7; ++i) {
            // The stars are a seventh of a life apart, and fmod starts a star again at the bottom
            // when its life is over: star 3 at a share of 0.8 has the age 0.23. The sine of its
            // index spreads them sideways without chance, so each keeps its place from frame to
            // frame.
            const double age = std::fmod(share + i / 7.0, 1.0), side = std::sin(i * 2.4) * 48;
            // Size and opacity are both zero at the start and the end of a life, which hides the
            // jump from the top back to the bottom.
            sprites.push_back({i % 2 ? violet : gold,
                               placedAt(side, -52 * age + std::cos(i * 1.7) * 14, std::sin(age * turn / 2)),
                               std::sin(age * turn / 2)});
        }
    });
    return clip;
}

Clip makeConfetti() {
    Clip clip = named("fx_confetti");
    const std::vector<int> papers = addConfettiPapers(clip);
    clip.animations["1"] = animated(54, [=](double share, Frame& sprites) {
        // Seeded anew in each frame, so that a paper gets the same side, height and spin every
        // time. With one generator for the whole clip the papers would jump about. One more draw
        // in the loop would change the paths of the papers after it.
        std::mt19937 random(5);
        std::uniform_real_distribution<double> chance(-1, 1);
        for (int i = 0; i < 46; ++i) {
            const double side = 190 * chance(random), high = 190 + 70 * chance(random), spin = 700 * chance(random);
            // Papers shrink away in the last 0.15 of the clip; at a share of 0.925 they have half
            // their size.
            const double size = share > 0.85 ? (1 - share) / 0.15 : 1;
            // The way out slows down while the height follows a sine past its peak. The peak comes
            // at a share of about 0.54, and the papers end at a little under half of that height.
            const double x = side * std::sqrt(share),
                         y = -high * std::sin(std::min(1.0, share * 1.1) * turn * 0.42) * 1.2;
            // Squeezing the height between 0.3 and 1 looks like a paper turning over. The index
            // shifts the beat, so that the papers do not flutter together.
            const double flutter = std::cos(share * 24 + i);
            sprites.push_back({papers[std::size_t(i) % papers.size()],
                               Matrix::placed(x, y, size, size * (0.3 + 0.7 * std::abs(flutter)), spin * share)});
        }
    });
    return clip;
}

// --- Markers

Clip makeFootprint() {
    const auto square = [](double half) {
        return flat({{-half, -half, 0}, {half, -half, 0}, {half, half, 0}, {-half, half, 0}});
    };
    const Colour white(0xffffff, 0.95);
    Clip clip = named("tile_collision");
    // Animation "1" is the free tile, "2" the taken one, which also gets a cross.
    for (const bool isFree : {true, false}) {
        Drawing tile;
        tile.fill(square(0.47), (isFree ? Colour(0x7ed321) : Colour("heart")).faded(0.78));
        tile.stroke(square(0.44), white, 3.4);
        // The arms are projected from the axes of the ground, so that the cross lies in the tile
        // like its edges do.
        for (const Point arm : {project({0.27, 0, 0}), project({0, 0.27, 0})})
            if (!isFree) tile.stroke(Path::line({{-arm.x, -arm.y}, arm}), white, 6);
        clip.addStill(isFree ? "1" : "2", std::move(tile));
    }
    return clip;
}

// Its tip is its origin. It points down, turned clockwise by so many degrees.
Clip makeArrow(const char* name, double degrees) {
    Clip clip = named(name);
    Drawing arrow;
    const Path shape("M0,0 L-34,-40 L-16,-40 L-16,-84 L16,-84 L16,-40 L34,-40 Z");
    arrow.shape(shape, Paint::lit(Colour("energy")), 4);
    arrow.stroke(Path("M-9,-76 L-9,-34 L-18,-34"), Colour(0xffe9a0), 4);
    const int picture = clip.add(std::move(arrow));
    clip.animations["1"] = animated(24, [=](double share, Frame& sprites) {
        const double down = wave(share);
        // The arrow slides along its own shaft. At 0 degrees it moves straight up from the origin;
        // at 55 degrees and a distance of 10 its tip is at about (8.2, -5.7), up and to the right.
        const double away = 4 + 20 * (1 - down), angle = degrees * turn / 360;
        sprites.push_back({picture, Matrix::placed(away * std::sin(angle), -away * std::cos(angle), 1 + 0.05 * down,
                                                   1 - 0.06 * down, degrees)});
    });
    return clip;
}

// Sun and moon go once round a dial whose hands race.
Clip makeSolarClock() {
    Clip clip = named("fx_solar_clock");
    Drawing dial, hand, sun = drawStar(46, Colour("gold")), moon;
    dial.shape(Path::ellipse({0, 0}, 190, 190), Paint(Paint::down, Colour(0x9fd8f5), Colour(0x3d4f8f)), 5);
    dial.shape(Path::ellipse({0, 0}, 104, 104), Paint::lit(Colour("paper")), 5);
    for (int hour = 0; hour < 12; ++hour)
        dial.fill(Path::ellipse({86 * std::sin(hour * turn / 12), 86 * std::cos(hour * turn / 12)}, 5, 5),
                  ink::outline);
    hand.shape(Path("M-7,10 L0,-76 L7,10 Z"), Paint::lit(Colour("wood")), 3);
    sun.shape(Path::ellipse({0, 0}, 25, 25), Paint::lit(Colour("gold")), 3);
    moon.shape(Path("M8,-27 C-34,-26 -34,26 8,27 C-12,14 -12,-14 8,-27 Z"), Paint::lit(Colour(0xfff3d6)), 3);
    const int face = clip.add(std::move(dial)), pointer = clip.add(std::move(hand));
    const int day = clip.add(std::move(sun)), night = clip.add(std::move(moon));
    clip.animations["1"] = animated(45, [=](double share, Frame& sprites) {
        // The sun starts at the top and goes clockwise. The moon takes the same point with both
        // signs turned, so it is always opposite.
        const double x = 146 * std::sin(share * turn), y = -146 * std::cos(share * turn);
        sprites.push_back({face, placedAt(0, 0)});
        sprites.push_back({day, placedAt(x, y)});
        sprites.push_back({night, placedAt(-x, -y)});
        // One picture serves as both hands: shortened to 0.65 it goes round once, narrowed to 0.8
        // three times. Whole rounds let the clip repeat without a jump.
        sprites.push_back({pointer, Matrix::placed(0, 0, 1, 0.65, 360 * share)});
        sprites.push_back({pointer, Matrix::placed(0, 0, 0.8, 1, 1080 * share)});
    });
    return clip;
}

// An icon in a bubble that hangs over something and points at it.
Clip makeTooltip(const std::string& name, const Drawing& icon) {
    Drawing bubble;
    // The tip of the tail is the origin of the clip, so the bubble hangs above the point where it
    // is placed.
    const Path tail("M-11,-15 Q-3,-9 0,0 Q3,-9 11,-15 Z");
    const auto disc = Path::ellipse({0, -40}, 29, 29);
    // The outline goes first and the fills cover its inner half, which leaves a rim of 3. Disc and
    // tail are joined into one path for it.
    bubble.stroke(disc + tail, ink::outline, 6);
    bubble.fill(disc + tail, Colour("log"));
    bubble.fill(tail, Colour("paper"));
    bubble.fill(Path::ellipse({0, -40}, 28, 28), Paint(Paint::down, Colour("paper").lit(1.03), Colour(0xf2dcae)));
    // Keeps the icon 1 inside the disc's edge, so that a large one cannot run over the rim.
    bubble.clip(Path::ellipse({0, -40}, 27, 27));
    bubble.draw(icon, placedAt(0, -40, 0.72));
    bubble.unclip();

    Clip clip = named(name);
    const int picture = clip.add(std::move(bubble));
    clip.animations["1"] = animated(45, [=](double share, Frame& sprites) {
        sprites.push_back({picture, placedAt(0, -5 * wave(share))});
    });
    return clip;
}

// The frame for a visitor's picture. A paper unfolds behind it, and takes it along to its upper left corner.
Clip makeHelpMarker() {
    Drawing tail, paper, frame;
    tail.shape(Path("M-16,22 Q-5,34 0,48 Q5,34 16,22 Z"), Colour("log"), 2.5);
    paper.shape(Path::rounded({-212, -190, 424, 190}, 20), Paint::lit(Colour("log")), 2.5);
    paper.shape(Path::rounded({-205, -183, 410, 176}, 14), Paint(Paint::down, Colour("paper"), Colour(0xf2dcae)), 1.5);
    frame.shape(Path::rounded({-34, -34, 68, 68}, 13), Paint::lit(Colour("gold")), 2.5);
    frame.shape(Path::rounded({-26, -26, 52, 52}, 4), Colour("paper"), 1.5);

    Clip clip = named("fx_tooltip_friends_help");
    const int tip = clip.add(std::move(tail)), sheet = clip.add(std::move(paper)), rim = clip.add(std::move(frame));
    constexpr int frames = 10;
    ClipPoint avatar{"avatar", {0, -6}};
    Animation& opening = clip.animations["1"];
    // The closed state has no sheet; the paper appears from the second frame on.
    opening.frames.push_back({{tip, {}}, {rim, placedAt(avatar.at.x, avatar.at.y)}});
    for (int i = 1; i < frames; ++i) {
        // The argument ends at 0.5 in the last frame, half a wave, so the paper unfolds and does
        // not fold up again.
        const double open = wave(0.5 * i / (frames - 1));
        // The same point goes into the clip for the avatar and to the rim below, so that the
        // visitor's picture stays in its frame. There is one entry for each frame after the first,
        // nine in all.
        const Point at = avatar.onwards.emplace_back(Point{-157 * open, avatar.at.y - 102 * open});
        opening.frames.push_back(
            {{tip, {}}, {sheet, placedAt(0, 28, 0.15 + 0.85 * open)}, {rim, placedAt(at.x, at.y)}});
    }
    // Stores a copy, so this has to wait until the loop has filled in the onward points.
    opening.points = {avatar};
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
        // A radius of 15 leaves one clear texel on each side of the 32.
        drawing.fill(Path::ellipse({0, 0}, 15, 15), Paint::glowing(Colour(0xffffff, strength)));
        return drawing;
    };
    write("dust_particle", soft(0.7));
    write("dust_strong_particle", soft(1));
    write("magic_particle", drawStar(15, Colour(0xe2c9ff)));
    write("sparkle_particle", drawStar(15, Colour(0xffe9a0)));
}

std::vector<Clip> makeEffects(const std::filesystem::path& art) {
    std::vector<Clip> clips = makeSites();
    for (auto& thing : makeThings(art)) clips.push_back(std::move(thing));
    // The numbers are the frames, the balls in the ring, the largest size and the reach of the
    // ring.
    clips.push_back(makePuff("fx_puff", 18, 7, 1, 74));
    clips.push_back(makePuff("fx_puff_small", 14, 6, 0.6, 40));
    clips.push_back(makePuff("fx_tap_snow", 10, 5, 0.32, 24));
    clips.push_back(makePuff("fx_cloud_scaffolding", 22, 9, 0.95, 60));
    clips.push_back(makeSmoke());
    clips.push_back(makeFire());
    clips.push_back(makeGlow("fx_glow", Colour(0xfff08a)));
    clips.push_back(makeGlow("fx_glow_magic", Colour(0xc08aff)));
    clips.push_back(makeFieldGlow("fx_glow_field", Colour(0xffe45e)));
    clips.push_back(makeFieldGlow("fx_glow_magic_field", Colour(0xc08aff)));
    clips.push_back(makeShiningStar("fx_shining_star_blue", Colour(0x8fd3f4)));
    clips.push_back(makeShiningStar("fx_shining_star_yellow", Colour("gold")));
    clips.push_back(makeMagicDust());
    clips.push_back(makeConfetti());
    clips.push_back(makeFootprint());
    clips.push_back(makeHelpMarker());
    clips.push_back(makeArrow("tooltip_arrow_tutorial", 0));
    clips.push_back(makeArrow("fx_tutorial_arrow_up", 0));
    clips.push_back(makeArrow("fx_tutorial_arrow_corner", 55));
    clips.push_back(makeSolarClock());
    return clips;
}

// A face, as large as an icon.
Drawing drawFace(const std::filesystem::path& art, const std::string& figure) {
    const Clip clip = readFigure(art / "figures", figure);
    // at throws if the figure has no "stance"; its first frame is the one that is drawn.
    const Frame& stance = clip.animations.at("stance").frames.front();
    Drawing whole, face;
    // This first drawing is there only to be measured.
    drawFrame(whole, clip, stance, {});
    // The Thorns are nearly all face, and of all sizes.
    const double height = -whole.bounds().y, scale = 66 / std::max(height, whole.bounds().width);
    // A Thorn that is 132 high and 88 wide is scaled by 66 / 132 = 0.5 and moved down by 33, so it
    // reaches from -33 to 33 around the centre. Other figures are set so that a point about 64
    // above their origin comes to the centre, and the bubble cuts off what sticks out.
    drawFrame(face, clip, stance,
              figure.starts_with("thorn_") ? placedAt(0, height * scale / 2, scale) : placedAt(0, 90, 1.4));
    return face;
}

// "tooltip_NAME" for every icon, and some under the names that the game has for them.
std::vector<Clip> makeTooltips(const std::filesystem::path& art) {
    std::vector<Clip> clips;
    const Value names = readJson(readText(art / "icons/tooltips.json"));
    for (auto [file, icons] : names["icons"].members()) {
        // Read once for all the icons that the list takes from this drawing. The list gives the
        // name of a tooltip and the id of the shape to draw for it.
        const SvgSource source(readText(art / "icons" / (std::string(file) + ".svg")));
        for (auto [name, id] : icons.members()) {
            Drawing icon;
            source.draw(icon, id.toText());
            clips.push_back(makeTooltip("tooltip_" + std::string(name), icon));
        }
    }
    for (auto [name, figure] : names["faces"].members()) {
        clips.push_back(makeTooltip("tooltip_" + std::string(name), drawFace(art, figure.toText())));
    }
    return clips;
}

}  // namespace

// 34 across at scale 1, the measure for the sizes given to makePuff.
Drawing drawDust() {
    Drawing ball;
    ball.shape(Path::ellipse({0, 0}, 17, 15), Paint(Paint::ball, Colour(0xfffaf0), Colour(0xe6d3b0)), 2,
               Colour(0xb39a72));
    return ball;
}

// It grows and fades on its way up, and drifts to the right.
Clip makeSmoke() {
    constexpr int puffs = 6;
    Drawing puff;
    const Path cloud =
        Path::ellipse({-12, 3}, 15, 11) + Path::ellipse({11, 4}, 15, 11) + Path::ellipse({0, -5}, 19, 14);
    // Stroked before it is filled, so that the fill hides the lines where the three ellipses
    // overlap.
    puff.stroke(cloud, Colour(0xa9b6c2), 3.4);
    puff.fill(cloud, Paint(Paint::down, Colour(0xffffff), Colour(0xdfe8ee)));
    Clip clip = named("fx_smoke");
    const int picture = clip.add(std::move(puff));
    clip.animations["1"] = animated(90, [=](double share, Frame& sprites) {
        for (int i = puffs; i > 0; --i) {  // the oldest, which is the highest, lies behind
            // In a sixth of the clip each puff ages just enough to take the place of the next, so
            // the smoke repeats without a seam. At a share of 0.25 the ages run from 0.08 for the
            // youngest to 0.92 for the oldest.
            const double age = (std::fmod(share * puffs, 1.0) + i - 1) / puffs;
            // A puff pops up quickly until an age of about 0.06 and then grows slowly to full
            // size. Its opacity reaches zero at the age of 1, so nobody sees the oldest vanish.
            sprites.push_back({picture,
                               placedAt(34 * std::pow(age, 1.6) + 5 * std::sin(age * 7), -104 * age,
                                        std::min(age * 6, 0.32 + 0.68 * age)),
                               1 - std::pow(age, 2.2)});
        }
    });
    return clip;
}

Clip makeFire() {
    Drawing light, flame;
    light.fill(Path::ellipse({0, 0}, 24, 26), Paint::glowing(Colour(0xff8a2e, 0.9)));
    flame.fill(Path("M0,3 C-11,3 -9,-11 -4,-17 C-3,-12 0,-22 1,-31 C6,-22 11,-12 9,-4 C8,1 5,3 0,3 Z"),
               Colour(0xffb02e));
    flame.fill(Path("M0,2 C-6,2 -5,-6 -1,-14 C3,-9 6,-5 5,-1 C4,1 2,2 0,2 Z"), Colour(0xffec9a));
    Clip clip = named("fx_fire");
    const int glow = clip.add(std::move(light)), tongue = clip.add(std::move(flame));
    clip.animations["1"] = animated(48, [=](double share, Frame& sprites) {
        sprites.push_back({glow, placedAt(0, -20, 1 + 0.06 * wave(2 * share)), 0.85 + 0.15 * wave(3 * share)});
        // The middle tongue is the largest and comes last, so it stands in front of the other two.
        for (const auto& [x, size, flickers] : {std::tuple(-9.0, 0.78, 2), {9.0, 0.7, 3}, {0.0, 1.0, 4}}) {
            // Each tongue has its own number of flickers, and its size shifts the beat as well, so
            // that they do not move in step.
            const double high = size * (0.82 + 0.3 * wave(flickers * share + size));
            // Only the height changes, so a tongue stretches up from its foot. The feet stand on a
            // slant: the left one at y 2.3, the right one at -6.3.
            sprites.push_back({tongue, {size, 0, 0, high, x, -0.478 * x - 2}});
        }
    });
    return clip;
}

void planEffects(Plan& plan) {
    const auto art = plan.folder() / "art";
    // Without the list of things none of the three jobs is planned.
    if (!std::filesystem::exists(art / "things.json")) return;
    // The jobs hold the path by value, so they do not depend on this function's local variable.
    plan.add("effects", {art / "things.json", art / "props/things.svg", art / "props/props.svg"}, [=](Output& output) {
        packParticles(output);
        packClips(output, {"effects"}, makeEffects(art));
    });
    auto icons = plan.files("art/icons", "");
    // Tooltips show faces as well, which are drawn from the figures, so those files count as
    // sources of that job too.
    for (auto& file : plan.files("art/figures", "")) icons.push_back(file);
    plan.add("festivities", plan.files("art/figures", ""),
             [=](Output& output) { packClips(output, {"festivities"}, makeFestivities(art)); });
    plan.add("tooltips", icons, [=](Output& output) { packClips(output, {"tooltips"}, makeTooltips(art)); });
}

}  // namespace fern::packer
