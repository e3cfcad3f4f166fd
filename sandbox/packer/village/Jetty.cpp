/*
 * Draws the woodwork at the water's edge from tile coordinates: decks, posts, the ropes between
 * them and piles. A deck is first cut into planks, each with its own ends, colour and marks, and
 * then painted in two passes, outlines before bodies. Posts and piles share one drawing of an
 * upright timber and add turns of rope or a wet foot. Nothing is kept between calls, but later
 * shapes cover earlier ones, so the order of the drawing steps matters.
 */
#include "sandbox/packer/village/Jetty.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace fern::packer {
namespace {

const Colour gap(0x5f3c20);

// One board of a deck. Its random marks are settled when it is made, so drawing it needs no random
// numbers.
struct Plank {
    Block block;
    Colour colour;
    bool runsAlongX;
    int wear;
    // Shares of the plank's length: where the line of its grain starts and how far it runs.
    double grain, grainLength;

    // A place on its upper side; both shares run from 0 to 1.
    Point at(double along, double across) const {
        // `along` follows the plank's length. For one that runs along x that is the share of x
        // already; for the others the two shares change places.
        if (!runsAlongX) std::swap(along, across);
        return project({std::lerp(block.x0, block.x1, along), std::lerp(block.y0, block.y1, across), block.top()});
    }
};

// Their ends are of unequal length, and one in five is old.
std::vector<Plank> planksOf(const Deck& deck) {
    const Colour fresh(0xcf9a62), old(0xb7a083);
    const Block& all = deck.block;
    // The seed comes from the deck's far corner, so a deck in the same place gets the same planks
    // on every run: corner (1, 2) gives 210.
    std::mt19937 random(unsigned(all.x0 * 10 + all.y0 * 100));
    const auto chance = [&](double from, double to) { return from + (to - from) * double(random() % 10000) / 10000; };

    const double from = deck.runsAlongY ? all.y0 : all.x0, to = deck.runsAlongY ? all.y1 : all.x1;
    // The wanted width only sets the number of planks, which then share the length evenly: 1 tile
    // at 0.3 gives 3 planks, each a third wide less a narrow slit. A deck shorter than half a
    // plank gets none.
    const int count = int(std::round((to - from) / deck.plank));
    std::vector<Plank> planks;
    for (int i = 0; i < count; ++i) {
        const double near = std::lerp(from, to, double(i) / count),
                     far = std::lerp(from, to, (i + 1.0) / count) - 0.012;
        const double start = chance(-0.035, 0.01), end = chance(-0.015, 0.045);
        Block block = all;
        if (deck.runsAlongY)
            block.y0 = near, block.y1 = far, block.x0 += start, block.x1 += end;
        else
            block.x0 = near, block.x1 = far, block.y0 += start, block.y1 += end;
        const Colour colour = fresh.mixed(old, i % 5 == 3 ? 0.75 : chance(0, 0.35)).lit(chance(0.95, 1.05));
        // `wear` is a whole number from 0 to 5. drawPlank gives a 3 a knot and a 4 a split end;
        // the rest stay plain.
        planks.push_back({block, colour, deck.runsAlongY, int(chance(0, 6)), chance(0.1, 0.5), chance(0.2, 0.45)});
    }
    return planks;
}

// The silhouette of a block: six of its eight corners. The near upper one and the far lower one
// are left out because they fall inside it on the screen.
Path outlineOf(const Block& b) {
    const double low = b.z, top = b.top();
    return flat({{b.x0, b.y0, top},
                 {b.x1, b.y0, top},
                 {b.x1, b.y0, low},
                 {b.x1, b.y1, low},
                 {b.x0, b.y1, low},
                 {b.x0, b.y1, top}});
}

void drawPlank(Drawing& drawing, const Plank& plank) {
    const Block& b = plank.block;
    const Colour& colour = plank.colour;
    const double low = b.z, top = b.top();
    drawing.shape(flat({{b.x0, b.y1, low}, {b.x1, b.y1, low}, {b.x1, b.y1, top}, {b.x0, b.y1, top}}),
                  Paint(Paint::down, colour.lit(0.86), colour.lit(0.66)), 1.1, gap);
    drawing.shape(flat({{b.x1, b.y0, low}, {b.x1, b.y1, low}, {b.x1, b.y1, top}, {b.x1, b.y0, top}}),
                  Paint(Paint::down, colour.lit(0.72), colour.lit(0.54)), 1.1, gap);
    drawing.shape(flat({{b.x0, b.y0, top}, {b.x1, b.y0, top}, {b.x1, b.y1, top}, {b.x0, b.y1, top}}),
                  Paint(Paint::slanted, colour.lit(1.12), colour.lit(0.94)), 1.1, gap);

    drawing.stroke(Path::line({plank.at(0.02, 0.12), plank.at(0.98, 0.12)}), colour.lit(1.3).faded(0.75), 1.5);
    drawing.stroke(
        Path::line({plank.at(plank.grain, 0.5), plank.at(std::min(0.94, plank.grain + plank.grainLength), 0.54)}),
        colour.lit(0.78).faded(0.8), 1.2);
    // `grain` lies between 0.1 and 0.5, so the knot stays between 0.35 and 0.75 of the length,
    // clear of the nails.
    if (plank.wear == 3) drawing.fill(Path::ellipse(plank.at(0.25 + plank.grain, 0.5), 3.4, 2), colour.lit(0.62));
    if (plank.wear == 4)  // split at its end
        drawing.fill(Path::polygon({plank.at(1, 0.35), plank.at(1, 0.62), plank.at(0.93, 0.5)}), gap);
    for (const double along : {0.06, 0.94})
        for (const double across : {0.3, 0.72})
            drawing.fill(Path::ellipse(plank.at(along, across), 1.5, 1.1), Colour(0x5a4636));
}

void drawTimber(Drawing& drawing, Point foot, Point head) {
    Path body;
    body.moveTo({foot.x - 7, foot.y});
    body.lineTo({head.x - 7, head.y});
    body.lineTo({head.x + 7, head.y});
    body.lineTo({foot.x + 7, foot.y});
    body.bendTo({foot.x, foot.y + 6}, {foot.x - 7, foot.y});
    body.close();
    drawing.shape(body, Paint::standing(Colour("log")));
    drawing.shape(Path::ellipse(head, 7, 3.5), Colour("log").lit(1.32), 2);
    drawing.stroke(Path::ellipse(head, 3.2, 1.5), Colour("log").lit(0.9), 1);
}

}  // namespace

void drawDeck(Drawing& drawing, const Deck& deck) {
    const std::vector<Plank> planks = planksOf(deck);
    // All outlines go down before any body. With one pass, each plank's outline would run over the
    // neighbour painted before it; this way the bodies hide the lines between them.
    for (const Plank& plank : planks) drawing.stroke(outlineOf(plank.block), ink::outline, 4.6);  // around them all
    for (const Plank& plank : planks) {
        drawing.fill(outlineOf(plank.block), gap);
        drawPlank(drawing, plank);
    }
}

void drawPost(Drawing& drawing, const Point3& foot, double height) {
    const Point low = project(foot), high = project(foot + Point3{0, 0, height});
    drawTimber(drawing, low, high);
    for (const double share : {0.42, 0.56}) {
        // Shares count from the head down, so both turns of rope sit near the middle of the post.
        const double y = std::lerp(high.y, low.y, share);
        Path rope;
        rope.moveTo({low.x - 8, y});
        rope.bendTo({low.x, y + 5}, {low.x + 8, y});
        drawing.stroke(rope, ink::outline, 5.4);
        drawing.stroke(rope, Colour("path"), 3);
    }
}

void drawRope(Drawing& drawing, const Point3& from, const Point3& to) {
    constexpr double sag = 9;
    // A curve with one control point passes halfway between its chord and that point, hence twice
    // the sag: with both ends at y 100 the control point is at 118 and the rope hangs to 109.
    const Point a = project(from), b = project(to), low{(a.x + b.x) / 2, (a.y + b.y) / 2 + 2 * sag};
    Path rope;
    rope.moveTo(a);
    rope.bendTo(low, b);
    drawing.stroke(rope, ink::outline, 5);
    drawing.stroke(rope, Colour("path"), 2.8);
    for (int i = 1; i < 22; ++i) {  // its strands
        const double k = i / 22.0, m = 1 - k;
        // The same curve worked out by hand, so that the strands sit on the rope. It must keep the
        // control point used above.
        const Point p{m * m * a.x + 2 * m * k * low.x + k * k * b.x, m * m * a.y + 2 * m * k * low.y + k * k * b.y};
        drawing.stroke(Path::line({{p.x - 1, p.y - 1.2}, {p.x + 1, p.y + 1.2}}), Colour(0xa98a5e), 1);
    }
}

void drawPile(Drawing& drawing, Point place) {
    constexpr double depth = -0.16;
    const Point foot = project({place.x, place.y, depth});
    drawing.fill(Path::ellipse({foot.x + 3, foot.y + 4}, 15, 6), Colour("water").lit(0.7).faded(0.6));
    drawTimber(drawing, foot, project({place.x, place.y, 0.1}));
    // The wet band goes over the timber, and the foam after it, so that the ring passes in front
    // of the pile.
    drawing.fill(Path::rounded({foot.x - 6, foot.y - 5, 12, 7}, 3), Colour(0x3f5a4a, 0.55));
    Path foam;
    foam.moveTo({foot.x - 14, foot.y + 1});
    foam.bendTo({foot.x, foot.y + 12}, {foot.x + 14, foot.y + 1});
    drawing.stroke(foam, Colour(0xffffff, 0.85), 2.2);
}

}  // namespace fern::packer
