/*
 * Checks the geometry behind touches and drawing: hit outlines under a node's position and scale,
 * the splitting of paths into triangles, and the corners an image derives from its shape. The
 * tests share nothing and run without a device. Rows of a table mostly stand alone, but where one
 * hitmask goes through several thicknesses, each row starts from the outline the last one left.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <numbers>

#include "lumencore/scene/Geom.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Image.h"

using namespace fern;
using namespace fern::lumencore;

TEST(Hitmask, IsHitAsItsNodePlacesIt) {
    Hitmask hitmask;
    hitmask.setBox(0, 0, 10, 10);
    // At scale 2 the box covers 100 to 120, at -2 it covers 80 to 100. The near edge is inside and
    // the far one is not: y = 100 maps back to 0 and hits, y = 120 maps to 10 and misses.
    const struct {
        double x, y, scaleX, scaleY;
        bool hit;
    } cases[] = {
        {110, 110, 2, 2, true}, {125, 110, 2, 2, false}, {90, 90, -2, -2, true},  {110, 110, -2, -2, false},
        {105, 100, 2, 2, true}, {105, 120, 2, 2, false}, {100, 100, 0, 0, false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.hit, hitmask.hitTest(c.x, c.y, 100, 100, c.scaleX, c.scaleY)) << c.x << "," << c.y;
    EXPECT_FALSE(Hitmask().hitTest(0, 0, 0, 0, 1, 1));
}

TEST(Hitmask, GrowsByWhatIsMissing) {
    Hitmask hitmask;
    hitmask.setBox(0, 0, 10, 10);
    // A corner moves diagonally, so growth by 2 shifts its x by 2 / sqrt(2).
    const auto growth = [&] { return -hitmask.outline()[0].x * std::sqrt(2); };
    // From 2 to 2.8 only 0.8 is missing and the outline stays; to 3.5 it is 1.5 and the outline
    // grows.
    const struct { double thickness, grown; } cases[] = {{0.5, 0}, {2, 2}, {2.8, 2}, {3.5, 3.5}, {0, 0}};
    for (const auto& c : cases) {
        hitmask.setThickness(c.thickness);
        EXPECT_NEAR(c.grown, growth(), 1e-9);
    }

    hitmask.setThickness(5);
    const Point clockwiseWithATwin[] = {{0, 0}, {10, 0}, {10, 0}, {10, 10}, {0, 10}, {0, 0}};
    // Neither the twin nor the repeated first point may spoil the growth: 5 / sqrt(2) is about
    // 3.54, so -3 is inside and -4 outside.
    hitmask.setOutline(clockwiseWithATwin);
    EXPECT_TRUE(hitmask.hitTest(-3, 5, 0, 0, 1, 1));
    EXPECT_TRUE(hitmask.hitTest(13, 5, 0, 0, 1, 1));
    EXPECT_FALSE(hitmask.hitTest(-4, 5, 0, 0, 1, 1));
}

TEST(Geom, TriangulatesOutlines) {
    const struct {
        std::vector<Point> path;
        std::size_t triangles;
        bool whole;
    } cases[] = {
        {{{0, 0}, {10, 0}, {10, 10}, {0, 10}}, 2, true},
        {{{0, 10}, {10, 10}, {10, 0}, {0, 0}}, 2, true},
        {{{0, 0}, {10, 0}, {5, 5}}, 1, true},
        {{{0, 0}, {10, 0}}, 0, false},
        {{{0, 0}, {10, 10}, {10, 0}, {0, 10}}, 0, false},
        // A screen with a hole, joined to the outside by a thin cut.
        {{{0, 0},
          {100, 0},
          {100, 100},
          {0, 100},
          {0, 40},
          {30, 40},
          {30, 60},
          {70, 60},
          {70, 30},
          {30, 30},
          {30, 39.99},
          {0, 39.99}},
         10,
         true},
    };
    for (const auto& c : cases) {
        // The stale 7 must be gone afterwards, or it would upset the count and point past the end
        // of the shorter paths.
        std::vector<std::uint32_t> indices = {7};
        EXPECT_EQ(c.whole, Geom::triangulate(indices, c.path));
        double area = 0;
        for (std::size_t i = 0; i < indices.size(); i += 3) {
            const Point triangle[] = {c.path[indices[i]], c.path[indices[i + 1]], c.path[indices[i + 2]]};
            EXPECT_GT(Geom::polygonArea(triangle), 0);
            area += Geom::polygonArea(triangle);
        }
        if (!c.whole) continue;
        EXPECT_EQ(c.triangles * 3, indices.size());
        EXPECT_NEAR(std::abs(Geom::polygonArea(c.path)), area, 1e-6);
    }
}

TEST(Image, HasCornersOnWholePixels) {
    const Ref<Image> image = make<Image>(nullptr);
    image->setShapeRect(10.7, -3.2, 5, 5);
    // Corners are cut towards zero: 10.7 to 10, -3.2 to -3, 15.7 to 15. The bounds keep the exact
    // values.
    EXPECT_EQ((std::vector<Point>{{10, -3}, {10, 1}, {15, 1}, {15, -3}}), image->getHitmask()->outline());
    EXPECT_EQ((Bounds{10.7, -3.2, 10.7 + 5, -3.2 + 5}), image->getBounds());

    // The shift by (1, 0) comes before the quarter turn, so (x, y) lands on (-y, x + 1).
    image->setShapeRotatedRect(0, 0, 10, 20, std::numbers::pi / 2, 1, 0);
    EXPECT_EQ((Bounds{-20, 1, 0, 11}), image->getBounds());
    EXPECT_TRUE(image->getHitmask()->hitTest(-15, 5, 0, 0, 1, 1));
}

TEST(Image, StretchesItsMiddleMoreThanItsCorners) {
    const Ref<Image> image = make<Image>(nullptr);
    image->setShapeRect(0, 0, 200, 100);
    image->setCornerShares({0.05, 0.1}, {0.25, 0.25});
    // Nine quads of four vertices. The corner takes 0.05 of 200 and 0.1 of 100, so 10 by 10
    // pixels.
    ASSERT_EQ(36u, image->quads().size());
    const Vertex &corner = image->quads()[3], &end = image->quads()[35];
    EXPECT_EQ((Point{10, 10}), (Point{corner.x, corner.y}));
    EXPECT_EQ((Point{0.25, 0.25}), (Point{corner.u, corner.v}));
    EXPECT_EQ((Point{200, 100}), (Point{end.x, end.y}));
}
