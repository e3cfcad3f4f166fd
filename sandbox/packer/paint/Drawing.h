#pragma once

#include <memory>

#include "sandbox/packer/paint/Colour.h"
#include "sandbox/packer/paint/Path.h"
#include "sandbox/packer/paint/Picture.h"

typedef struct _cairo cairo_t;

namespace fern::packer {

// What fills a shape. Gradients span the shape that they fill.
struct Paint {
    enum Kind { flat, down, across, slanted, ball, glow } kind = flat;
    Colour from;
    Colour to;

    Paint(const Colour& colour) : from(colour), to(colour) {}
    Paint(Kind k, const Colour& a, const Colour& b) : kind(k), from(a), to(b) {}

    // A surface in the light from the upper left; `depth` is how far it runs into shade.
    static Paint lit(const Colour& colour, double depth = 1) {
        return {slanted, colour.lit(1 + 0.13 * depth), colour.lit(1 - 0.17 * depth)};
    }
    // Something round, such as a puff of leaves or a head.
    static Paint round(const Colour& colour, double depth = 1) {
        return {ball, colour.lit(1 + 0.24 * depth), colour.lit(1 - 0.28 * depth)};
    }
    // Strongest in the middle, gone at the edge.
    static Paint glowing(const Colour& colour) { return {glow, colour, colour.faded(0)}; }
    // Something round that stands, such as a trunk or a barrel.
    static Paint standing(const Colour& colour) { return {across, colour.lit(1.16), colour.lit(0.72)}; }
};

// A picture as it is drawn: shapes on an endless sheet around an origin.
class Drawing {
public:
    Drawing();
    ~Drawing();
    Drawing(Drawing&&) noexcept;
    Drawing& operator=(Drawing&&) noexcept;

    void fill(const Path& path, const Paint& paint);
    void stroke(const Path& path, const Colour& colour, double width = 2.2);
    // Filled, with a soft dark outline.
    void shape(const Path& path, const Paint& paint, double width = 2.2, const Colour& outline = ink::outline);
    // A soft shadow on the ground.
    void shadow(const Path& path, double softness = 7, double strength = 0.3, const Colour& colour = ink::shade);
    // Draws only inside the path until `unclip`. A hard edge has no half-covered texels: for pieces that lie side by
    // side.
    enum class Edge { soft, hard };
    void clip(const Path& path, Edge edge = Edge::soft);
    void unclip();

    void draw(const Drawing& other, const Matrix& place, double alpha = 1);
    // What was rendered with that many texels for each unit.
    void draw(const Picture& picture, double scale, const Matrix& place);
    // For what other libraries draw, which then say where.
    cairo_t* context() const;
    void cover(const Rectangle& area);

    bool isEmpty() const { return bounds().isEmpty(); }
    Rectangle bounds() const;  // at least what was drawn
    Picture render(double scale) const;
    Picture render(double scale, const Rectangle& area) const;

private:
    struct Sheet;
    std::unique_ptr<Sheet> sheet_;
};

}  // namespace fern::packer
