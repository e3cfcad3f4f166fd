/*
 * Draws the pieces that join up with their neighbours, namely paths, rivers, fences and hedges,
 * and the gates and bridges that come in two directions. makeJoins pairs each kind with its list
 * of joins and a drawing function; joined then draws one still for every join and files it under
 * the join's name, while crossing does so for the two axes. Paths and rivers are built from the
 * same overlapping bands, and a bridge starts from a finished river tile. Fences, hedges, gates
 * and bridges have height, so they are painted from the far side to the near one. planJoins hands
 * the whole set to the plan as one step.
 */
#include <cmath>
#include <functional>
#include <random>

#include "platform/io/Formats.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Joins.h"
#include "sandbox/packer/village/Plants.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

// Everything is drawn in tiles around the middle of its own tile: x runs east, y south.
const Matrix ground = floorAt({0, 0, 0});
// Slightly larger than a tile, by 0.012 on each side, so that neighbouring pieces overlap a little
// instead of meeting exactly at the edge.
const Path wholeTile = flat({{-0.512, -0.512, 0}, {0.512, -0.512, 0}, {0.512, 0.512, 0}, {-0.512, 0.512, 0}});

// A band from the middle to each side that has a neighbour, and whole corners in yards. One that ends here does so
// `tip` beyond the middle: what lies on land for sale goes on behind the tile's edge.
std::vector<Path> bands(const Neighbours& near, double half, double tip) {
    // The middle square is there for every join, even for one without neighbours.
    std::vector<Rectangle> areas = {{-half, -half, 2 * half, 2 * half}};
    // A band runs from the far side of the middle square to 0.6, past the clip at 0.512, so its
    // rounded end is almost wholly cut away. With a `half` of 0.34 it is 0.94 long.
    const double far = 0.6, reach = far + half;
    const int sides = near.n + near.e + near.s + near.w;
    // A dead end grows away from its only neighbour. With just a northern one, a `half` of 0.34
    // and a `tip` of 0.13, this area covers y from 0 to 0.47.
    if (sides == 1 && (near.n || near.s)) areas.push_back({-half, near.n ? 0 : -half - tip, 2 * half, half + tip});
    if (sides == 1 && (near.e || near.w)) areas.push_back({near.w ? 0 : -half - tip, -half, half + tip, 2 * half});
    if (near.n) areas.push_back({-half, -far, 2 * half, reach});
    if (near.s) areas.push_back({-half, -half, 2 * half, reach});
    if (near.w) areas.push_back({-far, -half, reach, 2 * half});
    if (near.e) areas.push_back({-half, -half, reach, 2 * half});
    // A corner square reaches to 0.6 on two sides and so fills the gap between their two bands.
    if (near.ne) areas.push_back({-half, -far, reach, reach});
    if (near.es) areas.push_back({-half, -half, reach, reach});
    if (near.sw) areas.push_back({-far, -half, reach, reach});
    if (near.wn) areas.push_back({-far, -far, reach, reach});
    std::vector<Path> paths;
    for (auto& area : areas) paths.push_back(Path::rounded(area, 0.13).on(ground));
    return paths;
}

// Used on all the bands before any is filled: they overlap, and the fills then hide the strokes
// inside, which leaves one outline around the whole shape.
void strokeAll(Drawing& drawing, const std::vector<Path>& paths, const Colour& colour, double width) {
    for (auto& path : paths) drawing.stroke(path, colour, width);
}

void fillAll(Drawing& drawing, const std::vector<Path>& paths, const Colour& colour) {
    for (auto& path : paths) drawing.fill(path, colour);
}

// Tells whether a point lies on the shape that `bands` makes, leaving out the tip of a dead end.
// Outside the middle square, the side or corner that the point lies towards decides: with a `half`
// of 0.3, (0.1, -0.4) is inside only if there is a northern neighbour.
bool isInside(const Neighbours& near, double half, double x, double y) {
    const bool isMiddleX = std::abs(x) < half, isMiddleY = std::abs(y) < half;
    if (isMiddleX && isMiddleY) return true;
    if (isMiddleX) return y < 0 ? near.n : near.s;
    if (isMiddleY) return x < 0 ? near.w : near.e;
    return x > 0 ? (y < 0 ? near.ne : near.es) : (y < 0 ? near.wn : near.sw);
}

Drawing drawPath(const Neighbours& near, const Colour& colour, bool isPaved) {
    constexpr double half = 0.34, tip = 0.13;
    Drawing drawing;
    drawing.clip(wholeTile, Drawing::Edge::hard);
    const auto shape = bands(near, half, tip);
    strokeAll(drawing, shape, colour.lit(0.8), 5);
    fillAll(drawing, shape, colour);

    // Stones lie in a grid that runs on from tile to tile.
    std::mt19937 random(11);
    std::uniform_real_distribution<double> chance(-1, 1);
    const int count = isPaved ? 6 : 4;
    for (int i = 0; i < count; ++i) {
        for (int j = 0; j < count; ++j) {
            // Stones start half a step from the edge, so the spacing holds across the border: with
            // 4 to a tile the last is at 0.375 and the next tile's first at 0.625, one step of
            // 0.25 further.
            const double step = 1.0 / count, shift = isPaved ? 0.02 : 0.09;
            const double x = (i + 0.5) * step - 0.5 + shift * chance(random);
            const double y = (j + 0.5) * step - 0.5 + shift * chance(random);
            const double size = isPaved ? 0.062 + 0.008 * chance(random) : 0.036 + 0.014 * chance(random);
            const double light = 1 + 0.08 * chance(random);
            // The test comes after all the random numbers for this stone have been drawn. Skipping
            // earlier would shift the sequence, and the same stone would then differ from one join
            // to the next. Taking 0.9 of its size off `half` lets a stone pass the path's edge by
            // no more than a hair.
            if (!isInside(near, half - size * 0.9, x, y)) continue;
            const auto stone = Path::ellipse({x, y}, size * 1.05, size).on(ground);
            drawing.shape(stone, colour.lit(isPaved ? light * 1.1 : light * 0.93), 1.3, colour.lit(0.72));
        }
    }
    drawing.unclip();
    return drawing;
}

Drawing drawRiver(const Neighbours& near) {
    Drawing drawing;
    drawing.clip(wholeTile, Drawing::Edge::hard);
    // Three widths lie on top of each other: bank, water and a lighter middle. Each covers most of
    // the last, so 0.09 of the bank is left showing on either side.
    const auto banks = bands(near, 0.42, 0.05), water = bands(near, 0.33, 0.05);
    const Colour bank("#c9b07a"), blue("water");
    strokeAll(drawing, banks, Colour("grass").lit(0.78), 4);
    fillAll(drawing, banks, bank);
    strokeAll(drawing, water, blue.lit(0.7), 4);
    fillAll(drawing, water, blue);
    fillAll(drawing, bands(near, 0.2, 0.05), blue.lit(1.1));
    for (auto [x, y] : {std::pair(-0.1, -0.06), {0.08, 0.1}}) {
        drawing.stroke(Path::line({{x - 0.07, y}, {x + 0.07, y}}).on(ground), Colour(0xffffff, 0.7), 2);
    }
    drawing.unclip();
    return drawing;
}

// --- Fences: a post in the middle and rails to the neighbours, the far ones first

struct Rail {
    bool isThere;
    Point3 to;
};

// The order is that of painting and not that of Neighbours: north and west lie behind the post,
// east and south in front. drawFence relies on these positions.
std::vector<Rail> railsOf(const Neighbours& near) {
    return {{near.n, {0, -0.5, 0}}, {near.w, {-0.5, 0, 0}}, {near.e, {0.5, 0, 0}}, {near.s, {0, 0.5, 0}}};
}

void drawRail(Drawing& drawing, const Point3& to, const Colour& wood) {
    for (double z : {0.14, 0.28}) {
        const auto rail = Path::line({project({0, 0, z}), project({to.x, to.y, z})});
        drawing.stroke(rail, ink::outline, 8);
        // Rails along y are darker, like the faces that look right.
        drawing.stroke(rail, wood.lit(to.x != 0 ? 1 : 0.84), 4.6);
    }
    // A picket halfway along the rail, painted last so that it covers both bars.
    const Point3 middle = to * 0.5;
    drawBox(drawing, {middle.x - 0.03, middle.y - 0.03, middle.x + 0.03, middle.y + 0.03, 0, 0.36}, wood, 1.8);
}

Drawing drawFence(const Neighbours& near) {
    const Colour wood("plank");
    Drawing drawing;
    drawing.shadow(Path::ellipse({5, 2}, 13, 5), 5, 0.26);
    const auto rails = railsOf(near);
    for (int i : {0, 1}) {
        if (rails[std::size_t(i)].isThere) drawRail(drawing, rails[std::size_t(i)].to, wood);
    }
    drawBox(drawing, {-0.05, -0.05, 0.05, 0.05, 0, 0.44}, wood.lit(1.05), 2);
    for (int i : {2, 3}) {
        if (rails[std::size_t(i)].isThere) drawRail(drawing, rails[std::size_t(i)].to, wood);
    }
    return drawing;
}

Drawing drawHedge(const Neighbours& near) {
    Drawing drawing;
    drawing.shadow(Path::ellipse({7, 3}, 24, 10), 6, 0.3);
    const Colour green("#5c9f3f");
    // The seed also sets the light: 3 gives 1.07 and 4 gives 0.98. Each place has its own fixed
    // seed, so a puff looks the same in every join.
    auto puff = [&](double x, double y, unsigned seed) {
        const Point p = project({x, y, 0.16});
        drawPuff(drawing, p, 19, green.lit(0.98 + 0.03 * (seed % 4)), seed, 0.9);
    };
    if (near.n) puff(0, -0.36, 3);
    if (near.w) puff(-0.36, 0, 4);
    puff(0, 0, 5);
    if (near.e) puff(0.36, 0, 6);
    if (near.s) puff(0, 0.36, 7);
    return drawing;
}

Drawing drawGate(bool isAlongX) {
    Drawing drawing;
    const Colour wood("plank");
    // The end at -0.5 is the far one on either axis, so its post is painted first and the near
    // post last, over the ends of the bars.
    const Point3 from = isAlongX ? Point3{-0.5, 0, 0} : Point3{0, -0.5, 0}, to = from * -1.0;
    auto post = [&](const Point3& p) {
        drawBox(drawing, {p.x * 0.8 - 0.055, p.y * 0.8 - 0.055, p.x * 0.8 + 0.055, p.y * 0.8 + 0.055, 0, 0.62},
                wood.lit(0.92), 2);
    };
    post(from);
    // The posts stand at 0.8 of the way out, that is at -0.4 and 0.4. The face starts at the far
    // one and is measured in tiles, so 0.8 along it is the near post.
    const Matrix face = surface(from * 0.8, to - from, {0, 0, 1});
    for (double u : {0.1, 0.26, 0.42, 0.58, 0.74}) {
        drawing.shape(Path::rounded({u * 0.8, 0.06, 0.08, 0.34}, 0.03).on(face), Paint::lit(wood.lit(1.08)), 1.8);
    }
    for (double v : {0.13, 0.31}) {
        const auto bar = Path::line({{0.04, v}, {0.76, v}}).on(face);
        drawing.stroke(bar, ink::outline, 7);
        drawing.stroke(bar, wood, 3.8);
    }
    post(to);
    return drawing;
}

// Planks over the water that flows along the named axis.
Drawing drawBridge(bool flowsAlongX) {
    // The order is north, east, south, west: water along x joins east and west, other water north
    // and south.
    Drawing drawing = drawRiver({!flowsAlongX, flowsAlongX, !flowsAlongX, flowsAlongX});
    // `along` is the way one walks, which crosses the water: y when the river flows along x.
    auto at = [&](double along, double across, double z) {
        return flowsAlongX ? Point3{across, along, z} : Point3{along, across, z};
    };
    // The height of the deck: 0.06 at both ends, where `along` is -0.5 or 0.5, and 0.18 in the
    // middle.
    auto arch = [](double along) { return 0.06 + 0.12 * (1 - 4 * along * along); };
    const Colour wood("plank");
    auto railing = [&](double across) {
        for (double along : {-0.46, 0.0, 0.46}) {
            const auto post =
                Path::line({project(at(along, across, arch(along))), project(at(along, across, arch(along) + 0.3))});
            drawing.stroke(post, ink::outline, 8);
            drawing.stroke(post, wood.lit(0.9), 4.6);
        }
        std::vector<Point> rail;
        for (int i = 0; i <= 6; ++i) rail.push_back(project(at(-0.5 + i / 6.0, across, arch(-0.5 + i / 6.0) + 0.27)));
        drawing.stroke(Path::smooth(rail, false), ink::outline, 8);
        drawing.stroke(Path::smooth(rail, false), wood.lit(1.08), 4.6);
    };
    // The far railing comes before the planks, which cover the feet of its posts, and the near one
    // after them.
    railing(-0.27);
    constexpr int planks = 9;
    for (int i = 0; i < planks; ++i) {
        // Each plank takes 0.92 of its ninth, and the river shows through the rest.
        const double a = -0.5 + double(i) / planks, b = a + 0.92 / planks;
        drawing.shape(flat({at(a, -0.3, arch(a)), at(b, -0.3, arch(b)), at(b, 0.3, arch(b)), at(a, 0.3, arch(a))}),
                      wood.lit(i % 2 ? 1.04 : 1.14), 1.7);
    }
    railing(0.27);
    return drawing;
}

Clip joined(const std::string& name, const std::vector<Join>& joins,
            const std::function<Drawing(const Neighbours&)>& draw) {
    // Drawings have the middle of their tile at the origin, which is why "tile" is (0, 0) in each
    // of them.
    Clip clip = named(name);
    for (auto& join : joins) {
        clip.addStill(join.animation, draw(join.neighbours), {{"tile", {0, 0}}, {"meta_gui_anchor", {0, -44}}});
    }
    return clip;
}

Clip crossing(const std::string& name, Drawing (*draw)(bool)) {
    Clip clip = named(name);
    // `true` means the x axis, but of different things: a gate itself stands along x, while under
    // a bridge it is the river that runs so and one walks along y.
    clip.addStill("ew", draw(true), {{"tile", {0, 0}}, {"meta_gui_anchor", {0, -60}}});
    clip.addStill("ns", draw(false), {{"tile", {0, 0}}, {"meta_gui_anchor", {0, -60}}});
    return clip;
}

}  // namespace

std::vector<Clip> makeJoins() {
    const Colour dirt("path"), paving("#cbbfa8");
    std::vector<Clip> clips;
    clips.push_back(joined("path_dirt", pathJoins(), [&](auto& near) { return drawPath(near, dirt, false); }));
    clips.push_back(joined("path_stone", pathJoins(), [&](auto& near) { return drawPath(near, paving, true); }));
    // From here on only sides count. The corner flags stay false, so `bands` adds no yards to a
    // river.
    clips.push_back(joined("river", sideJoins(), drawRiver));
    clips.push_back(joined("fence_wood", sideJoins(), drawFence));
    clips.push_back(joined("hedge", sideJoins(), drawHedge));
    clips.push_back(crossing("gate_wood", drawGate));
    clips.push_back(crossing("bridge_wood", drawBridge));
    return clips;
}

void planJoins(Plan& plan) {
    plan.add("joins", {}, [](Output& output) { packClips(output, {"joins"}, makeJoins()); });
}

}  // namespace fern::packer
