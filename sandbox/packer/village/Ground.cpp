/*
 * Gathers the valley's pictures in one clip and their places in one frame. The constructor reads
 * the map, water, bay and clearings, which the layers ask about before they place things. Adding a
 * picture returns its number, and putting that number somewhere appends a sprite, so the order of
 * calls is the order of drawing. Finishing moves both out and comes last.
 */
#include "sandbox/packer/village/Ground.h"

#include <algorithm>
#include <cmath>

namespace fern::packer {
namespace {

constexpr double texelsOfTile = 105;  // of pieces that are stored as seen from above

Point tileOf(const Value& pair) { return {pair[0].toReal(), pair[1].toReal()}; }

Shore bayOf(const Value& corners) {
    Shore bay;
    for (const Value& corner : corners.items()) bay.push_back(tileOf(corner));
    return roundedShore(std::move(bay));
}

}  // namespace

Path diamond(double columns, double rows) {
    // The margin lets neighbouring pieces overlap: 2 by 1 tiles are drawn from -0.2 to 2.2 and
    // from -0.2 to 1.2.
    constexpr double around = 0.2;
    const double right = columns + around, low = rows + around;
    return flat({{-around, -around, 0}, {right, -around, 0}, {right, low, 0}, {-around, low, 0}});
}

// The plants are kept by reference, so their source must outlive this object.
Ground::Ground(const Value& valley, const SvgSource& wild)
    : plane{valley["map"][0].toReal(), valley["map"][1].toReal()}, water(waterTiles(valley["water"])),
      bay(bayOf(valley["bay"])), wild_(wild) {
    clip_.name = "mw_mobile_background";
    for (const Value& clearing : valley["clearings"].items())
        clearings_.push_back({tileOf(clearing[0]), tileOf(clearing[1])});
}

bool Ground::isWater(double column, double row, double around) const {
    for (double dx : {-around, 0.0, around}) {
        for (double dy : {-around, 0.0, around}) {
            // Rounds down and not towards zero, so that -0.5 belongs to tile -1.
            if (water.contains({int(std::floor(column + dx)), int(std::floor(row + dy))})) return true;
        }
    }
    return false;
}

double Ground::wildness(Point place) const {
    constexpr double beach = 1;
    const double lake = plane.rows - beach / 2 - place.y;
    const double meadow = std::hypot(std::max({0.0, -place.x, place.x - plane.columns}), std::max(0.0, -place.y));
    double least = std::min(lake, meadow);
    for (const auto& [middle, reach] : clearings_) {
        const double away = std::hypot((place.x - middle.x) / reach.x, (place.y - middle.y) / reach.y);
        // Turns the ellipse's measure back into tiles by its shorter reach. With a reach of (4,
        // 2), a place 6 columns away has 1.5, which gives (1.5 - 1) * 2 = 1.
        least = std::min(least, (away - 1) * std::min(reach.x, reach.y));
    }
    if (bay.empty()) return least;
    return isInside(bay, place) ? 0 : std::min(least, distanceTo(bay, place) - beach);
}

int Ground::addWild(const std::string& name, double scale) {
    Drawing thing, drawing;
    wild_.draw(thing, name);
    drawing.draw(thing, {scale, 0, 0, scale, 0, 0});
    return add(std::move(drawing));
}

int Ground::addPiece(const Drawing& drawing, double columns, double rows) {
    // Undoes the perspective of the floor, then makes each tile 105 texels wide. The window below
    // cuts off the margin.
    const Matrix fromAbove = floorAt({0, 0, 0}).inverted().then({texelsOfTile, 0, 0, texelsOfTile, 0, 0});
    constexpr double fine = 1.6;
    Drawing piece;
    piece.draw(drawing.render(fine, diamond(columns, rows).bounds()), fine, fromAbove);
    return add(std::move(piece), {0, 0, columns * texelsOfTile, rows * texelsOfTile});
}

void Ground::put(int picture, Point at, double scale, bool mirrored) {
    put(picture, {mirrored ? -scale : scale, 0, 0, scale, at.x, at.y});
}

void Ground::layPiece(int picture, double column, double row) {
    const Matrix toTiles{1 / texelsOfTile, 0, 0, 1 / texelsOfTile, 0, 0};
    const Matrix place = toTiles.then(plane.steps({column, row}, {1, 0}, {0, 1}));
    if (place.apply(clip_.windows.at(picture)).intersects(whole)) put(picture, place);
}

Clip Ground::finish() {
    clip_.animations["1"] = {{std::move(frame_)}, {}, {}};
    return std::move(clip_);
}

}  // namespace fern::packer
