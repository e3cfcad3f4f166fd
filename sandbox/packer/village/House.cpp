#include "sandbox/packer/village/House.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <tuple>

namespace fern::packer {
namespace {

constexpr double rightLight = 0.80;  // faces that look right lie in half shade

// One visible wall: a surface with its size in tiles.
struct Face {
    Matrix plane;
    double width;
    double height;
    double light;
};

Path rectangle(const Matrix& plane, double u, double v, double width, double height) {
    return Path::polygon({{u, v}, {u + width, v}, {u + width, v + height}, {u, v + height}}).on(plane);
}

Face faceOf(const Block& b, Side side) {
    if (side == Side::left) return {leftFace({b.x0, b.y1, b.z}), b.x1 - b.x0, b.height, 1};
    return {rightFace({b.x1, b.y1, b.z}), b.y1 - b.y0, b.height, rightLight};
}

// --- Walls

void drawBricks(Drawing& drawing, const Face& face, const Colour& colour, double size, std::mt19937& random,
                double share) {
    std::uniform_real_distribution<double> chance(0, 1);
    const double high = size * 0.62;
    int row = 0;
    for (double v = 0.02; v + high < face.height; v += high + 0.012, ++row) {
        for (double u = row % 2 ? size * 0.5 : 0.02; u + size < face.width; u += size + 0.015) {
            if (chance(random) > share) continue;
            auto stone = colour.lit(face.light * (0.9 + 0.22 * chance(random)));
            auto path = Path::rounded({u, v, size * (0.86 + 0.14 * chance(random)), high}, size * 0.24).on(face.plane);
            drawing.shape(path, stone, 1, colour.lit(face.light * 0.66));
        }
    }
}

void drawPlanks(Drawing& drawing, const Face& face, const Colour& colour, double width) {
    for (double u = width; u < face.width - 0.03; u += width) {
        drawing.stroke(Path::line({{u, 0.02}, {u, face.height}}).on(face.plane), colour.lit(face.light * 0.62), 1.5);
    }
}

void drawLogs(Drawing& drawing, const Face& face, const Colour& colour) {
    constexpr double thick = 0.15;
    for (double v = 0; v < face.height - 0.04; v += thick) {
        const double high = std::min(thick, face.height - v);
        auto log = Path::rounded({-0.05, v, face.width + 0.1, high}, thick / 2).on(face.plane);
        drawing.shape(log, Paint(Paint::down, colour.lit(face.light * 1.16), colour.lit(face.light * 0.78)), 1.7);
    }
}

void drawTimber(Drawing& drawing, const Face& face) {
    const Colour wood = Colour("wood").lit(face.light);
    constexpr double beam = 0.085;
    auto bar = [&](double u, double v, double w, double h) {
        drawing.shape(rectangle(face.plane, u, v, w, h), Paint::lit(wood, 0.6), 1.6);
    };
    bar(0, 0, beam, face.height);
    bar(face.width - beam, 0, beam, face.height);
    bar(0, face.height - beam, face.width, beam);
    if (face.width > 1.3) bar(face.width * 0.5 - beam / 2, 0, beam, face.height);
}

void drawWall(Drawing& drawing, const House& house, Side side) {
    const Face face = faceOf(house.block, side);
    const Colour colour = house.wallColour;
    std::mt19937 random(unsigned(face.width * 1000) + unsigned(side));

    const Paint plain(Paint::down, colour.lit(face.light * 0.98), colour.lit(face.light * 0.88).lit(1.04));
    drawing.shape(rectangle(face.plane, 0, 0, face.width, face.height), plain);
    if (house.walls == "stone") drawBricks(drawing, face, colour, 0.2, random, 0.62);
    if (house.walls == "brick") drawBricks(drawing, face, colour, 0.15, random, 0.4);
    if (house.walls == "plaster") drawBricks(drawing, face, Colour("brick").lit(1.12), 0.12, random, 0.05);
    if (house.walls == "plank") drawPlanks(drawing, face, colour, 0.17);
    if (house.walls == "log") drawLogs(drawing, face, colour);
    if (house.walls == "plaster" || house.walls == "timber") drawTimber(drawing, face);

    // The roof throws a shadow on the upper part.
    if (house.roof != "none") {
        const double deep = side == Side::left ? 0.2 : 0.13;
        drawing.fill(rectangle(face.plane, 0, face.height - deep, face.width, deep), Colour(0x3a2430, 0.2));
    }
    for (auto& opening : house.openings) {
        if (opening.side != side) continue;
        auto placed = face.plane;
        const Point start = face.plane.apply(Point{opening.at, 0});
        placed.tx = start.x, placed.ty = start.y;
        drawOpening(drawing, placed, opening, Colour("white").lit(face.light));
    }
}

// --- Roofs

// A slope of a roof: its ridge on top, its eave below, seen as a surface of (0..1, 0..1) from the eave's left end.
struct Slope {
    Point3 eaveLeft, eaveRight, ridgeRight, ridgeLeft;
    double light = 1;

    Point at(double u, double v) const {
        const auto low = eaveLeft + (eaveRight - eaveLeft) * u, high = ridgeLeft + (ridgeRight - ridgeLeft) * u;
        auto p = project(low + (high - low) * v);
        p.y += 3.2 * std::sin(u * 3.14159) * (1 - 0.6 * v);  // roofs sag a little: nothing here is quite straight
        return p;
    }
    Path edge(double v, double from = 0, double to = 1) const {
        std::vector<Point> points;
        for (int i = 0; i <= 8; ++i) points.push_back(at(from + (to - from) * i / 8, v));
        return Path::smooth(points, false);
    }
    Path outline() const {
        std::vector<Point> points;
        for (int i = 0; i <= 8; ++i) points.push_back(at(i / 8.0, 0));
        for (int i = 8; i >= 0; --i) points.push_back(at(i / 8.0, 1));
        return Path::polygon(points);
    }
    double width() const { return std::hypot(at(1, 0).x - at(0, 0).x, at(1, 0).y - at(0, 0).y); }
};

// One row of shingles: scallops that hang over the row below.
Path scallops(const Slope& slope, double v, double drop, int count, double shift) {
    Path path;
    for (int i = 0; i <= count; ++i) {
        const double u = std::clamp((i + shift) / count, 0.0, 1.0);
        const Point p = slope.at(u, v);
        if (i == 0) {
            path.moveTo(p);
            continue;
        }
        const double before = std::clamp((i - 1 + shift) / count, 0.0, 1.0);
        if (u - before < 0.001) continue;
        const Point bend = slope.at((u + before) / 2, v - drop);
        path.bendTo(bend, p);
    }
    return path;
}

void drawTiles(Drawing& drawing, const Slope& slope, const Colour& colour) {
    const double long_ = std::hypot(slope.at(0, 1).x - slope.at(0, 0).x, slope.at(0, 1).y - slope.at(0, 0).y);
    const int rows = std::max(3, int(long_ / 17)), count = std::max(3, int(slope.width() / 17));
    std::mt19937 random(unsigned(slope.width()));
    std::uniform_real_distribution<double> chance(0, 1);
    for (int row = 1; row < rows; ++row) {
        const double v = double(row) / rows, shift = row % 2 ? 0.5 : 0;
        for (int i = 0; i < count; ++i) {  // some tiles differ from the others
            if (chance(random) > 0.16) continue;
            const double u0 = (i + shift) / count, u1 = std::min(1.0, (i + 1 + shift) / count);
            if (u0 >= 0.98) continue;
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
    for (int i = 0; i < int(slope.width() * 1.1); ++i) {
        const double u = chance(random), v = chance(random) * 0.9, long_ = 0.08 + 0.08 * chance(random);
        const double light = chance(random) < 0.5 ? 1.2 : 0.72;
        drawing.stroke(Path::line({slope.at(u, v), slope.at(std::min(1.0, u + 0.01), std::min(1.0, v + long_))}),
                       colour.lit(slope.light * light).faded(0.7), 1.6);
    }
    for (double v : {0.34, 0.68}) {
        drawing.stroke(slope.edge(v), colour.lit(slope.light * 0.58), 3);
        drawing.stroke(slope.edge(v), colour.lit(slope.light * 0.95), 1.2);
    }
}

void drawRoofPlanks(Drawing& drawing, const Slope& slope, const Colour& colour) {
    const int count = std::max(3, int(slope.width() / 19));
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
        const Point a = slope.at(u0, 0), b = slope.at(u1, 0);
        Path scallop;
        scallop.moveTo(a);
        scallop.curveTo({a.x, a.y + 13}, {b.x, b.y + 13}, b);
        scallop.close();
        drawing.shape(scallop, stripe.lit(0.92), 1.8);
    }
}

void drawAwning(Drawing& drawing, const Slope& slope, const House& house) {
    drawing.stroke(slope.outline(), ink::outline, 4.4);
    drawStripes(drawing, slope, house.roofColour);
    drawing.stroke(slope.outline(), ink::outline, 2.2);
}

void drawSlope(Drawing& drawing, const Slope& slope, const House& house) {
    if (house.cover == "stripes") return drawAwning(drawing, slope, house);

    const Colour& colour = house.roofColour;
    // The edge is thick, so that the roof looks soft.
    const double thick = house.cover == "straw" ? 9 : 5.5;
    auto edge = slope.edge(0);
    drawing.stroke(edge.moved(0, thick / 2), ink::outline, thick + 4);
    drawing.shape(slope.outline(), Paint(Paint::down, colour.lit(slope.light * 1.16), colour.lit(slope.light * 0.9)),
                  2.4);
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
    drawing.stroke(path.moved(-0.5, -1.6), colour.lit(1.25), 2);
}

// The board along the end of a roof, from the eave over the ridge to the other eave.
void drawVerge(Drawing& drawing, const Point3& left, const Point3& ridge, const Point3& right, const Colour& colour) {
    const auto path = Path::line({project(left), project(ridge), project(right)});
    drawing.stroke(path.moved(0, 3), ink::outline, 11);
    drawing.stroke(path.moved(0, 3), colour, 7);
}

void drawGable(Drawing& drawing, const House& house, const Point3& left, const Point3& top, const Point3& right,
               double light) {
    const Colour wall = house.wallColour.lit(light);
    auto path = flat({left, top, right});
    drawing.shape(path, Paint(Paint::down, wall.lit(0.88), wall));
    drawing.clip(path);
    if (house.walls == "plank" || house.walls == "log") {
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
    drawing.stroke(Path::line({project(left), project(right)}), ink::outline, 9.5);
    drawing.stroke(Path::line({project(left), project(right)}), Colour("wood").lit(light), 6);
}

// The ridge runs along x: the near slope looks left, the gable right.
void drawGableX(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top(), top = z + house.rise, ym = b.middleY();
    const double drop = house.rise * o / (b.y1 - ym);
    drawGable(drawing, house, {b.x1, b.y1, z}, {b.x1, ym, top}, {b.x1, b.y0, z}, rightLight);
    drawVerge(drawing, {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, ym, top}, {b.x1 + o, b.y0 - o, z - drop},
              house.roofColour.lit(0.6));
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
    const double drop = house.rise * o / (b.x1 - xm);
    drawGable(drawing, house, {b.x0, b.y1, z}, {xm, b.y1, top}, {b.x1, b.y1, z}, 1);
    Slope slope{
        {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, b.y0 - o, z - drop}, {xm, b.y0 - o, top}, {xm, b.y1 + o, top}};
    slope.light = 0.86;
    drawSlope(drawing, slope, house);
    drawVerge(drawing, {b.x0 - o, b.y1 + o, z - drop}, {xm, b.y1 + o, top}, {b.x1 + o, b.y1 + o, z - drop},
              house.roofColour.lit(1.12));
    drawRidge(drawing, {xm, b.y1 + o, top}, {xm, b.y0 - o, top}, house.roofColour);
}

void drawHip(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top() - 0.08, top = z + house.rise;
    const double inset = std::min(b.x1 - b.x0, b.y1 - b.y0) / 2;
    const Point3 back{b.x0 + inset, b.y0 + inset, top}, near{b.x1 - inset, b.y1 - inset, top};
    const Point3 corner{b.x1 + o, b.y1 + o, z};
    Slope right{corner, {b.x1 + o, b.y0 - o, z}, {near.x, back.y, top}, near};
    right.light = 0.82;
    drawSlope(drawing, right, house);
    drawSlope(drawing, {{b.x0 - o, b.y1 + o, z}, corner, near, {back.x, near.y, top}}, house);
    drawRidge(drawing, corner, near, house.roofColour);
    if (near.x - back.x > 0.05) drawRidge(drawing, {back.x, near.y, top}, near, house.roofColour);
    if (near.y - back.y > 0.05) drawRidge(drawing, near, {near.x, back.y, top}, house.roofColour);
}

// One slope only, from the far wall down to the near one.
void drawLean(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    const double o = house.overhang, z = b.top(), top = z + house.rise;
    if (house.walls != "open") {
        const Colour wall = house.wallColour.lit(rightLight);
        drawing.shape(flat({{b.x1, b.y1, z}, {b.x1, b.y0, z}, {b.x1, b.y0, top}}),
                      Paint(Paint::down, wall.lit(0.9), wall));
    }
    const double drop = house.rise * o / (b.y1 - b.y0);
    drawSlope(
        drawing,
        {{b.x0 - o, b.y1 + o, z - drop}, {b.x1 + o, b.y1 + o, z - drop}, {b.x1 + o, b.y0, top}, {b.x0 - o, b.y0, top}},
        house);
}

// Posts in place of walls.
void drawPosts(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    constexpr double wide = 0.08;
    const double far = house.roof == "lean" ? house.rise : 0;
    for (auto [x, y, more] : {std::tuple(b.x0, b.y0, far), std::tuple(b.x1 - wide, b.y0, far),
                              std::tuple(b.x0, b.y1 - wide, 0.0), std::tuple(b.x1 - wide, b.y1 - wide, 0.0)}) {
        drawBox(drawing, {x, y, x + wide, y + wide, b.z, b.height + more}, Colour("wood"), 1.8);
    }
}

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

}  // namespace

void drawGroundShadow(Drawing& drawing, const Block& b) {
    const double reach = 0.12 + 0.28 * b.height;
    drawing.shadow(flat({{b.x0 - 0.04, b.y1 + 0.05, 0},
                         {b.x1 + 0.05, b.y1 + 0.05, 0},
                         {b.x1 + reach, b.y1 - 0.1, 0},
                         {b.x1 + reach, b.y0 - 0.08, 0},
                         {b.x0, b.y0 - 0.05, 0}}),
                   9, 0.34);
}

void drawHouse(Drawing& drawing, const House& house) {
    if (house.walls == "open") {
        drawPosts(drawing, house);
        return drawRoof(drawing, house);
    }
    auto foot = house.block;
    foot.x0 -= 0.05, foot.y0 -= 0.05, foot.x1 += 0.05, foot.y1 += 0.05;
    foot.height = 0.1;
    drawBox(drawing, foot, Colour("stone"), 2.2);
    for (Side side : {Side::left, Side::right}) {
        std::mt19937 random(unsigned(side) + 3);
        drawBricks(drawing, faceOf(foot, side), Colour("stone").lit(1.05), 0.17, random, 0.85);
    }
    House walls = house;
    walls.block.z += 0.1;
    walls.block.height -= 0.1;
    drawWall(drawing, walls, Side::right);
    drawWall(drawing, walls, Side::left);
    drawRoof(drawing, walls);
}

void drawBox(Drawing& drawing, const Block& b, const Colour& colour, double line) {
    const double z = b.z, t = b.top();
    drawing.shape(flat({{b.x1, b.y1, z}, {b.x1, b.y0, z}, {b.x1, b.y0, t}, {b.x1, b.y1, t}}),
                  Paint(Paint::down, colour.lit(rightLight), colour.lit(rightLight * 0.84)), line);
    drawing.shape(flat({{b.x0, b.y1, z}, {b.x1, b.y1, z}, {b.x1, b.y1, t}, {b.x0, b.y1, t}}),
                  Paint(Paint::down, colour.lit(1.06), colour.lit(0.9)), line);
    drawing.shape(flat({{b.x0, b.y0, t}, {b.x1, b.y0, t}, {b.x1, b.y1, t}, {b.x0, b.y1, t}}), colour.lit(1.2), line);
}

void drawTower(Drawing& drawing, Point centre, double radius, double height, const Colour& wall, const Colour& roof,
               double rise, const std::string& cover) {
    const Point foot = project({centre.x, centre.y, 0});
    const double rx = radius * tileWidth * 0.707, ry = radius * tileHeight * 0.707, high = height * storey;
    Path body;
    body.moveTo({foot.x - rx, foot.y - high});
    body.lineTo({foot.x - rx, foot.y});
    body.curveTo({foot.x - rx, foot.y + ry * 1.33}, {foot.x + rx, foot.y + ry * 1.33}, {foot.x + rx, foot.y});
    body.lineTo({foot.x + rx, foot.y - high});
    body.close();
    drawing.shape(body, Paint::standing(wall));
    drawing.clip(body);
    for (double v = 0.16; v < height; v += 0.16) {  // courses of stones run round
        Path course;
        const double y = foot.y - v * storey;
        course.moveTo({foot.x - rx, y});
        course.curveTo({foot.x - rx, y + ry * 1.33}, {foot.x + rx, y + ry * 1.33}, {foot.x + rx, y});
        drawing.stroke(course, wall.lit(0.62).faded(0.5), 1.4);
    }
    drawing.unclip();

    const double wide = rx * 1.24, deep = ry * 1.24, eave = foot.y - high + 4, tip = eave - rise * storey;
    Path cone;
    cone.moveTo({foot.x - wide, eave});
    cone.curveTo({foot.x - wide, eave + deep * 1.33}, {foot.x + wide, eave + deep * 1.33}, {foot.x + wide, eave});
    cone.bendTo({foot.x + wide * 0.42, eave - rise * storey * 0.45}, {foot.x, tip});
    cone.bendTo({foot.x - wide * 0.42, eave - rise * storey * 0.45}, {foot.x - wide, eave});
    cone.close();
    drawing.shape(cone.moved(0, cover == "straw" ? 7 : 4), roof.lit(0.66), 2.4);
    drawing.shape(cone, Paint(Paint::across, roof.lit(1.2), roof.lit(0.72)), 2.4);
    drawing.clip(cone);
    const int rows = int(rise * storey / 15);
    for (int i = 1; i < rows; ++i) {
        const double k = double(i) / rows, w = wide * (1 - k), y = eave - rise * storey * k, d = deep * (1 - k);
        Path row;
        row.moveTo({foot.x - w, y});
        row.curveTo({foot.x - w, y + d * 1.33}, {foot.x + w, y + d * 1.33}, {foot.x + w, y});
        drawing.stroke(row, roof.lit(0.6).faded(0.8), 1.8);
    }
    drawing.unclip();
    drawing.shape(Path::ellipse({foot.x, tip - 2}, 4.5, 4.5), Paint::round(Colour("gold")), 1.8);
}

}  // namespace fern::packer
