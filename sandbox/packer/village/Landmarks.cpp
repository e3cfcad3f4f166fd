/*
 * Draws the landmarks: a lighthouse with a pulsing light, and two pieces of an aqueduct. The
 * lighthouse is set out directly in screen units with its foot at the origin, while the aqueduct
 * is built in tiles and projected, with its far corner at the origin until makeAqueduct centres
 * it. Its two sceneries, lake and wood, call drawArches between what lies behind the wall and what
 * lies before it. Everything is painted from back to front, so moving a call changes what hides
 * what.
 */
#include "sandbox/packer/village/Landmarks.h"

#include <cmath>

#include <cairo.h>

#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

// --- The lighthouse

Drawing drawLighthouse() {
    Drawing tower;
    tower.shadow(Path::ellipse({34, 4}, 74, 20), 9, 0.32);
    // These stones lie behind the tower; the second group, painted last, covers its foot.
    for (auto [x, y, wide, high, seed] :
         {std::tuple(-62.0, 0.0, 46.0, 34.0, 3u), {-34.0, -10.0, 40.0, 30.0, 5u}, {52.0, -6.0, 58.0, 44.0, 7u}})
        drawStone(tower, {x, y}, wide, high, Colour("stone").lit(1.02), seed);

    const Path walls("M-34,0 Q0,13 34,0 L22,-170 Q0,-164 -22,-170 Z");
    tower.fill(walls, Paint::standing(Colour("wall")));
    // The walls narrow from 34 at the foot to 22 at the top on either side. The red bands are 50
    // and rely on this clip to follow the slope.
    tower.clip(walls);
    for (const double top : {-138.0, -74.0})
        tower.fill(Path("M-50,0 Q0,14 50,0 L50,30 Q0,44 -50,30 Z").moved(0, top), Paint::standing(Colour("red")));
    tower.unclip();
    // Stroked once the clip is gone, which would cut off the outer half of the line, and after the
    // bands, which would cover the inner half.
    tower.stroke(walls, ink::outline, 2.6);
    tower.shape(Path("M-10,6 L-10,-22 Q0,-34 10,-22 L10,6 Q0,8 -10,6 Z"), Paint::lit(Colour("wood")), 2.2);
    tower.shape(Path::ellipse({2, -88}, 6, 8), Colour(0x8fd3e8), 2.2);

    // The lamp room comes first, so that the gallery hides its lower edge and the roof its upper
    // one.
    tower.shape(Path::rounded({-17, -208, 34, 36}, 3), Paint(Paint::across, Colour(0xfff08a), Colour("gold")), 2.4);
    tower.stroke(Path::line({{0, -207}, {0, -174}}), ink::outline, 1.6);
    tower.shape(Path("M-31,-180 Q0,-170 31,-180 L31,-170 Q0,-159 -31,-170 Z"), Paint::standing(Colour("wood")), 2.2);
    tower.shape(Path("M-26,-206 Q0,-198 26,-206 L0,-238 Z"), Paint::standing(Colour("red")), 2.4);
    tower.shape(Path::ellipse({0, -240}, 4, 4), Paint::round(Colour("gold")), 1.8);

    for (auto [x, y, wide, high, seed] :
         {std::tuple(-48.0, 18.0, 62.0, 40.0, 4u), {0.0, 26.0, 48.0, 28.0, 6u}, {40.0, 22.0, 36.0, 22.0, 9u}})
        drawStone(tower, {x, y}, wide, high, Colour("stone").lit(1.1), seed);
    return tower;
}

// Its light swells and fades.
Clip makeLighthouse() {
    Clip clip = named("expansion_fog_sealight");
    Drawing glow;
    glow.fill(Path::ellipse({0, 0}, 60, 60), Paint::glowing(Colour(0xfff08a, 0.75)));
    const int tower = clip.add(drawLighthouse()), light = clip.add(std::move(glow));
    clip.animations["1"] = animated(120, [=](double share, Frame& sprites) {
        // The glow sits at -190, the middle of the lamp room, which reaches from -208 to -172.
        sprites = {{tower, {}}, {light, placedAt(0, -190, 0.7 + 0.7 * wave(share))}};
    });
    return clip;
}

// --- The aqueduct: a thick wall along y, on footings

constexpr double span = 1.15, thick = 0.42, high = 1.75, foot = 0.1, from = 0.2, to = span - from, spring = 0.95;

// Under the even-odd rule, what lies inside both the outer shape and the hole stays unpainted,
// whichever way the paths run. The winding rule is put back afterwards for the fills that follow.
void fillAround(Drawing& drawing, const Path& path, const Paint& paint) {
    cairo_set_fill_rule(drawing.context(), CAIRO_FILL_RULE_EVEN_ODD);
    drawing.fill(path, paint);
    cairo_set_fill_rule(drawing.context(), CAIRO_FILL_RULE_WINDING);
}

// Its near end lies at `corner`.
void drawArch(Drawing& drawing, double corner) {
    const Colour stone("stone");
    Path hole;
    hole.moveTo({from, foot});
    hole.lineTo({from, spring});
    hole.curveTo({from, spring + 0.46}, {to, spring + 0.46}, {to, spring});
    hole.lineTo({to, foot});
    hole.close();
    const Matrix front = rightFace({thick, corner, 0}), back = rightFace({0, corner, 0});

    drawing.clip(hole.on(front));  // through the arch one sees how thick the wall is
    // Within the front opening, everything except the back opening is painted: that is the inner
    // side of the wall. Where both openings overlap, the scenery behind stays visible.
    fillAround(drawing, Path::rounded(hole.on(front).bounds().grown(60), 0.1) + hole.on(back),
               Paint(Paint::down, stone.lit(0.56), stone.lit(0.74)));
    drawing.stroke(hole.on(back), ink::outline, 1.6);
    drawing.unclip();

    fillAround(drawing, (Path::polygon({{0, foot}, {0, high}, {span, high}, {span, foot}}) + hole).on(front),
               Paint(Paint::slanted, stone.lit(0.98), stone.lit(0.74)));
    drawing.stroke(hole.on(front), ink::outline, 2.4);
    for (int i = 0; i <= 8; ++i) {  // the stones of the arch
        // The joints follow the curve of the opening. Such a curve rises three quarters of the way
        // to its control points, 0.75 * 0.46 = 0.345, and that is 0.92 of the radius 0.375.
        // Changing one number means changing the other.
        const double c = std::cos(turn / 16 * i), s = 0.92 * std::sin(turn / 16 * i), r = (to - from) / 2;
        drawing.stroke(
            Path::line({{span / 2 + r * c, spring + r * s}, {span / 2 + (r + 0.12) * c, spring + (r + 0.12) * s}})
                .on(front),
            stone.lit(0.55), 1.5);
    }
}

void drawArches(Drawing& drawing, int arches) {
    const Colour stone("stone");
    const double near = arches * span, top = high + 0.13;
    // One footing more than there are arches, since neighbours share theirs. The wall starts at
    // 0.1, just below their top at 0.12, so no gap shows.
    for (int i = 0; i <= arches; ++i)
        drawBox(drawing, {-0.1, i * span - 0.22, thick + 0.1, i * span + 0.22, 0, 0.12}, stone.lit(0.9));
    // From the far arch to the near one; each is given its near end, so the first gets one `span`
    // and not 0.
    for (int i = 0; i < arches; ++i) drawArch(drawing, (i + 1) * span);
    drawing.stroke(Path::line({{0, foot}, {0, high}, {near, high}, {near, foot}}).on(rightFace({thick, near, 0})),
                   ink::outline, 2.6);
    drawing.shape(flat({{0, near, foot}, {thick, near, foot}, {thick, near, high}, {0, near, high}}),
                  Paint(Paint::down, stone.lit(1.14), stone.lit(0.9)), 2.4);
    drawBox(drawing, {-0.06, -0.05, thick + 0.06, near + 0.05, high, 0.13}, stone.lit(1.06));
    drawing.shape(flat({{0.07, 0, top}, {thick - 0.07, 0, top}, {thick - 0.07, near, top}, {0.07, near, top}}),
                  Colour(0x8fd0ee), 1.8);
}

void plant(Drawing& drawing, const Tree& tree, double x, double y) {
    const Point at = project({x, y, 0});
    drawing.draw(wholeTree(tree), placedAt(at.x, at.y));
}

// Around its middle.
Clip makeAqueduct(const char* name, int arches, void (*drawAround)(Drawing& drawing, double near)) {
    Drawing sight, whole;
    drawAround(sight, arches * span);
    // The middle of the ground plan, without the height, is moved to the origin. For two arches
    // that is the point (0.21, 1.15).
    const Point middle = project({thick / 2, arches * span / 2, 0});
    whole.draw(sight, placedAt(-middle.x, -middle.y));
    Clip clip = named(name);
    clip.addStill("1", std::move(whole));
    return clip;
}

// From the hills: its far end lies among trees.
void drawInWood(Drawing& drawing, double near) {
    drawGroundShadow(drawing, {0, 0, thick, near, 0, high * 0.8});
    plant(drawing, {.shape = "wide", .leaves = Colour(0x5c9f3f), .size = 1.1}, -0.8, 0.2);
    // Gets the number of arches back from the length. Adding a half guards against a quotient just
    // under the whole number, which the cast would cut down by one.
    drawArches(drawing, int(near / span + 0.5));
    // These trees have a larger x than the wall is thick, so they stand before it and come after
    // the arches.
    plant(drawing, {.shape = "conifer", .leaves = Colour("pine"), .size = 1.15}, 0.9, -0.1);
    plant(drawing, {.size = 1.1}, 0.7, 0.6);
    for (auto [x, y, wide] : {std::tuple(-0.3, near + 0.35, 40.0), {0.3, near + 0.5, 26.0}, {0.75, near + 0.3, 22.0}}) {
        const Point at = project({x, y, 0});
        drawStone(drawing, at, wide, wide * 0.7, Colour("stone"), unsigned(wide));
    }
}

// What is left of it in the lake: its last arches, on an islet.
void drawInLake(Drawing& drawing, double near) {
    // The outline of the islet, pushed outwards by `out` or drawn in when it is negative. Its
    // points move by about the same amount, though not all of them along both axes.
    const auto shore = [&](double out) {
        return Path::smooth({project({-0.5 - out, -0.6 - out, 0}), project({0.9 + out, -0.7 - out, 0}),
                             project({1.1 + out, near * 0.45, 0}), project({1.2 + out, near + 0.7 + out, 0}),
                             project({-0.2, near + 0.9 + out, 0}), project({-0.8 - out, near * 0.6, 0})});
    };
    const Colour blue("water");
    // Largest first: shallow water, surf, sand and grass, each leaving a ring of the one before.
    drawing.fill(shore(0.42), blue.lit(1.14));
    drawing.fill(shore(0.22), blue.mixed(Colour(0xffffff), 0.5));
    drawing.shape(shore(0.16), Colour("#e6cf98"), 2, Colour("#e6cf98").lit(0.78));
    drawing.shape(shore(-0.12), Colour("grass"), 2, Colour("grass").lit(0.78));
    drawGroundShadow(drawing, {0, 0, thick, near, 0, 0.9});
    drawArches(drawing, int(near / span + 0.5));
    for (auto [x, y, wide] : {std::tuple(0.1, near + 0.42, 38.0), {0.62, near + 0.5, 26.0}, {0.85, 0.2, 30.0}}) {
        const Point at = project({x, y, 0});
        drawStone(drawing, at, wide, wide * 0.7, Colour("stone"), unsigned(wide));
    }
}

}  // namespace

std::vector<Clip> makeLandmarks() {
    std::vector<Clip> clips;
    clips.push_back(makeLighthouse());
    // The number of arches sets the length and, with it, the place of everything that the scenery
    // puts at the near end.
    clips.push_back(makeAqueduct("expansion_fog_aqueduct_start", 2, drawInLake));
    clips.push_back(makeAqueduct("expansion_fog_aqueduct_end", 4, drawInWood));
    return clips;
}

}  // namespace fern::packer
