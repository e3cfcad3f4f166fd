/*
 * Plans the packing of the valley's ground and of the building grid, both made from the same
 * description. The ground is painted in layers through one shared Ground: grass, water, lake,
 * small things and then woods, each over what came before. Chance comes from that object's single
 * seeded series, so another number of draws in one layer also changes what later draws give.
 */
#include <cmath>

#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/village/Ground.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

// --- Grass: a piece of a few tiles, of which each row and column begins where the last one ends

void layGrass(Ground& ground) {
    constexpr int across = 4, down = 7;
    const double width = across * tileWidth, height = down * tileHeight;
    Drawing piece;
    // The colour reaches 20 beyond the window on each side, so that the edges of the piece are
    // full colour and do not blend with nothing.
    const Rectangle margin{-20, -20, width + 40, height + 40};
    piece.fill(Path::rounded(margin, 0.1), Colour("grass"));
    // Counts to across and down inclusive: the halves cut off at the right and lower edges must
    // continue those at the left and upper ones, or the repeat would show.
    for (int i = 0; i <= across; ++i) {
        for (int j = 0; j <= down; ++j) {  // every other diamond is a little darker
            const double x = i * tileWidth, y = j * tileHeight;
            piece.fill(
                Path::polygon(
                    {{x, y - tileHeight / 2}, {x + tileWidth / 2, y}, {x, y + tileHeight / 2}, {x - tileWidth / 2, y}}),
                Colour(0x9fca55));
        }
    }
    const int grass = ground.add(std::move(piece), {0, 0, width, height});

    // One step to the right on the screen is a column more and a row less; one step down is one
    // more of both. The piece thus spans (4, -4) and (7, 7) in tiles, and the one at i = 1, j = 1
    // starts at (11, 3).
    const Point right{double(across), -double(across)}, low{double(down), double(down)};
    for (int i = -8; i <= 8; ++i) {
        for (int j = -2; j <= 6; ++j) {
            const Point origin{right.x * i + low.x * j, right.y * i + low.y * j};
            Matrix place = ground.plane.steps(origin, right, low);
            // The matrix takes a unit square to the piece's place, while the picture is measured
            // in pixels. Dividing both axes by its size makes up for that; the origin stays.
            place.a /= width, place.b /= width, place.c /= height, place.d /= height;
            if (place.apply(Rectangle{0, 0, width, height}).intersects(Ground::whole)) ground.put(grass, place);
        }
    }

    // Wide, faint patches keep it from looking like a carpet.
    Drawing patch;
    patch.fill(Path::ellipse({0, 0}, 46, 46), Paint::glowing(Colour(0x6f9c35, 0.3)));
    Drawing glow;
    glow.fill(Path::ellipse({0, 0}, 46, 46), Paint::glowing(Colour(0xd6ee7a, 0.34)));
    const int dark = ground.add(std::move(patch)), light = ground.add(std::move(glow));
    for (int i = 0; i < 90; ++i) {
        // Between 3 and 8 times the drawn size, and half as high, as a round patch looks on the
        // ground.
        const double wide = 3 + 5 * ground.chance();
        ground.put(i % 2 ? dark : light, {wide, 0, 0, wide * 0.5, ground.chance() * Ground::whole.width,
                                          ground.chance() * Ground::whole.height});
    }
}

// --- Tufts, flowers and stones

void drawTuftBlade(Drawing& drawing, double x, double tip, double height, const Colour& colour) {
    // The foot is at y = 0 and the tip above it, so that a tuft stands on the point where it is
    // put.
    Path blade;
    blade.moveTo({x - 2, 0});
    blade.bendTo({x, -height * 0.6}, {tip, -height});
    blade.bendTo({x + 2.5, -height * 0.5}, {x + 2.4, 0});
    blade.close();
    drawing.fill(blade, colour);
}

void scatterSmallThings(Ground& ground) {
    std::vector<int> things;
    for (double lean : {-1.0, 0.0, 1.0}) {
        Drawing tuft;
        const Colour green(0x86b544);
        // The blade in the middle is 11 high and the outer ones 8. With a lean of 1 the tips lie
        // at -4.4, 2 and 8.4.
        for (double x : {-4.0, 0.0, 4.0}) drawTuftBlade(tuft, x, x * 1.6 + lean * 2, 8 + 3 * (x == 0), green);
        things.push_back(ground.add(std::move(tuft)));
    }
    // Tufts must be added first: kinds below this number are tufts, and the rest are flowers and
    // pebbles.
    const std::size_t tufts = things.size();
    for (auto petals : {0xfff4f0u, 0xffd84au, 0xf48fb1u, 0xb795e6u}) {
        Drawing flower;
        drawFlower(flower, {0, 0}, 5, Colour(petals), Colour(0xe9a52b));
        drawFlower(flower, {11, 5}, 3.8, Colour(petals), Colour(0xe9a52b));
        things.push_back(ground.add(std::move(flower)));
    }
    Drawing pebbles;
    drawStone(pebbles, {0, 0}, 15, 10, Colour("stone").lit(1.1), 2);
    drawStone(pebbles, {12, 3}, 9, 6, Colour("stone"), 3);
    things.push_back(ground.add(std::move(pebbles)));

    // Flowers and stones stay in the middle of a tile, so that nothing built there leaves half of one in sight.
    auto inTile = [&](double place) { return std::floor(place) + 0.35 + 0.25 * ground.chance(); };
    for (int i = 0; i < 1500; ++i) {
        double column = -6 + ground.chance() * (ground.plane.columns + 12);
        double row = -6 + ground.chance() * (ground.plane.rows + 6.2);
        // A rejected place is not tried again, so fewer than 1500 things are laid.
        if (ground.isWater(column, row, 0.25) || isInside(ground.bay, {column, row})) continue;
        std::size_t kind = std::size_t(ground.chance() * double(tufts));
        if (ground.chance() > 0.75) {
            kind = tufts + std::size_t(ground.chance() * double(things.size() - tufts));
            // Column 3.9 becomes something from 3.35 to 3.6. The thing stays in a tile that has
            // just been found dry, so this needs no second look at the water.
            column = inTile(column), row = inTile(row);
        }
        const Point at = ground.plane.at(column, row);
        if (!Ground::whole.contains(at.x, at.y)) continue;
        const double size = 0.85 + 0.4 * ground.chance();
        ground.put(things[kind], at, size, ground.chance() < 0.5);
    }
}

Clip makeGround(const Value& valley, const SvgSource& plants) {
    Ground ground(valley, plants);
    layGrass(ground);
    layWater(ground);
    layLake(ground);
    scatterSmallThings(ground);
    plantWoods(ground);
    return ground.finish();
}

// The lines between the tiles, shown while one builds. Its origin lies near the map's upper corner.
Clip makeGrid(const Value& valley) {
    constexpr Point origin{2817.45, 534.1};
    const MapPlane plane{valley["map"][0].toReal(), valley["map"][1].toReal()};
    Clip clip = named("tile_border");
    Drawing line;
    line.fill(Path::rounded({0, -1, 32, 2}, 0.1), Colour(0xffffff, 0.5));
    const int picture = clip.add(std::move(line), {0, -2.5, 32, 5});
    Frame frame;
    auto draw = [&](Point from, Point to) {
        const double dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
        // The first axis stretches the 32 pixels to the whole length, the second has length 1 and
        // keeps the line's thickness. A line of 64 to the right gives {2, 0, 0, 1}. The ends must
        // differ, as the length is a divisor.
        frame.push_back({picture, {dx / 32, dy / 32, -dy / length, dx / length, from.x - origin.x, from.y - origin.y}});
    };
    // One line more than there are columns, so that the far edge is closed too; the same holds for
    // the rows.
    for (int i = 0; i <= int(plane.columns); ++i) draw(plane.at(i, 0), plane.at(i, plane.rows));
    for (int i = 0; i <= int(plane.rows); ++i) draw(plane.at(0, i), plane.at(plane.columns, i));
    clip.animations["1"] = {{std::move(frame)}, {}, {}};
    return clip;
}

}  // namespace

void planGround(Plan& plan) {
    const auto valley = plan.folder() / "art/valley.json", wild = plan.folder() / "art/plants/wild.svg";
    // Without a valley nothing is planned, and the plants are not asked for.
    if (!std::filesystem::exists(valley)) return;
    // The paths are copied into the step, which reads the files only when it runs.
    plan.add("ground", {valley, wild}, [=](Output& output) {
        const Value description = readJson(readText(valley));
        const SvgSource plants(readText(wild));
        std::vector<Clip> clips;
        clips.push_back(makeGround(description, plants));
        packClips(output, {"ground", "our_assets", Texels::blocks, 1.15}, clips);
        std::vector<Clip> grid;
        grid.push_back(makeGrid(description));
        packClips(output, {"grid", "our_assets", Texels::plain, 1, 64}, grid);
    });
}

}  // namespace fern::packer
