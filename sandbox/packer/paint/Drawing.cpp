/*
 * Records shapes on an unbounded Cairo surface and replays them at a chosen scale into a
 * `Picture`, so the resolution is decided only on rendering. Alongside the recording, each drawing
 * keeps the area that it covers. `render` takes its size from this area, and drawing one sheet
 * onto another is clipped to it. Whoever draws through `context` therefore has to report the area
 * with `cover`.
 */
#include "sandbox/packer/paint/Drawing.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <cairo.h>

namespace fern::packer {
namespace {

void trace(cairo_t* cairo, const Path& path) {
    cairo_new_path(cairo);
    for (auto& segment : path.segments()) {
        auto& p = segment.points;
        switch (segment.kind) {
        case Path::Segment::move:
            cairo_move_to(cairo, p[0].x, p[0].y);
            break;
        case Path::Segment::line:
            cairo_line_to(cairo, p[0].x, p[0].y);
            break;
        case Path::Segment::curve:
            cairo_curve_to(cairo, p[0].x, p[0].y, p[1].x, p[1].y, p[2].x, p[2].y);
            break;
        case Path::Segment::close:
            cairo_close_path(cairo);
            break;
        }
    }
}

void addStop(cairo_pattern_t* pattern, double at, const Colour& colour) {
    cairo_pattern_add_color_stop_rgba(pattern, at, colour.red, colour.green, colour.blue, colour.alpha);
}

void setColour(cairo_t* cairo, const Colour& colour) {
    cairo_set_source_rgba(cairo, colour.red, colour.green, colour.blue, colour.alpha);
}

// Gradients lie in the coordinates of `area`, the box of the shape to be filled, so the same paint
// stretches with each shape.
void setPaint(cairo_t* cairo, const Paint& paint, const Rectangle& area) {
    if (paint.kind == Paint::flat) return setColour(cairo, paint.from);

    cairo_pattern_t* pattern = nullptr;
    const double x = area.x, y = area.y, w = area.width, h = area.height;
    switch (paint.kind) {
    case Paint::down:
        pattern = cairo_pattern_create_linear(x, y, x, y + h);
        break;
    case Paint::across:
        pattern = cairo_pattern_create_linear(x, y, x + w, y);
        break;
    case Paint::slanted:
        // On a box of 100 by 50 at the origin this runs from (20, 0) to (80, 50).
        pattern = cairo_pattern_create_linear(x + w * 0.2, y, x + w * 0.8, y + h);
        break;
    case Paint::glow:
        // Half the shorter side: in a box of 100 by 60 the glow ends 30 from the middle, before it
        // reaches an edge.
        pattern = cairo_pattern_create_radial(x + w / 2, y + h / 2, 0, x + w / 2, y + h / 2, std::min(w, h) / 2);
        break;
    default: {
        // What remains is `ball`, lit off the centre: in a box of 100 by 100 the light sits at
        // (36, 27) with radius 86. Beyond that radius Cairo goes on with the last colour.
        const double radius = std::max(w, h) * 0.86;
        pattern = cairo_pattern_create_radial(x + w * 0.36, y + h * 0.27, 0, x + w * 0.36, y + h * 0.27, radius);
    }
    }
    addStop(pattern, 0, paint.from);
    // The middle stop bends the fade: 0.44 keeps a ball near its light colour for longer than an
    // even fade would, while 0.66 lets a glow fall off sooner.
    if (paint.kind == Paint::ball) addStop(pattern, 0.5, paint.from.mixed(paint.to, 0.44));
    if (paint.kind == Paint::glow) addStop(pattern, 0.5, paint.from.mixed(paint.to, 0.66));
    addStop(pattern, 1, paint.to);
    cairo_set_source(cairo, pattern);
    // The context holds its own reference to the pattern, so this gives up just ours.
    cairo_pattern_destroy(pattern);
}

// Between Cairo's order of colours and that of pictures.
std::uint32_t swapped(std::uint32_t texel) { return (texel & 0xff00ff00) | (texel >> 16 & 255) | (texel & 255) << 16; }

// Nothing of it can be seen, and Cairo would draw nothing more on this sheet.
bool isFlat(const Matrix& place) { return place.a * place.d == place.b * place.c; }

}  // namespace

// Owns one recording and the context that draws into it. `surface` has to stay declared before
// `cairo`, which is created from it. The null extents make the surface unbounded.
struct Drawing::Sheet {
    cairo_surface_t* surface = cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, nullptr);
    cairo_t* cairo = cairo_create(surface);
    Rectangle covered;

    Sheet() {
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_cap(cairo, CAIRO_LINE_CAP_ROUND);
    }
    ~Sheet() {
        cairo_destroy(cairo);
        cairo_surface_destroy(surface);
    }
};

Drawing::Drawing() : sheet_(std::make_unique<Sheet>()) {}
// The destructor and the moves stand here because `unique_ptr` needs the complete `Sheet` to
// delete it, and the header only declares it.
Drawing::~Drawing() = default;
Drawing::Drawing(Drawing&&) noexcept = default;
Drawing& Drawing::operator=(Drawing&&) noexcept = default;

cairo_t* Drawing::context() const { return sheet_->cairo; }

// Both sides hold colours multiplied by alpha, so the texels need just their red and blue swapped.
void Drawing::draw(const Picture& picture, double scale, const Matrix& place) {
    if (isFlat(place)) return;
    auto surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height);
    const int stride = cairo_image_surface_get_stride(surface);
    cairo_surface_flush(surface);
    for (int y = 0; y < picture.height; ++y) {
        // The stride counts bytes, hence the row is found before the cast to texels.
        auto row = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface) + y * stride);
        for (int x = 0; x < picture.width; ++x) row[x] = swapped(picture.at(x, y));
    }
    // Tells Cairo that the memory was changed behind its back; the flush above is the other half
    // of this pair.
    cairo_surface_mark_dirty(surface);

    auto cairo = context();
    const cairo_matrix_t matrix{place.a, place.b, place.c, place.d, place.tx, place.ty};
    cairo_save(cairo);
    cairo_transform(cairo, &matrix);
    // From here on a unit is one texel, which is why `left` and `top` can be used as they are. At
    // scale 2 a `left` of -20 lies 10 units left of the origin.
    cairo_scale(cairo, 1 / scale, 1 / scale);
    cairo_set_source_surface(cairo, surface, picture.left, picture.top);
    cairo_paint(cairo);
    cairo_restore(cairo);
    cairo_surface_destroy(surface);
    cover(place.apply(
        Rectangle{picture.left / scale, picture.top / scale, picture.width / scale, picture.height / scale}));
}

void Drawing::cover(const Rectangle& area) { sheet_->covered = sheet_->covered.united(area); }

Rectangle Drawing::bounds() const { return sheet_->covered; }

void Drawing::fill(const Path& path, const Paint& paint) {
    auto cairo = context();
    trace(cairo, path);
    // The bounds include control points, so a gradient may span somewhat more than the visible
    // shape.
    setPaint(cairo, paint, path.bounds());
    cairo_fill(cairo);
    cover(path.bounds());
}

void Drawing::stroke(const Path& path, const Colour& colour, double width) {
    auto cairo = context();
    trace(cairo, path);
    setColour(cairo, colour);
    cairo_set_line_width(cairo, width);
    cairo_stroke(cairo);
    // A line reaches half its width to either side of the path: 1.1 for a width of 2.2. Round
    // joins and caps stay within that.
    cover(path.bounds().grown(width / 2));
}

void Drawing::shape(const Path& path, const Paint& paint, double width, const Colour& outline) {
    fill(path, paint);
    // The outline goes over the fill and hides the inner half of its width.
    stroke(path, outline, width);
}

void Drawing::shadow(const Path& path, double softness, double strength, const Colour& colour) {
    // The same shape in growing sizes, one over the other, so that the edge fades.
    constexpr int rings = 9;
    // Nine layers of this strength add up to `strength` where all overlap. For 0.3 each has about
    // 0.039, since 0.961 to the ninth power is 0.7.
    const double each = 1 - std::pow(1 - strength, 1.0 / rings);
    const Rectangle area = path.bounds();
    const double x = area.x + area.width / 2, y = area.y + area.height / 2;
    for (int i = 0; i < rings; ++i) {
        // The largest comes first. With softness 7 the shape grows by 14 in all, 7 on each side,
        // and the last ring still by about 1.6.
        const double grown = 2 * softness * (rings - i) / rings;
        const double wide = 1 + grown / area.width, high = 1 + grown / area.height;
        // The shift by `x * (1 - wide)` keeps the centre in place while the shape is scaled about
        // it.
        fill(path.on({wide, 0, 0, high, x * (1 - wide), y * (1 - high)}), colour.faded(each));
    }
}

// Each call needs its `unclip`, in reverse order when nested, because the clip lives in Cairo's
// stack of saved states. Nested clips intersect. Other settings changed on the context in between
// are undone as well.
void Drawing::clip(const Path& path, Edge edge) {
    auto cairo = context();
    cairo_save(cairo);
    trace(cairo, path);
    if (edge == Edge::hard) cairo_set_antialias(cairo, CAIRO_ANTIALIAS_NONE);
    cairo_clip(cairo);
    // The clip keeps its hard edge; what is drawn inside gets smooth edges again.
    cairo_set_antialias(cairo, CAIRO_ANTIALIAS_DEFAULT);
}

void Drawing::unclip() { cairo_restore(context()); }

void Drawing::draw(const Drawing& other, const Matrix& place, double alpha) {
    if (isFlat(place)) return;
    auto cairo = context();
    const cairo_matrix_t matrix{place.a, place.b, place.c, place.d, place.tx, place.ty};
    const Rectangle area = place.apply(other.bounds());
    // Two units of margin leave room for softened edges. What the other sheet holds further
    // outside its reported bounds is cut off.
    const Rectangle reach = area.grown(2);
    cairo_save(cairo);
    // Otherwise Cairo prepares the whole sheet for it.
    cairo_rectangle(cairo, reach.x, reach.y, reach.width, reach.height);
    cairo_clip(cairo);
    // Comes after the clip, because `reach` is already in the coordinates of this sheet.
    cairo_transform(cairo, &matrix);
    cairo_set_source_surface(cairo, other.sheet_->surface, 0, 0);
    cairo_paint_with_alpha(cairo, alpha);
    cairo_restore(cairo);
    cover(area);
}

// The extra unit keeps softened edges from being cut; trimming then removes what stayed empty.
Picture Drawing::render(double scale) const { return render(scale, bounds().grown(1)).trimmed(); }

Picture Drawing::render(double scale, const Rectangle& area) const {
    // Rounded outwards to whole texels: from 0.3 to 10.2 at scale 2 gives left 0 and width 21.
    const int left = int(std::floor(area.x * scale)), top = int(std::floor(area.y * scale));
    const int width = int(std::ceil(area.right() * scale)) - left, height = int(std::ceil(area.bottom() * scale)) - top;
    if (width > 8192 || height > 8192) throw std::runtime_error("a picture is too large");

    auto surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    auto cairo = cairo_create(surface);
    // Cairo applies the later call first: points are scaled to texels and then shifted, so the
    // offset is in texels.
    cairo_translate(cairo, -left, -top);
    cairo_scale(cairo, scale, scale);
    cairo_set_source_surface(cairo, sheet_->surface, 0, 0);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);

    Picture picture(width, height);
    picture.left = left;
    picture.top = top;
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y) {
        auto row = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface) + y * stride);
        for (int x = 0; x < width; ++x) {
            picture.at(x, y) = swapped(row[x]);
        }
    }
    cairo_surface_destroy(surface);
    return picture;
}

}  // namespace fern::packer
