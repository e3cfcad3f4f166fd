/*
 * Draws balloons, confetti, fireworks, glows, beams and stars as clips. A maker adds its pictures
 * to a named clip once and keeps the numbers that add() gives. animated() then calls the maker's
 * lambda frame by frame, and the lambda places those pictures by formulas of share, so a frame
 * depends on no frame before it. In the confetti and the streams of stars, fmod spreads the
 * sprites over the cycle, and they wrap while they are faded or small. makeFestivities calls the
 * makers and lends the squirrel figure to two of the balloons.
 */
#include <random>

#include "sandbox/packer/effects/Effects.h"
#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/village/Machinery.h"

namespace fern::packer {
namespace {

// It rises to its origin and sways there until it has come to rest, with a passenger on a swing or without.
Clip makeBalloon(const std::string& name, const Colour& colour, int rise, const Clip* passenger = nullptr) {
    constexpr int frames = 300;
    Drawing balloon;
    // The cords come first, so that what is drawn later covers their ends: with a passenger they
    // reach y = 180, inside the plank that spans 176 to 185.
    balloon.stroke(Path(passenger ? "M0,46 L0,84 L-34,180 M0,84 L34,180" : "M0,46 C-10,70 10,90 0,118"), ink::outline,
                   2);
    balloon.shape(Path("M0,42 L-8,54 L8,54 Z"), colour.lit(0.85));
    balloon.shape(Path("M0,46 C-30,36 -42,8 -40,-12 C-36,-58 36,-58 40,-12 C42,8 30,36 0,46 Z"), Paint::round(colour));
    balloon.stroke(Path("M-26,-12 Q-24,-30 -9,-35"), Colour(0xffffff, 0.7), 5);
    if (passenger) {
        balloon.shape(Path::rounded({-39, 176, 78, 9}, 4), Colour("plank"));
        // The first "hop" frame becomes part of the balloon's own picture, so the passenger sits
        // still and sways along. Its clip must have that animation, with at least one frame.
        drawFrame(balloon, *passenger, passenger->animations.at("hop").frames.front(), placedAt(0, 178, 1.4));
    }

    Clip clip = named("fx_window_balloon_" + name);
    const int picture = clip.add(std::move(balloon));
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        // share * frames is the number of the frame, so rise is the frame of arrival. The cube
        // slows the balloon down: with rise 40 it starts 480 below, is 60 below at frame 20 and at
        // its origin from frame 40 on.
        const double below = 480 * std::pow(1 - std::min(1.0, share * frames / rise), 3);
        // Four swings that shrink to almost nothing by the last frame. rise also shifts their
        // phase, so balloons with different rises do not swing in step.
        const double sway = (1 - share) * std::sin(share * turn * 4 + rise);
        sprites.push_back({picture, Matrix::placed(14 * sway, below, 1, 1, 5 * sway)});
    });
    return clip;
}

// It falls from its origin, without end, and is gone before it reaches what stands below.
Clip makeConfettiRain() {
    Clip clip = named("fx_window_confetti");
    const std::vector<int> papers = addConfettiPapers(clip);
    clip.animations["1"] = animated(150, [=](double share, Frame& sprites) {
        // The same seed in every frame gives a paper the same side and start each time, so that
        // share alone moves it. A generator kept between frames would scatter the papers afresh.
        std::mt19937 random(9);
        std::uniform_real_distribution<double> chance(0, 1);
        for (std::size_t i = 0; i < 12; ++i) {
            // The order of the draws counts: side takes the first number, age the second. When age
            // wraps from 1 to 0, the paper is back at the top.
            const double side = 280 * chance(random) - 140, age = std::fmod(share + chance(random), 1.0);
            const double flutter = std::cos(age * turn * 6 + double(i));
            // The height varies between 0.4 and 1.4, which looks like tumbling and never flattens
            // a paper to nothing. Alpha falls from age 0.8 on and hides the jump back to the top.
            sprites.push_back({papers[i % papers.size()],
                               Matrix::placed(side + 16 * flutter, 250 * age, 1.4, 0.4 + std::abs(flutter), 400 * age),
                               std::min(1.0, 5 * (1 - age))});
        }
    });
    return clip;
}

// Two rings of stars burst, sink and go out; then the sky is empty for a moment.
Clip makeFirework(const std::string& name, const Colour& colour, int frames) {
    constexpr int stars = 20;
    Clip clip = named("fx_firework_" + name);
    const int star = clip.add(drawStar(12, colour));
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        const double age = share * 1.4;
        // age passes 1 at about share 0.71, and the frames after that stay empty: of 44 frames, 32
        // to 43.
        for (int i = 0; i < stars && age < 1; ++i) {
            // Even stars fly 90 out and odd ones 56. Both slow down on the way: at age 0.5 they
            // have covered 0.875 of it.
            const double angle = turn * i / stars, out = (i % 2 ? 56 : 90) * (1 - std::pow(1 - age, 3));
            sprites.push_back({star,
                               placedAt(out * std::cos(angle), out * std::sin(angle) + 26 * age * age, 1 - 0.6 * age),
                               std::min(1.0, 3 * (1 - age))});
        }
    });
    return clip;
}

// --- The lights of the stone circle

// It swells, and is gone in its last frame.
Clip makeMenhirGlow() {
    constexpr int frames = 16;
    Drawing glow;
    glow.fill(Path::ellipse({0, 0}, 28, 28), Paint::glowing(Colour(0xbff6ff, 0.9)));
    Clip clip = named("fx_glow_gacha");
    const int picture = clip.add(std::move(glow));
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        // share ends at 15/16; the factor stretches it to 1, where wave() is back at 0. Without it
        // the last frame would still glow faintly.
        sprites.push_back({picture, {}, wave(share * frames / (frames - 1))});
    });
    return clip;
}

Clip makeTwinkles(const char* name, int stars, double rise) {
    Clip clip = named(name);
    const int star = clip.add(drawStar(9, Colour(0xfff3b0)));
    clip.animations["1"] = animated(40, [=](double share, Frame& sprites) {
        for (int i = 0; i < stars; ++i) {
            const double age = std::fmod(share + double(i) / stars, 1.0);
            sprites.push_back(
                {star, placedAt(18 * std::sin(i * 2.4), 10 * std::cos(i * 1.7) - rise * age, 0.1 + wave(age))});
        }
    });
    return clip;
}

// In the whole animation the wheel turns by one gap between beams, 36 degrees. As the ten beams
// are alike, the loop has no seam, and frames sets the speed: 20 frames give 1.8 degrees a frame.
Clip makeBeams(const char* name, double scale, int frames) {
    constexpr int beams = 10;
    Drawing wheel;
    for (int i = 0; i < beams; ++i)
        wheel.fill(Path("M0,0 L-22,-124 Q0,-132 22,-124 Z").on(Matrix::placed(0, 0, 1, 1, 360.0 * i / beams)),
                   Colour(0xfff3b0, 0.4));
    Clip clip = named(name);
    const int picture = clip.add(std::move(wheel));
    clip.animations["1"] = animated(frames, [=](double share, Frame& sprites) {
        sprites.push_back({picture, Matrix::placed(0, 0, scale, scale, share * 360 / beams)});
    });
    return clip;
}

// --- A hero joins the crew

// Stars fly outwards from a flash, in which the hero appears.
Clip makeHeroPopup() {
    constexpr int stars = 10;
    Drawing light;
    light.fill(Path::ellipse({0, 0}, 120, 140), Paint::glowing(Colour(0xffffff, 0.95)));
    Clip clip = named("fx_hero_popup");
    const int flash = clip.add(std::move(light)), star = clip.add(drawStar(14, Colour("gold")));
    clip.animations["1"] = animated(16, [=](double share, Frame& sprites) {
        sprites.push_back({flash, placedAt(0, 20, 0.2 + share), wave(share)});
        for (int i = 0; i < stars; ++i)
            sprites.push_back(
                {star,
                 placedAt(130 * share * std::cos(turn * i / stars), 20 + 150 * share * std::sin(turn * i / stars), 1),
                 wave(share)});
    });
    // The flash peaks at frame 8, where share is 0.5 and wave() gives 1, so at the label the light
    // is still near its brightest.
    clip.animations["1"].labels[9] = "HERO_SHOW";
    return clip;
}

// They rise on the left of a hero who stands on the origin.
Clip makeHeroStars() {
    constexpr int stars = 5;
    Clip clip = named("fx_hero_stars");
    const int star = clip.add(drawStar(11, Colour("gold")));
    clip.animations["1"] = animated(60, [=](double share, Frame& sprites) {
        for (int i = 0; i < stars; ++i) {
            // Starts a fifth of the cycle apart make a steady stream from y = 20 up to -170.
            const double age = std::fmod(share + double(i) / stars, 1.0);
            sprites.push_back({star, placedAt(-76 + 18 * std::sin(i * 2.4), 20 - 190 * age, 0.1 + wave(age))});
        }
    });
    return clip;
}

}  // namespace

// The numbers hold only for the clip that was passed in. They follow the order of the colours, and
// the list is never empty, so a caller may pick from it with a modulo.
std::vector<int> addConfettiPapers(Clip& clip) {
    std::vector<int> papers;
    for (auto colour : {"heart", "gold", "blue", "leaf", "violet", "energy"}) {
        Drawing paper;
        paper.shape(Path::rounded({-5, -3.4, 10, 6.8}, 1.5), Colour(colour), 1.2, Colour(colour).lit(0.6));
        papers.push_back(clip.add(std::move(paper)));
    }
    return papers;
}

std::vector<Clip> makeFestivities(const std::filesystem::path& art) {
    // Read once for two balloons; makeBalloon uses the pointer only during the call.
    const Clip squirrel = readFigure(art / "figures", "squirrel");
    std::vector<Clip> clips;
    // The number is the frame of arrival. Started together, the balloons come one after another,
    // from red at frame 34 to purple at frame 66.
    clips.push_back(makeBalloon("blue", Colour("blue"), 40));
    clips.push_back(makeBalloon("red", Colour("heart"), 34));
    clips.push_back(makeBalloon("orange", Colour("energy"), 52));
    clips.push_back(makeBalloon("green", Colour("leaf"), 46));
    clips.push_back(makeBalloon("blue_squirrel", Colour("blue"), 60, &squirrel));
    clips.push_back(makeBalloon("purple_squirrel", Colour("violet"), 66, &squirrel));
    clips.push_back(makeConfettiRain());
    clips.push_back(makeFirework("blue", Colour("blue").lit(1.2), 44));
    clips.push_back(makeFirework("purple", Colour("violet").lit(1.2), 52));
    clips.push_back(makeFirework("green", Colour("leaf").lit(1.1), 58));
    clips.push_back(makeFirework("yellow", Colour("gold"), 48));
    clips.push_back(makeMenhirGlow());
    clips.push_back(makeTwinkles("fx_shining_star", 3, 0));
    clips.push_back(makeTwinkles("fx_altar_gacha", 6, 50));
    clips.push_back(makeBeams("fx_spinning_beams", 1, 20));
    clips.push_back(makeBeams("fx_hero_glow", 1.3, 40));
    clips.push_back(makeHeroPopup());
    clips.push_back(makeHeroStars());
    return clips;
}

}  // namespace fern::packer
