/*
 * Paints boxes, houses and round towers for a fixed view in which two walls of a block can be
 * seen, one to the left and one to the right. Walls are drawn in flat coordinates, in tiles from
 * their lower corner, and a matrix lays them onto the screen. Nothing sorts by depth: parts are
 * painted from back to front, so the order of calls decides what covers what. Bricks vary by
 * chance, but from fixed seeds.
 */
#include "sandbox/packer/village/House.h"

#include <algorithm>
#include <random>
#include <tuple>

namespace fern::packer {
namespace {

// One visible wall: a surface with its size in tiles.
struct Face {
    // Takes (u, v) to the screen: u runs along the wall and v upwards. The light is a factor on
    // every colour of the wall.
    Matrix plane;
    double width;
    double height;
    double light;
};

Path rectangle(const Matrix& plane, double u, double v, double width, double height) {
    return Path::polygon({{u, v}, {u + width, v}, {u + width, v + height}, {u, v + height}}).on(plane);
}

// The left wall lies at y1 and is as wide as the block in x; the right one lies at x1 and is as
// wide as it in y. Both touch the front corner (x1, y1).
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
    // Only whole bricks are laid: a row or brick that would pass the edge is left out. At size 0.2
    // a brick is 0.124 high, so rows begin 0.136 apart. Odd rows start half a brick further in.
    for (double v = 0.02; v + high < face.height; v += high + 0.012, ++row) {
        for (double u = row % 2 ? size * 0.5 : 0.02; u + size < face.width; u += size + 0.015) {
            // Share is the chance that a brick is drawn at all. Where it is not, the plain wall
            // shows.
            if (chance(random) > share) continue;
            auto stone = colour.lit(face.light * (0.9 + 0.22 * chance(random)));
            // The width is between 0.86 and 1 of the size while the step stays the same, so joints
            // vary but bricks do not overlap.
            auto path = Path::rounded({u, v, size * (0.86 + 0.14 * chance(random)), high}, size * 0.24).on(face.plane);
            drawing.shape(path, stone, 1, colour.lit(face.light * 0.66));
        }
    }
}

void drawPlanks(Drawing& drawing, const Face& face, const Colour& colour, double width) {
    // Starts one plank in and stops short of the far edge, as no joint belongs on a corner. A wall
    // of width 1 with planks of 0.17 gets five lines, from 0.17 to 0.85.
    for (double u = width; u < face.width - 0.03; u += width) {
        drawing.stroke(Path::line({{u, 0.02}, {u, face.height}}).on(face.plane), colour.lit(face.light * 0.62), 1.5);
    }
}

void drawLogs(Drawing& drawing, const Face& face, const Colour& colour) {
    constexpr double thick = 0.15;
    // The last log is cut to what is left: at height 1 there are six of 0.15 and one of 0.1. A
    // rest of 0.04 or less gets none.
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
    // Comes after the posts, so that it lies across their tops.
    bar(0, face.height - beam, face.width, beam);
    if (face.width > 1.3) bar(face.width * 0.5 - beam / 2, 0, beam, face.height);
}

void drawWall(Drawing& drawing, const House& house, Side side) {
    const Face face = faceOf(house.block, side);
    const Colour colour = house.wallColour;
    // The seed depends on width and side alone, so a wall looks the same each time it is drawn.
    std::mt19937 random(unsigned(face.width * 1000) + unsigned(side));

    const Paint plain(Paint::down, colour.lit(face.light * 0.98), colour.lit(face.light * 0.88).lit(1.04));
    // Every wall begins with this plain coat, and a kind that matches none of the names below
    // keeps just that. Plaster matches twice: a few bare bricks, then timber over them.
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
        // Only the origin moves along the wall. The axes stay, so the opening is drawn from its
        // own lower corner and still follows the slant.
        placed.tx = start.x, placed.ty = start.y;
        drawOpening(drawing, placed, opening, Colour("white").lit(face.light));
    }
}

// Posts in place of walls.
void drawPosts(Drawing& drawing, const House& house) {
    const auto& b = house.block;
    constexpr double wide = 0.08;
    // Under a lean roof the two posts at the back, at y0, are longer by the roof's rise. They are
    // also drawn first, so that the front ones cover them.
    const double far = house.roof == "lean" ? house.rise : 0;
    for (auto [x, y, more] : {std::tuple(b.x0, b.y0, far), std::tuple(b.x1 - wide, b.y0, far),
                              std::tuple(b.x0, b.y1 - wide, 0.0), std::tuple(b.x1 - wide, b.y1 - wide, 0.0)}) {
        drawBox(drawing, {x, y, x + wide, y + wide, b.z, b.height + more}, Colour("wood"), 1.8);
    }
}

}  // namespace

void drawGroundShadow(Drawing& drawing, const Block& b) {
    // The taller the block, the further its shadow falls to the right: 0.4 tiles at height 1 and
    // 0.68 at height 2. It also lies under the block itself, so it has to be drawn before it.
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
    // The foot stands out by 0.05 on each side, which leaves a ledge below the walls.
    foot.x0 -= 0.05, foot.y0 -= 0.05, foot.x1 += 0.05, foot.y1 += 0.05;
    foot.height = 0.1;
    drawBox(drawing, foot, Colour("stone"), 2.2);
    for (Side side : {Side::left, Side::right}) {
        std::mt19937 random(unsigned(side) + 3);
        drawBricks(drawing, faceOf(foot, side), Colour("stone").lit(1.05), 0.17, random, 0.85);
    }
    House walls = house;
    // The walls start on top of the foot and lose the same 0.1 in height, so the roof stays where
    // the block ends: 0.1 + 0.9 is still 1. Openings are raised with them.
    walls.block.z += 0.1;
    walls.block.height -= 0.1;
    drawWall(drawing, walls, Side::right);
    drawWall(drawing, walls, Side::left);
    drawRoof(drawing, walls);
}

void drawBox(Drawing& drawing, const Block& b, const Colour& colour, double line) {
    // The sides come first and the lid last, so that its outline lies over their upper edges. It
    // is also the lightest of the three.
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
    // In this view a circle on the ground becomes an ellipse whose half axes are the radius times
    // 0.707 of a tile's width and height.
    const double rx = radius * tileWidth * 0.707, ry = radius * tileHeight * 0.707, high = height * storey;
    Path body;
    body.moveTo({foot.x - rx, foot.y - high});
    body.lineTo({foot.x - rx, foot.y});
    // The middle of such a curve gets three quarters of the way to its handles, so 1.33 times ry
    // brings it down by just about ry. The same factor serves for the courses, the eave and the
    // rows of the roof.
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

    // The eave lies 4 below the top of the body, so that the roof hides the body's open, flat
    // upper edge.
    const double wide = rx * 1.24, deep = ry * 1.24, eave = foot.y - high + 4, tip = eave - rise * storey;
    Path cone;
    cone.moveTo({foot.x - wide, eave});
    cone.curveTo({foot.x - wide, eave + deep * 1.33}, {foot.x + wide, eave + deep * 1.33}, {foot.x + wide, eave});
    cone.bendTo({foot.x + wide * 0.42, eave - rise * storey * 0.45}, {foot.x, tip});
    cone.bendTo({foot.x - wide * 0.42, eave - rise * storey * 0.45}, {foot.x - wide, eave});
    cone.close();
    // A darker copy set lower shows beneath the rim as the thickness of the cover, which is
    // greater for straw.
    drawing.shape(cone.moved(0, cover == "straw" ? 7 : 4), roof.lit(0.66), 2.4);
    drawing.shape(cone, Paint(Paint::across, roof.lit(1.2), roof.lit(0.72)), 2.4);
    drawing.clip(cone);
    // One row for about 15 pixels of height: 60 pixels give 4, with lines at a quarter, a half and
    // three quarters. Below 30 pixels there is no line.
    const int rows = int(rise * storey / 15);
    for (int i = 1; i < rows; ++i) {
        // Rows narrow evenly towards the tip, while the sides of the cone curve inwards. The clip
        // cuts off what sticks out.
        const double k = double(i) / rows, w = wide * (1 - k), y = eave - rise * storey * k, d = deep * (1 - k);
        Path row;
        row.moveTo({foot.x - w, y});
        row.curveTo({foot.x - w, y + d * 1.33}, {foot.x + w, y + d * 1.33}, {foot.x + w, y});
        drawing.stroke(row, roof.lit(0.6).faded(0.8), 1.8);
    }
    drawing.unclip();
    // Drawn after the clip has ended, as the knob is wider than the tip it sits on.
    drawing.shape(Path::ellipse({foot.x, tip - 2}, 4.5, 4.5), Paint::round(Colour("gold")), 1.8);
}

}  // namespace fern::packer
