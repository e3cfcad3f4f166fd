/*
 * Draws trees, their parts, flowers and stones out of curves. Trees stand with their foot at the
 * origin and y negative above it; their shapes are written for size 1 and multiplied by the tree's
 * size. A whole tree goes shadow, trunk, crown, each over the last, and the crown's painter
 * depends on the shape. Wobble comes from generators seeded by the arguments and local to each
 * call, so no state is shared between calls.
 */
#include "sandbox/packer/village/Plants.h"

#include <cmath>
#include <random>
#include <vector>

namespace fern::packer {
namespace {

// Centre and radius for size 1; whoever draws it multiplies all three by the tree's size.
struct Puff {
    double x, y, radius;
};

// Puffs of a crown from the back to the front, for a tree of size 1.
std::vector<Puff> puffsOf(const std::string& shape) {
    if (shape == "wide") {
        return {{30, -62, 26}, {-32, -64, 27}, {2, -58, 26}, {18, -88, 27}, {-17, -92, 28}, {2, -112, 23}};
    }
    if (shape == "tall") return {{14, -62, 22}, {-14, -68, 23}, {11, -92, 22}, {-8, -104, 21}, {3, -126, 18}};
    if (shape == "poplar") {
        return {{5, -46, 19}, {-6, -56, 20}, {6, -72, 21}, {-6, -88, 20}, {5, -104, 18}, {-2, -122, 16}, {1, -138, 12}};
    }
    // Any other shape gets this round crown. Lists need at least two puffs, because drawCrown
    // divides by their number less one.
    return {{19, -58, 26}, {-19, -62, 27}, {0, -88, 30}};
}

void drawConifer(Drawing& drawing, const Tree& tree) {
    const double k = tree.size;
    constexpr int tiers = 4;
    for (int i = 0; i < tiers; ++i) {
        // Tiers go from the ground up, each over the one below. The first spans -24 to -70 and the
        // next starts at -51, so they overlap by 19 and no gap shows. Half widths fall from 43 to
        // 17.2.
        const double low = (-24 - i * 27) * k, high = low - 46 * k, wide = (43 - i * 8.6) * k;
        // Whole-number division: the four tiers get 6, 6, 5 and 5 teeth.
        const int teeth = 6 - i / 2;
        Path tier;
        tier.moveTo({0, high});
        tier.bendTo({wide * 0.34, high + 26 * k}, {wide, low});
        for (int t = 1; t <= teeth; ++t) {
            const double x = wide - 2 * wide * t / teeth, before = wide - 2 * wide * (t - 1) / teeth;
            // The hem runs from right to left in sagging bends. The last one ends exactly at
            // `low`, level with the right corner, so both corners match.
            tier.bendTo({(x + before) / 2, low + 13 * k}, {x, low + (t == teeth ? 0 : 2.5 * k)});
        }
        tier.bendTo({-wide * 0.34, high + 26 * k}, {0, high});
        tier.close();
        const Colour colour = tree.leaves.lit(0.88 + 0.07 * i);
        drawing.shape(tier, Paint(Paint::slanted, colour.lit(1.26), colour.lit(0.68)), 2.2, ink::leaf);
        drawing.stroke(Path::line({{-wide * 0.45, low - 8 * k}, {-wide * 0.3, low - 15 * k}}),
                       colour.lit(1.4).faded(0.8), 2.2);
        drawing.stroke(Path::line({{wide * 0.1, low - 6 * k}, {wide * 0.16, low - 14 * k}}),
                       colour.lit(0.66).faded(0.7), 2);
    }
}

void drawWillow(Drawing& drawing, const Tree& tree) {
    const double k = tree.size;
    drawPuff(drawing, {17 * k, -86 * k}, 25 * k, tree.leaves.lit(0.86), tree.seed);
    drawPuff(drawing, {-17 * k, -88 * k}, 26 * k, tree.leaves.lit(0.95), tree.seed + 1);
    std::mt19937 random(tree.seed);
    std::uniform_real_distribution<double> chance(0, 1);
    for (int i = 0; i < 11; ++i) {
        // Eleven strands stand 9 apart, from -45 to 45. They start at -96 in the middle and -76 at
        // the sides, and their tips end at a random height between -24 and -46.
        const double x = (i - 5) * 9 * k, high = (-96 + std::abs(i - 5) * 4) * k, low = (-24 - 22 * chance(random)) * k;
        Path strand;
        strand.moveTo({x * 0.8 - 5 * k, high});
        strand.bendTo({x - 8 * k, (high + low) / 2}, {x * 1.12, low});
        strand.bendTo({x + 7 * k, (high + low) / 2}, {x * 0.8 + 5 * k, high});
        strand.close();
        drawing.shape(strand, Paint(Paint::down, tree.leaves.lit(1.14), tree.leaves.lit(0.8)), 1.7, ink::leaf);
    }
    // Comes last to hide the upper ends of the strands; the two puffs behind were drawn before
    // them.
    drawPuff(drawing, {0, -106 * k}, 27 * k, tree.leaves.lit(1.06), tree.seed + 2);
}

void drawBranches(Drawing& drawing, const Tree& tree) {
    const double k = tree.size;
    // The boughs start at -44 to -52, inside a trunk that reaches -58, so the joints are covered.
    const Path branches = Path("M0,-44 Q-2,-62 -20,-80 M0,-48 Q4,-70 20,-86 M-9,-68 Q-22,-70 -31,-66 "
                               "M11,-72 Q24,-72 32,-64 M1,-52 Q2,-84 -3,-104 M1,-80 Q8,-92 14,-98")
                              .on({k, 0, 0, k, 0, 0});
    // The same path three times, each thinner: ink, wood, then a light line shifted up and to the
    // left.
    drawing.stroke(branches, ink::outline, 9 * k + 2);
    drawing.stroke(branches, tree.trunk, 5 * k + 1);
    drawing.stroke(branches.moved(-1, -1), tree.trunk.lit(1.2), 1.6);
}

void drawFruits(Drawing& drawing, const Tree& tree, const std::vector<Puff>& puffs) {
    std::mt19937 random(tree.seed + 40);
    std::uniform_real_distribution<double> chance(0, 1);
    for (int i = 0; i < tree.fruits; ++i) {
        // Fruits are dealt to the puffs in turn. With 3 puffs, fruits 0, 3, 6 and 9 share the
        // first and stand 0.382 of a turn apart before the random part, which spreads them around
        // it. They stay within 0.8 of the radius.
        auto& puff = puffs[std::size_t(i) % puffs.size()];
        const double angle = turn * (double(i) / double(puffs.size()) * 0.382 + 0.2 * chance(random)),
                     r = puff.radius * (0.3 + 0.5 * chance(random));
        const Point at{(puff.x + r * std::cos(angle)) * tree.size, (puff.y + r * 0.9 * std::sin(angle)) * tree.size};
        const double radius = 6.4 * tree.size;
        drawing.shape(Path::ellipse(at, radius, radius), Paint::round(tree.fruit), 1.7, tree.fruit.lit(0.42));
        drawing.fill(Path::ellipse({at.x - radius * 0.32, at.y - radius * 0.36}, radius * 0.26, radius * 0.2),
                     Colour(0xffffff, 0.8));
        drawLeaf(drawing, {at.x, at.y - radius}, {at.x + 6, at.y - radius - 4}, 4, Colour("moss"), 1);
    }
}

}  // namespace

void drawPuff(Drawing& drawing, Point centre, double radius, const Colour& colour, unsigned seed, double squash) {
    std::mt19937 random(seed);
    std::uniform_real_distribution<double> chance(-1, 1);
    // Bigger puffs get more lobes, so lobes keep about the same size: radius 26 gives 8, and six
    // is the least.
    const int lobes = std::max(6, int(radius / 3.1));
    std::vector<Point> valleys;
    for (int i = 0; i < lobes; ++i) {
        // The wobble is at most 0.18 of a step, so neighbouring valleys cannot change places and
        // the edge never crosses itself there.
        const double angle = turn * (i + 0.18 * chance(random)) / lobes, r = radius * (1 + 0.05 * chance(random));
        valleys.push_back({centre.x + r * std::cos(angle), centre.y + r * squash * std::sin(angle)});
    }
    Path edge;
    edge.moveTo(valleys[0]);
    for (int i = 0; i < lobes; ++i) {
        const Point a = valleys[i], b = valleys[(i + 1) % lobes], middle{(a.x + b.x) / 2, (a.y + b.y) / 2};
        // Pushes the bend's control point out from the centre by 0.30 of the radius, however far
        // the middle lies. The radius must be above zero, or this divides by zero.
        const double dx = middle.x - centre.x, dy = middle.y - centre.y, out = 1 + 0.30 * radius / std::hypot(dx, dy);
        edge.bendTo({centre.x + dx * out, centre.y + dy * out}, b);
    }
    edge.close();
    drawing.shape(edge, Paint::round(colour, 1.05), 2.2, ink::leaf);

    // A few leaves show inside: light ones above, dark ones below.
    for (int i = 0; i < 5; ++i) {
        // Five leaves at steps of 72 degrees, each off by at most half a radian, or 29 degrees, so
        // they keep their order.
        const double angle = turn * (i / 5.0) + 0.5 * chance(random), r = radius * (0.44 + 0.14 * chance(random));
        const Point at{centre.x + r * std::cos(angle), centre.y + r * squash * std::sin(angle)};
        const double size = radius * 0.17;
        Path leaf;
        leaf.moveTo({at.x - size, at.y - size * 0.2});
        leaf.bendTo({at.x, at.y + size}, {at.x + size, at.y - size * 0.2});
        // The border slants: a leaf straight to the left of the centre counts as light, one
        // straight to the right as dark.
        const bool isLight = at.y + (at.x - centre.x) * 0.4 < centre.y;
        drawing.stroke(leaf, isLight ? colour.lit(1.42).faded(0.75) : colour.lit(0.58).faded(0.6), 1.8);
    }
}

void drawTreeShadow(Drawing& drawing, double size) {
    // Lies off to the right, away from the light that the leaves and fruits show on their left.
    drawing.shadow(Path::ellipse({11 * size, 2 * size}, 33 * size, 12 * size), 7 * size, 0.32);
}

Drawing wholeTree(const Tree& tree) {
    Drawing drawing;
    drawTreeShadow(drawing, tree.size);
    drawTrunk(drawing, tree);
    drawCrown(drawing, tree);
    return drawing;
}

void drawTrunk(Drawing& drawing, const Tree& tree) {
    // Poplars and conifers carry leaves almost to the ground, so a short trunk is enough; the
    // others must reach up into a higher crown.
    const double k = tree.size, high = tree.shape == "poplar" || tree.shape == "conifer" ? 34 : 58;
    Path trunk;
    trunk.moveTo({-12 * k, 1 * k});
    trunk.bendTo({-5 * k, -6 * k}, {-6 * k, -high * 0.5 * k});
    trunk.lineTo({-6.5 * k, -high * k});
    trunk.lineTo({7 * k, -high * k});
    trunk.bendTo({5 * k, -14 * k}, {13 * k, 2 * k});
    trunk.bendTo({6 * k, 1 * k}, {3 * k, 6 * k});
    trunk.bendTo({-4 * k, 1 * k}, {-12 * k, 1 * k});
    trunk.close();
    drawing.shape(trunk, Paint::standing(tree.trunk), 2.2);
    // Only the trunk's red decides this, so any wood above 0.85 gets marks in place of grain.
    if (tree.trunk.red > 0.85) {  // a birch has dark marks
        for (double y : {-12.0, -22.0, -34.0, -45.0}) {
            // Of these heights only -12 divides by 4, so its mark starts at the left and the
            // others start in the middle.
            const double x = int(y) % 4 == 0 ? -5 : 0;
            drawing.stroke(Path::line({{x * k, y * k}, {(x + 5) * k, (y + 0.6) * k}}), Colour(0x5b4a42), 2.2);
        }
    } else {
        drawing.stroke(Path("M-1.5,-10 Q0,-22 -1,-36 M3.4,-6 Q2,-16 3,-26").on({k, 0, 0, k, 0, 0}),
                       tree.trunk.lit(0.58).faded(0.8), 1.5);
    }
}

void drawCrown(Drawing& drawing, const Tree& tree) {
    const double k = tree.size;
    if (tree.shape == "conifer") return drawConifer(drawing, tree);
    if (tree.shape == "willow") return drawWillow(drawing, tree);
    if (tree.shape == "bare") return drawBranches(drawing, tree);
    const auto puffs = puffsOf(tree.shape);
    for (std::size_t i = 0; i < puffs.size(); ++i) {
        // From 0.86 at the back to 1.06 in front: three puffs get 0.86, 0.96 and 1.06.
        const double light = 0.86 + 0.2 * double(i) / double(puffs.size() - 1);
        drawPuff(drawing, {puffs[i].x * k, puffs[i].y * k}, puffs[i].radius * k, tree.leaves.lit(light),
                 tree.seed + unsigned(i));
    }
    // Needs no check of its own, as zero fruits draw nothing. The shapes that returned above never
    // bear fruit.
    drawFruits(drawing, tree, puffs);
}

void drawStump(Drawing& drawing, double size, const Colour& wood) {
    const double k = size;
    drawing.shape(
        Path("M-17,1 Q-10,-3 -11,-15 L12,-15 Q11,-4 19,2 Q11,2 7,7 Q1,3 -6,6 Q-10,1 -17,1 Z").on({k, 0, 0, k, 0, 0}),
        Paint::standing(wood), 2.2);
    // The cut face covers the flat top of the outline, which runs from -11 to 12 at a height of
    // 15.
    drawing.shape(Path::ellipse({0.5 * k, -15 * k}, 11.8 * k, 5.6 * k), Colour(0xe9c58d), 2.2);
    drawing.stroke(Path::ellipse({0.5 * k, -15 * k}, 7 * k, 3.2 * k), Colour(0xb98450), 1.3);
    drawing.stroke(Path::ellipse({0.5 * k, -15 * k}, 3 * k, 1.3 * k), Colour(0xb98450), 1.3);
}

void drawSapling(Drawing& drawing, double size, const Colour& leaves) {
    const double k = size;
    const Path twigs = Path("M0,0 Q-2,-16 1,-34 M0,-14 Q8,-20 11,-26 M0,-20 Q-8,-24 -11,-32").on({k, 0, 0, k, 0, 0});
    // Line widths are not multiplied by the size, so a small sapling keeps sturdy twigs. The puffs
    // are then set near the ends of the twigs.
    drawing.stroke(twigs, ink::outline, 5.4);
    drawing.stroke(twigs, Colour("plank"), 2.6);
    drawPuff(drawing, {13 * k, -30 * k}, 8.5 * k, leaves.lit(0.9), 3);
    drawPuff(drawing, {-12 * k, -36 * k}, 9 * k, leaves, 4);
    drawPuff(drawing, {1 * k, -44 * k}, 11 * k, leaves.lit(1.08), 5);
}

void drawLeaf(Drawing& drawing, Point from, Point to, double width, const Colour& colour, double line) {
    const double dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
    // `side` is square to the leaf and `width` long. The bends peak at 0.45 of the way, which puts
    // the belly nearer the stem. `from` and `to` must differ, or the length is zero.
    const Point side{-dy / length * width, dx / length * width}, middle{from.x + dx * 0.45, from.y + dy * 0.45};
    Path leaf;
    leaf.moveTo(from);
    leaf.bendTo({middle.x + side.x, middle.y + side.y}, to);
    leaf.bendTo({middle.x - side.x, middle.y - side.y}, from);
    leaf.close();
    drawing.shape(leaf, Paint::lit(colour), line, colour.lit(0.42));
}

void drawFlower(Drawing& drawing, Point at, double radius, const Colour& petals, const Colour& heart, int count) {
    const double petal = radius * 0.62;
    Path all;
    for (int i = 0; i < count; ++i) {
        const double angle = turn * i / count - 1.2;
        const Point p{at.x + std::cos(angle) * radius * 0.72, at.y + std::sin(angle) * radius * 0.62};
        all = all + Path::ellipse(p, petal, petal * 0.86);
    }
    // All petals are outlined as one path and then filled, so the fill hides the lines where
    // petals overlap and only the outer rim keeps its ink.
    drawing.stroke(all, petals.lit(0.5), 1.8);
    drawing.fill(all, petals);
    drawing.shape(Path::ellipse(at, radius * 0.42, radius * 0.38), heart, 0.9, heart.lit(0.55));
}

void drawStone(Drawing& drawing, Point at, double width, double height, const Colour& colour, unsigned seed) {
    std::mt19937 random(seed);
    std::uniform_real_distribution<double> chance(-1, 1);
    std::vector<Point> edge;
    constexpr int corners = 9;
    for (int i = 0; i < corners; ++i) {
        const double angle = turn * i / corners, r = 1 + 0.09 * chance(random);
        const double y = std::sin(angle) * (std::sin(angle) > 0 ? 0.28 : 0.72);  // flat below, round above
        // With the shift of 0.2 the stone reaches from about 0.92 of its height above `at` to 0.08
        // below: one 50 high stands 46 up and sinks 4.
        edge.push_back({at.x + std::cos(angle) * width / 2 * r, at.y + (y - 0.2) * height * r});
    }
    const auto path = Path::smooth(edge);
    drawing.shape(path, Paint::round(colour, 1.05), 2.2);
    // Keeps the gleam and the crack inside the wobbly edge; it must be undone, or later drawing
    // would be cut too.
    drawing.clip(path);
    drawing.fill(Path::ellipse({at.x - width * 0.14, at.y - height * 0.66}, width * 0.25, height * 0.16),
                 Colour(0xffffff, 0.3));
    drawing.stroke(Path::line({{at.x + width * 0.1, at.y - height * 0.5},
                               {at.x + width * 0.18, at.y - height * 0.3},
                               {at.x + width * 0.12, at.y - height * 0.16}}),
                   colour.lit(0.58).faded(0.8), 1.6);
    drawing.unclip();
}

}  // namespace fern::packer
