/*
 * Turns SVG drawings into animated clips: one per row of a JSON table, and five with motions of
 * their own. makeThings reads the sources once and hands them to the makers. add() puts one
 * drawing into a clip as a picture and returns its number, and the lambdas given to animated()
 * move these pictures by share. What moves apart, such as a box and its lid, is therefore a
 * picture of its own. Where a clip has points, they are set after its frames, since assigning an
 * animation would wipe them.
 */
#include <algorithm>

#include "platform/io/Formats.h"
#include "sandbox/packer/effects/Effects.h"
#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/paint/SvgSource.h"

namespace fern::packer {
namespace {

int add(Clip& clip, const SvgSource& things, const std::string& id) {
    Drawing drawing;
    things.draw(drawing, id);
    return clip.add(std::move(drawing));
}

// What lies under and over a thing does not bob with it.
Clip makeThing(const std::string& name, const Value& row, const SvgSource& things, const SvgSource& props) {
    Clip clip = named(name);
    Drawing drawing;
    // The things are searched first; the props serve an id that they lack.
    const std::string id = row["drawing"].toText();
    (things.has(id) ? things : props).draw(drawing, id);
    const double scale = row["scale"].toReal(1), bob = row["bob"].toReal();
    // The bounds must be read before the drawing is moved away below. The anchor lies 6 above the
    // scaled top: a drawing that starts at y = -40, with scale 0.5, gets -26.
    const ClipPoint anchor{"meta_gui_anchor", {0, drawing.bounds().y * scale - 6}};
    const int picture = clip.add(std::move(drawing));
    // -1 stands for a row without such a drawing, and the frames then skip it.
    const int under = row.has("under") ? add(clip, things, row["under"].toText()) : -1;
    const int over = row.has("over") ? add(clip, things, row["over"].toText()) : -1;
    std::vector<std::string> animations;
    for (auto& animation : row["animations"].items()) animations.push_back(animation.toText());
    if (animations.empty()) animations = {"1"};
    for (auto& animation : animations) {
        // The row's animations differ in name only. Without a bob a single still frame is enough;
        // with one, the thing is highest at frame 45 of 90.
        auto& made = clip.animations[animation] = animated(bob > 0 ? 90 : 1, [=](double share, Frame& sprites) {
            if (under >= 0) sprites.push_back({under, placedAt(0, 0, scale)});
            sprites.push_back({picture, placedAt(0, -bob * wave(share), scale)});
            if (over >= 0) sprites.push_back({over, placedAt(0, 0, scale)});
        });
        made.points = {anchor, {"tile", {0, 0}}};
    }
    return clip;
}

Clip makeFishingPond(const SvgSource& things) {
    Clip clip = named("fishing_pond");
    const int ripple = add(clip, things, "ripples"), leaping = add(clip, things, "leaping_fish");
    auto& animation = clip.animations["1"] = animated(90, [=](double share, Frame& sprites) {
        // Two rings half a cycle apart: as one wraps, it has faded away, while the other is
        // halfway out.
        for (double shift : {0.0, 0.5}) {
            const double age = std::fmod(share + shift, 1.0);
            sprites.push_back({ripple, placedAt(0, 0, 0.35 + 0.8 * age), 1 - age});
        }
        // The leap takes frames 0 to 35 of 90. It runs from x = -26 to 26 and is 44 high in the
        // middle, where the fish lies level between its tilts of -50 and 50 degrees.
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
    const int shut = add(clip, things, "squirrel_box"), gone = add(clip, things, "squirrel_box_open");
    for (int idle = 1; idle <= 3; ++idle) {
        clip.animations["idle" + std::to_string(idle)] = animated(45, [=](double share, Frame& sprites) {
            // Four shakes die away over the first half. The shear moves a point sideways in
            // proportion to its height, so the foot at y = 0 stays put; idle3 leans three times as
            // far as idle1.
            const double shake = share < 0.5 ? 0.05 * idle * std::sin(share * turn * 8) * (0.5 - share) * 2 : 0;
            sprites.push_back({shut, {1, 0, shake, 1, 0, 0}});
        });
    }
    clip.animations["open"] = animated(72, [=](double share, Frame& sprites) {  // while the animals get away
        // In frames 0 to 7 the shut box stretches and gets thinner; from frame 8 on the open one
        // stands still.
        const double jump = share < 0.1 ? 0.12 * std::sin(share / 0.1 * turn / 2) : 0;
        sprites.push_back({share < 0.1 ? shut : gone, {1 - jump, 0, 0, 1 + jump, 0, 0}});
    });
    for (auto& [name, animation] : clip.animations) animation.points = {{"meta_gui_anchor", {0, -62}}};
    return clip;
}

Clip makeSquirrelGift(const SvgSource& things) {
    Clip clip = named("squirrel_gift");
    const int cloth = add(clip, things, "parachute"), box = add(clip, things, "gift"), dust = clip.add(drawDust());
    clip.animations["flight"] = animated(40, [=](double share, Frame& sprites) {
        // Cloth and box share one matrix, so they stay joined as they swing.
        const Matrix swing = Matrix::placed(0, 0, 1, 1, 9 * std::sin(share * turn));
        sprites.push_back({cloth, swing});
        sprites.push_back({box, swing});
    });
    clip.animations["landing"] = animated(14, [=](double share, Frame& sprites) {
        // The cloth shrinks and slides aside, and is left out from frame 10 of 14 on. The box
        // lands at 1.2 times its width and 0.8 times its height, and eases back.
        if (share < 0.7) sprites.push_back({cloth, {1 - share, 0, 0, 1 - share, 30 * share, 20 * share}});
        sprites.push_back({box, {1 + 0.2 * (1 - share), 0, 0, 1 - 0.2 * (1 - share), 0, 0}});
    });
    clip.animations["idle"] = animated(60, [=](double share, Frame& sprites) {
        // Three whole shakes fill the first 0.3, so the shear is back at 0 when it stops.
        sprites.push_back({box, {1, 0, share < 0.3 ? 0.08 * std::sin(share * turn * 10) : 0, 1, 0, 0}});
    });
    clip.animations["boom"] = animated(16, [=](double share, Frame& sprites) {
        if (share < 0.25) sprites.push_back({box, placedAt(0, 0, 1 + share)});
        for (int i = 0; i < 8; ++i) {
            // The square root throws the dust out fast and then slows it. Its size starts at 0.31
            // and shrinks to nothing by the last frame, as min() holds the angle at half a turn
            // from share 0.9 on.
            const double out = 46 * std::sqrt(share), size = std::sin(std::min(1.0, share + 0.1) * turn / 2);
            sprites.push_back(
                {dust, placedAt(out * std::cos(turn * i / 8), -18 + out * 0.7 * std::sin(turn * i / 8), size)});
        }
    });
    for (auto& [name, animation] : clip.animations) animation.points = {{"meta_gui_anchor", {0, -50}}};
    return clip;
}

// Its lid swings up around its far corner, and then all of it fades.
Clip makeOldChest(const SvgSource& things) {
    Clip clip = named("old_chest");
    const int chest = add(clip, things, "chest"), lid = add(clip, things, "chest_lid");
    clip.animations["1"] = animated(1, [=](double, Frame& sprites) { sprites = {{chest, {}}, {lid, {}}}; });
    clip.animations["open"] = animated(40, [=](double share, Frame& sprites) {
        // The doubled share stops at 0.5, where wave() is 1, so the lid is up from frame 10 of 40
        // and stays there. Alpha falls after frame 30.
        const double lift = wave(std::min(share * 2, 0.5)), alpha = std::min(1.0, (1 - share) * 4);
        sprites.push_back({chest, {}, alpha});
        // The first matrix takes the hinge at (36, -20) to the origin; the second turns the lid
        // there and puts it back. With lift 0 they cancel out, so "open" begins just as "1" looks.
        sprites.push_back({lid, placedAt(-36, 20).then(Matrix::placed(36, -20 - 8 * lift, 1, 1, 38 * lift)), alpha});
    });
    return clip;
}

// It rattles, and then its lid flies off.
Clip makeSurpriseBox(const SvgSource& things) {
    Clip clip = named("surprise_box");
    Drawing ground;
    ground.shadow(Path::ellipse({5, 2}, 26, 9), 5, 0.3);
    const int shadow = clip.add(std::move(ground));
    const int box = add(clip, things, "surprise_box"), lid = add(clip, things, "surprise_lid");
    auto& animation = clip.animations["1"] = animated(30, [=](double share, Frame& sprites) {
        // flight is 0 up to frame 12 and reaches 1 at share 0.96, so of the 30 frames only the
        // last shows no lid.
        const double flight = std::max(0.0, (share - 0.4) / 0.56);
        // By share 0.4 three whole shakes are done, so the box is upright when the lid leaves.
        const Matrix rattle{1, 0, flight > 0 ? 0 : 0.12 * std::sin(share * turn * 7.5), 1, 0, 0};
        // At flight 0 this only lifts the lid by 31 onto the box. It then spins as it climbs, is
        // highest at about flight 0.71 and starts to drop.
        const Matrix thrown = Matrix::placed(46 * flight, -31 - 80 * std::sin(flight * 2.2), 1, 1, 110 * flight);
        sprites = {{shadow, {}}, {box, rattle}};
        if (flight < 1) sprites.push_back({lid, thrown.then(rattle), std::min(1.0, 3 * (1 - flight))});
    });
    animation.points = {{"meta_gui_anchor", {0, -54}}, {"tile", {0, 0}}};
    return clip;
}

}  // namespace

std::vector<Clip> makeThings(const std::filesystem::path& art) {
    const SvgSource things(readText(art / "props/things.svg")), props(readText(art / "props/props.svg"));
    const Value table = readJson(readText(art / "things.json"));
    std::vector<Clip> clips;
    // The key of a row becomes the name of its clip.
    for (auto [name, row] : table.members()) clips.push_back(makeThing(std::string(name), row, things, props));
    clips.push_back(makeFishingPond(things));
    clips.push_back(makeSquirrelBox(things));
    clips.push_back(makeSquirrelGift(things));
    clips.push_back(makeOldChest(things));
    clips.push_back(makeSurpriseBox(things));
    return clips;
}

}  // namespace fern::packer
