/*
 * Paints a house's roof, chosen by its name in house.roof. The function for each sloping roof
 * works out corners in tiles from the block, the overhang and the rise, and hands them on as a
 * Slope, which turns a position on the roof into a point of the picture. drawSlope then paints the
 * surface, the cover and the eave, so the covers need to know nothing of the roof's form. Later
 * paint hides earlier paint, so the order of the calls matters: gable walls come first and the
 * ridge last. Slopes that face away from the viewer are not drawn.
 */
#include <algorithm>
#include <cmath>
#include <random>

#include "sandbox/packer/village/House.h"

namespace fern::packer {
namespace {

// A slope of a roof: its ridge on top, its eave below, seen as a surface of (0..1, 0..1) from the eave's left end.
struct Slope {
    // Left and right are meant as seen in the picture. On a slope that faces right, the left end
    // is the one with the larger y, because project() moves a point to the left as y grows.
    Point3 eaveLeft, eaveRight, ridgeRight, ridgeLeft;
    // A factor on the colours: 1 for slopes that face left, less for those that face right.
    double light = 1;

    // Goes along the eave and the ridge by u, then from one to the other by v. This happens in
    // tiles; only the result is projected.
    Point at(double u, double v) const {
        const auto low = eaveLeft + (eaveRight - eaveLeft) * u, high = ridgeLeft + (ridgeRight - ridgeLeft) * u;
        auto p = project(low + (high - low) * v);
        // In pixels, with y pointing down: halfway along, the eave sinks by 3.2 and the ridge by
        // 3.2 * 0.4 = 1.28. The ends stay in place, so neighbouring slopes and ridges still meet
        // there.
        p.y += 3.2 * std::sin(u * 3.14159) * (1 - 0.6 * v);  // roofs sag a little: nothing here is quite straight
        return p;
    }
    Path edge(double v, double from = 0, double to = 1) const {
        std::vector<Point> points;
        for (int i = 0; i <= 8; ++i) points.push_back(at(from + (to - from) * i / 8, v));
        return Path::smooth(points, false);
    }
    // Runs along the eave to the right and back along the ridge to the left. If both ran the same
    // way, the outline would cross itself.
    Path outline() const {
        std::vector<Point> points;
        for (int i = 0; i <= 8; ++i) points.push_back(at(i / 8.0, 0));
        for (int i = 8; i >= 0; --i) points.push_back(at(i / 8.0, 1));
        return Path::polygon(points);
    }
    // The eave's length in pixels, from end to end; the sag is nil at both ends and does not
    // count.
    double width() const { return std::hypot(at(1, 0).x - at(0, 0).x, at(1, 0).y - at(0, 0).y); }
};

// One row of shingles: scallops that hang over the row below.
Path scallops(const Slope& slope, double v, double drop, int count, double shift) {
    Path path;
    for (int i = 0; i <= count; ++i) {
        // With a count of 4 and a shift of 0.5 the joints lie at 0.125, 0.375, 0.625, 0.875 and 1.
        // The last is clamped from 1.125, so the row ends in half a scallop.
        const double u = std::clamp((i + shift) / count, 0.0, 1.0);
        const Point p = slope.at(u, v);
        if (i == 0) {
            path.moveTo(p);
            continue;
        }
        const double before = std::clamp((i - 1 + shift) / count, 0.0, 1.0);
        if (u - before < 0.001) continue;
        // v grows towards the ridge, so less of it pulls the arc down towards the eave.
        const Point bend = slope.at((u + before) / 2, v - drop);
        path.bendTo(bend, p);
    }
    return path;
}

// Rows and tiles follow from the slope's size in pixels, about 17 to each and at least 3: a length
// of 100 gives 5 rows.
void drawTiles(Drawing& drawing, const Slope& slope, const Colour& colour) {
    const double length = std::hypot(slope.at(0, 1).x - slope.at(0, 0).x, slope.at(0, 1).y - slope.at(0, 0).y);
    const int rows = std::max(3, int(length / 17)), count = std::max(3, int(slope.width() / 17));
    // The seed comes from the width, so a slope gets the same odd tiles whenever it is drawn.
    std::mt19937 random(unsigned(slope.width()));
    std::uniform_real_distribution<double> chance(0, 1);
    // Row 0 would be the eave, which drawSlope paints itself. Odd rows are shifted by half a tile,
    // so that joints do not line up from row to row.
    for (int row = 1; row < rows; ++row) {
        const double v = double(row) / rows, shift = row % 2 ? 0.5 : 0;
        for (int i = 0; i < count; ++i) {  // some tiles differ from the others
            if (chance(random) > 0.16) continue;
            const double u0 = (i + shift) / count, u1 = std::min(1.0, (i + 1 + shift) / count);
            if (u0 >= 0.98) continue;
            // The lower edge bends just as this row's scallop does, so the line stroked after the
            // loop covers the rim of the patch.
            Path tile;
            tile.moveTo(slope.at(u0, v + 0.9 / rows));
            tile.lineTo(slope.at(u0, v));
            tile.bendTo(slope.at((u0 + u1) / 2, v - 0.5 / rows), slope.at(u1, v));
            tile.lineTo(slope.at(u1, v + 0.9 / rows));
            drawing.fill(tile, colour.lit(slope.light * (chance(random) < 0.5 ? 1.2 : 0.86)).faded(0.5));
        }
        drawing.stroke(scallops(slope, v, 0.5 / rows, count, shift), colour.lit(slope.light * 0.6).faded(0.85), 1.8);
    }
}

void drawStraw(Drawing& drawing, const Slope& slope, const Colour& colour) {
    std::mt19937 random(unsigned(slope.width()) + 5);
    std::uniform_real_distribution<double> chance(0, 1);
    // About 1.1 stalks for each pixel of width. Each runs up the slope by 0.08 to 0.16 of its
    // height, and the clamp stops those that start near 0.9 from passing the ridge.
    for (int i = 0; i < int(slope.width() * 1.1); ++i) {
        const double u = chance(random), v = chance(random) * 0.9, length = 0.08 + 0.08 * chance(random);
        const double light = chance(random) < 0.5 ? 1.2 : 0.72;
        drawing.stroke(Path::line({slope.at(u, v), slope.at(std::min(1.0, u + 0.01), std::min(1.0, v + length))}),
                       colour.lit(slope.light * light).faded(0.7), 1.6);
    }
    // Two bands across the straw: the thin light line leaves a dark rim of the wide one on both
    // sides.
    for (double v : {0.34, 0.68}) {
        drawing.stroke(slope.edge(v), colour.lit(slope.light * 0.58), 3);
        drawing.stroke(slope.edge(v), colour.lit(slope.light * 0.95), 1.2);
    }
}

void drawRoofPlanks(Drawing& drawing, const Slope& slope, const Colour& colour) {
    const int count = std::max(3, int(slope.width() / 19));
    // Only the joints between planks are drawn; 0 and count would fall on the slope's outline.
    for (int i = 1; i < count; ++i) {
        const double u = double(i) / count;
        drawing.stroke(Path::line({slope.at(u, 0), slope.at(u, 1)}), colour.lit(slope.light * 0.6), 1.7);
    }
}

// Cloth in two colours, with a hem of scallops.
void drawStripes(Drawing& drawing, const Slope& slope, const Colour& colour) {
    const int count = std::max(4, int(slope.width() / 17));
    for (int i = 0; i < count; ++i) {
        const double u0 = double(i) / count, u1 = double(i + 1) / count;
        const Colour stripe = (i % 2 ? Colour("white") : colour).lit(slope.light);
        drawing.fill(Path::polygon({slope.at(u0, 0), slope.at(u1, 0), slope.at(u1, 1), slope.at(u0, 1)}), stripe);
        // The hem starts and ends on the eave, and its control points lie 13 pixels lower. It
        // takes its stripe's colour, a little darker.
        const Point a = slope.at(u0, 0), b = slope.at(u1, 0);
        Path scallop;
        scallop.moveTo(a);
        scallop.curveTo({a.x, a.y + 13}, {b.x, b.y + 13}, b);
        scallop.close();
        drawing.shape(scallop, stripe.lit(0.92), 1.8);
    }
}

// Nothing is clipped here, since the hem has to hang out below the outline. The wide line lies
// under the cloth and the thin one over it.
void drawAwning(Drawing& drawing, const Slope& slope, const House& house) {
    drawing.stroke(slope.outline(), ink::outline, 4.4);
    drawStripes(drawing, slope, house.roofColour);
    drawing.stroke(slope.outline(), ink::outline, 2.2);
}

// The dark edge goes under the surface, the coloured one over it. A cover with none of the names
// tested here leaves the surface plain.
void drawSlope(Drawing& drawing, const Slope& slope, const House& house) {
    if (house.cover == "stripes") return drawAwning(drawing, slope, house);

    const Colour& colour = house.roofColour;
    // The edge is thick, so that the roof looks soft.
    const double thick = house.cover == "straw" ? 9 : 5.5;
    auto edge = slope.edge(0);
    // Moved down by half its thickness, the coloured edge painted later begins right at the eave:
    // for straw it spans 0 to 9 pixels below. This dark line is 4 wider, which leaves a rim of 2
    // on either side.
    drawing.stroke(edge.moved(0, thick / 2), ink::outline, thick + 4);
    drawing.shape(slope.outline(), Paint(Paint::down, colour.lit(slope.light * 1.16), colour.lit(slope.light * 0.9)),
                  2.4);
    // Scallops and strokes can reach past the slope, so they are cut at its outline. The clip has
    // to end before the edge is painted, because that lies below the outline.
    drawing.clip(slope.outline());
    if (house.cover == "tiles") drawTiles(drawing, slope, colour);
    if (house.cover == "straw") drawStraw(drawing, slope, colour);
    if (house.cover == "planks") drawRoofPlanks(drawing, slope, colour);
    drawing.unclip();
    drawing.stroke(edge.moved(0, thick / 2), colour.lit(slope.light * 0.74), thick);
    drawing.stroke(edge, colour.lit(slope.light * 1.22).faded(0.65), 1.5);
}

void drawRidge(Drawing& drawing, const Point3& from, const Point3& to, const Colour& colour) {
    const auto path = Path::line({project(from), project(to)});
    drawing.stroke(path, ink::outline, 11);
    drawing.stroke(path, colour.lit(0.9), 7);
    // The highlight is moved up and slightly left, so the ridge looks round.
    drawing.stroke(path.moved(-0.5, -1.6), colour.lit(1.25), 2);
}

// The board along the end of a roof, from the eave over the ridge to the other eave.
void drawVerge(Drawing& drawing, const Point3& left, const Point3& ridge, const Point3& right, const Colour& colour) {
    const auto path = Path::line({project(left), project(ridge), project(right)});
    drawing.stroke(path.moved(0, 3), ink::outline, 11);
    drawing.stroke(path.moved(0, 3), colour, 7);
}

// `left` and `right` are the ends of the wall's top and `top` is the peak, so the triangle stands
// right on the wall.
void drawGable(Drawing& drawing, const House& house, const Point3& left, const Point3& top, const Point3& right,
               double light) {
    const Colour wall = house.wallColour.lit(light);
    auto path = flat({left, top, right});
    drawing.shape(path, Paint(Paint::down, wall.lit(0.88), wall));
    drawing.clip(path);
    if (house.walls == "plank" || house.walls == "log") {
        // Nine joints, at 0.1 to 0.98 of the width. Each goes up by 2 tiles, and the clip cuts it
        // off at the sloping sides.
        for (double k = 0.1; k < 1; k += 0.11) {
            const auto low = left + (right - left) * k;
            drawing.stroke(Path::line({project(low), project(low + Point3{0, 0, 2})}), wall.lit(0.62), 1.5);
        }
    } else {
        const auto middle = (left + right) * 0.5;
        drawing.stroke(Path::line({project(middle), project(top)}), ink::outline, 9.5);
        drawing.stroke(Path::line({project(middle), project(top)}), Colour("wood").lit(light), 6);
    }
    drawing.unclip();
    // This beam lies on the triangle's lower side; inside the clip it would lose its lower half.
    drawing.stroke(Path::line({project(left), project(right)}), ink::outline, 9.5);
    drawing.stroke(Path::line({project(left), project(right)}), Colour("wood").lit(light), 6);
}

// The ridge runs along x: the near slope looks left, the gable right.
void drawGableX(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top(), top = z + house.rise, ym = b.middleY();
    // Past the wall the roof goes on at the same pitch, so the eave ends below the wall's top.
    // With a rise of 1, a half depth of 1 and an overhang of 0.2, it lies 0.2 lower.
    const double drop = house.rise * o / (b.y1 - ym);
    drawGable(drawing, house, {b.x1, b.y1, z}, {b.x1, ym, top}, {b.x1, b.y0, z}, rightLight);
    drawVerge(drawing, {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, ym, top}, {b.x1 + o, b.y0 - o, z - drop},
              house.roofColour.lit(0.6));
    // Painted after the wall and the verge, so that the overhanging roof covers them where they
    // meet.
    drawSlope(
        drawing,
        {{b.x0 - o, b.y1 + o, z - drop}, {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, ym, top}, {b.x0 - o, ym, top}},
        house);
    drawRidge(drawing, {b.x0 - o, ym, top}, {b.x1 + o, ym, top}, house.roofColour);
}

// The ridge runs along y: the gable looks left, the near slope right.
void drawGableY(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top(), top = z + house.rise, xm = b.middleX();
    // The same drop as for a ridge along x, here measured over half the width.
    const double drop = house.rise * o / (b.x1 - xm);
    drawGable(drawing, house, {b.x0, b.y1, z}, {xm, b.y1, top}, {b.x1, b.y1, z}, 1);
    Slope slope{
        {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, b.y0 - o, z - drop}, {xm, b.y0 - o, top}, {xm, b.y1 + o, top}};
    slope.light = 0.86;
    drawSlope(drawing, slope, house);
    // The verge borders the gable in front, so here it goes over the slope's end.
    drawVerge(drawing, {b.x0 - o, b.y1 + o, z - drop}, {xm, b.y1 + o, top}, {b.x1 + o, b.y1 + o, z - drop},
              house.roofColour.lit(1.12));
    drawRidge(drawing, {xm, b.y1 + o, top}, {xm, b.y0 - o, top}, house.roofColour);
}

void drawHip(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top() - 0.08, top = z + house.rise;
    // Half the shorter side makes the slopes meet in the middle. A block of 3 by 2 has an inset of
    // 1, which leaves a ridge 1 tile long along x; on a square block the ridge shrinks to a point.
    const double inset = std::min(b.x1 - b.x0, b.y1 - b.y0) / 2;
    const Point3 back{b.x0 + inset, b.y0 + inset, top}, near{b.x1 - inset, b.y1 - inset, top};
    const Point3 corner{b.x1 + o, b.y1 + o, z};
    Slope right{corner, {b.x1 + o, b.y0 - o, z}, {near.x, back.y, top}, near};
    right.light = 0.82;
    drawSlope(drawing, right, house);
    drawSlope(drawing, {{b.x0 - o, b.y1 + o, z}, corner, near, {back.x, near.y, top}}, house);
    // Covers the seam between the two slopes, so both must be there already.
    drawRidge(drawing, corner, near, house.roofColour);
    // At most one of these ridges has a length, along the longer side. The margin of 0.05 skips
    // one that is nil but for rounding.
    if (near.x - back.x > 0.05) drawRidge(drawing, {back.x, near.y, top}, near, house.roofColour);
    if (near.y - back.y > 0.05) drawRidge(drawing, near, {near.x, back.y, top}, house.roofColour);
}

// One slope only, from the far wall down to the near one.
void drawLean(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top(), top = z + house.rise;
    // The roof rises above the block at the far side, which leaves a triangle open on the right. A
    // shed with open walls keeps it open.
    if (house.walls != "open") {
        const Colour wall = house.wallColour.lit(rightLight);
        drawing.shape(flat({{b.x1, b.y1, z}, {b.x1, b.y0, z}, {b.x1, b.y0, top}}),
                      Paint(Paint::down, wall.lit(0.9), wall));
    }
    // The slope spans the whole depth here, not half: a rise of 1 over a depth of 2 with an
    // overhang of 0.2 gives a drop of 0.1.
    const double drop = house.rise * o / (b.y1 - b.y0);
    drawSlope(
        drawing,
        {{b.x0 - o, b.y1 + o, z - drop}, {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, b.y0, top}, {b.x0 - o, b.y0, top}},
        house);
}

}  // namespace

// The names exclude each other, so one branch runs at most; any other name draws no roof.
void drawRoof(Drawing& drawing, const House& house) {
    if (house.roof == "lean") drawLean(drawing, house);
    if (house.roof == "gable_x") drawGableX(drawing, house);
    if (house.roof == "gable_y") drawGableY(drawing, house);
    if (house.roof == "hip") drawHip(drawing, house);
    if (house.roof == "flat") {
        const auto& b = house.block;
        const double o = house.overhang;
        drawBox(drawing, {b.x0 - o, b.y0 - o, b.x1 + o, b.y1 + o, b.top(), 0.1}, house.roofColour);
    }
}

}  // namespace fern::packer
