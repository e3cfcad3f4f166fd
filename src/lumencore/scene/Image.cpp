/*
 * Turns a rectangle, its texture part and its corner alphas into quads ready to draw. The setters
 * write to corners_, and every change ends in cut(), which rebuilds the nine-part version from
 * them or leaves it empty so that quads() gives the plain corners. Changes of shape also renew the
 * touch outline.
 */
#include "lumencore/scene/Image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "lumencore/base/WholePixels.h"

namespace fern::lumencore {

// In the order in which quads are drawn.
enum Corner { topLeft, bottomLeft, topRight, bottomRight };

Image::Image(Ref<Material> material) : Renderable(Kind::image), material(std::move(material)) { updateHitmask(); }

void Image::setUVRect(double x, double y, double width, double height) {
    const auto set = [&](Corner corner, double u, double v) {
        corners_[corner].u = float(u);
        corners_[corner].v = float(v);
    };
    set(topLeft, x, y);
    set(bottomLeft, x, y + height);
    set(topRight, x + width, y);
    set(bottomRight, x + width, y + height);
    cut();
}

void Image::setShapeRect(double x, double y, double width, double height) {
    setCorner(topLeft, x, y);
    setCorner(bottomLeft, x, y + height);
    setCorner(topRight, x + width, y);
    setCorner(bottomRight, x + width, y + height);
    // The bounds keep the numbers as given, while the corners went through wholePixels().
    bounds_ = {x, y, x + width, y + height};
    updateHitmask();
    cut();
}

void Image::setShapeRotatedRect(double x, double y, double width, double height, double rotation, double originX,
                                double originY) {
    // Fills the corners with the unturned rectangle first; the loop below then turns them in
    // place. By a quarter turn, (10, 0) goes to (0, 10).
    setShapeRect(x + originX, y + originY, width, height);
    const double cos = std::cos(rotation), sin = std::sin(rotation);
    for (int i = 0; i < 4; ++i) {
        const double cornerX = corners_[i].x, cornerY = corners_[i].y;
        setCorner(i, cornerX * cos - cornerY * sin, cornerX * sin + cornerY * cos);
    }
    const auto [left, right] = std::minmax({corners_[0].x, corners_[1].x, corners_[2].x, corners_[3].x});
    const auto [top, bottom] = std::minmax({corners_[0].y, corners_[1].y, corners_[2].y, corners_[3].y});
    // Replaces the bounds of the unturned rectangle with the box around the four turned corners.
    bounds_ = {left, top, right, bottom};
    updateHitmask();
    cut();
}

void Image::setVerticesAlpha(double a00, double a01, double a11, double a10) {
    corners_[topLeft].alpha = float(a00);
    corners_[bottomLeft].alpha = float(a01);
    corners_[bottomRight].alpha = float(a11);
    corners_[topRight].alpha = float(a10);
    cut();
}

void Image::setCornerShares(Point drawn, Point inPicture) {
    drawnShare_ = drawn;
    pictureShare_ = inPicture;
    cut();
}

void Image::cut() {
    parts_.clear();
    // With no share in the picture there are no parts, and quads() falls back to the four corners.
    if (pictureShare_.x == 0) return;
    // A share of 0.25 gives lines at 0, 0.25, 0.75 and 1, which bound three columns or rows.
    const auto lines = [](double share) { return std::array{0.0, share, 1 - share, 1.0}; };
    const auto x = lines(drawnShare_.x), y = lines(drawnShare_.y);
    const auto u = lines(pictureShare_.x), v = lines(pictureShare_.y);
    // Each part adds its left side from top to bottom, then its right side, matching the order of
    // Corner. Nine parts make 36 vertices.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            for (const int i : {column, column + 1})
                for (const int j : {row, row + 1}) parts_.push_back(vertexAt({x[i], y[j]}, {u[i], v[j]}));
}

// Between the four corners, which may be turned.
Vertex Image::vertexAt(Point drawn, Point inPicture) const {
    // Blends along the top and bottom edges, then between the two. With corners at x 0 and 200, a
    // drawn share of 0.1 lands at 20, while u and v follow the share in the picture.
    const auto between = [&](float Vertex::*member, Point at) {
        const double above = std::lerp(corners_[topLeft].*member, corners_[topRight].*member, at.x);
        const double below = std::lerp(corners_[bottomLeft].*member, corners_[bottomRight].*member, at.x);
        return float(std::lerp(above, below, at.y));
    };
    return {between(&Vertex::x, drawn), between(&Vertex::y, drawn), between(&Vertex::u, inPicture),
            between(&Vertex::v, inPicture), between(&Vertex::alpha, drawn)};
}

void Image::setCorner(int index, double x, double y) {
    corners_[index].x = float(wholePixels(x));
    corners_[index].y = float(wholePixels(y));
}

void Image::updateHitmask() {
    const auto at = [&](Corner corner) { return Point{corners_[corner].x, corners_[corner].y}; };
    // The outline must go round the rectangle; the drawing order of corners_ would make it cross
    // itself.
    hitmask_.setQuad(at(topLeft), at(bottomLeft), at(bottomRight), at(topRight));
}

}  // namespace fern::lumencore
