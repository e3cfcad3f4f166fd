/*
 * Turns SVG text in flat colours into shaded drawings with librsvg. The constructor works on the
 * text before it is parsed: it notes where named groups stand, swaps colours, then puts gradients
 * in place of plain fills. Only the finished text becomes the handle, which both draw calls use
 * through render(). The edits are regular expressions over the raw text, so they find only
 * lower-case six-digit colours and attributes written just as the patterns spell them.
 */
#include "sandbox/packer/paint/SvgSource.h"

#include <cstdio>
#include <regex>
#include <set>
#include <stdexcept>

#include <librsvg/rsvg.h>

namespace fern::packer {
namespace {

// Adding 0.5 before the cut to int rounds to the nearest step, so 0.5 gives 128, written 80.
// Channels must lie between 0 and 1, as the buffer has room for seven characters and the closing
// zero. The digits are lower case, which the patterns below need to find the colour again. Alpha
// is not written.
std::string hex(const Colour& colour) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02x%02x%02x", int(colour.red * 255 + 0.5), int(colour.green * 255 + 0.5),
                  int(colour.blue * 255 + 0.5));
    return text;
}

std::string stop(double offset, const Colour& colour) {
    return "<stop offset=\"" + std::to_string(offset) + "\" stop-color=\"" + hex(colour) + "\"/>";
}

// The prefix of the id chooses the kind of light. Gradient coordinates are shares of the bounding
// box of the shape that uses them, the SVG default, so one gradient fits shapes of every size.
std::string gradientFor(const std::string& id, const Colour& colour) {
    const std::string name = " id=\"" + id + "\" ";
    if (id.starts_with("ball")) {
        return "<radialGradient" + name + "cx=\".38\" cy=\".3\" r=\".82\">" + stop(0, colour.lit(1.14)) +
               stop(0.6, colour) + stop(1, colour.lit(0.76)) + "</radialGradient>";
    }
    const bool isPole = id.starts_with("pole");
    const Paint paint = isPole ? Paint::standing(colour) : Paint::lit(colour);
    // With only x2 given, a pole's light runs level from left to right; the other runs slanting
    // from top to bottom.
    return "<linearGradient" + name + (isPole ? "x2=\"1\"" : "x1=\".2\" x2=\".8\" y2=\"1\"") + ">" +
           stop(0, paint.from) + stop(1, paint.to) + "</linearGradient>";
}

// Gives every plain fill its light.
std::string lighten(const std::string& text) {
    // Matches a whole tag, so that its class can be looked at, while group 1 is the bare colour,
    // the only part that gets replaced.
    static const std::regex element("<[^>]*fill=\"(#[0-9a-f]{6})\"[^>]*>");
    std::string result, gradients;
    std::set<std::string> known;
    auto from = text.cbegin();
    for (std::sregex_iterator i(text.begin(), text.end(), element), end; i != end; ++i) {
        const std::string tag = i->str(), colour = (*i)[1].str();
        // Leaving `from` where it is means the skipped tag is copied unchanged with the next
        // piece.
        if (tag.find("class=\"flat\"") != std::string::npos) continue;
        const bool isBall = tag.find("class=\"ball\"") != std::string::npos;
        const bool isPole = tag.find("class=\"pole\"") != std::string::npos;
        // The kind belongs in the id because one colour can need several gradients: #3f8f6b
        // becomes lit3f8f6b on one shape and ball3f8f6b on another.
        const std::string id = (isBall ? "ball" : isPole ? "pole" : "lit") + colour.substr(1);
        if (known.insert(id).second) gradients += gradientFor(id, Colour(colour));
        result.append(from, (*i)[1].first);
        result += "url(#" + id + ")";
        from = (*i)[1].second;
    }
    result.append(from, text.cend());
    // Without "<svg" the inner find gives npos, and the outer search from there gives npos too, so
    // one test covers both failures.
    const auto root = result.find('>', result.find("<svg"));
    if (root == std::string::npos) throw std::runtime_error("no SVG drawing");
    return result.insert(root + 1, "<defs>" + gradients + "</defs>");
}

}  // namespace

// Replaces matches anywhere in the text, not just in fills. `change` is called for each
// occurrence, so a repeated colour is asked for again.
std::string recoloured(const std::string& svg, const std::function<Colour(const std::string&)>& change) {
    static const std::regex colour("#[0-9a-f]{6}");
    std::string result;
    auto from = svg.cbegin();
    for (std::sregex_iterator i(svg.begin(), svg.end(), colour), end; i != end; ++i) {
        result.append(from, (*i)[0].first) += hex(change(i->str()));
        from = (*i)[0].second;
    }
    return result.append(from, svg.cend());
}

// A width of 2 with factor 1.5 becomes 3.000000. Widths with a unit, such as "2px", do not match
// and stay as they are.
std::string relined(const std::string& svg, double factor) {
    static const std::regex width("stroke-width=\"([0-9.]+)\"");
    std::string result;
    auto from = svg.cbegin();
    for (std::sregex_iterator i(svg.begin(), svg.end(), width), end; i != end; ++i) {
        result.append(from, (*i)[1].first) += std::to_string(std::stod((*i)[1]) * factor);
        from = (*i)[1].second;
    }
    return result.append(from, svg.cend());
}

SvgSource::SvgSource(std::string text, const std::map<std::string, std::string>& colours) {
    // The transform must follow directly after the id. Other groups get no origin and are drawn
    // unshifted.
    static const std::regex group("<g id=\"([^\"]+)\" transform=\"translate\\(([-0-9.]+),([-0-9.]+)\\)");
    for (std::sregex_iterator i(text.begin(), text.end(), group), end; i != end; ++i) {
        origins_[(*i)[1]] = {std::stod((*i)[2]), std::stod((*i)[3])};
    }
    // Has to come before lighten(): afterwards the fills are references to gradients, whose stops
    // hold lighter and darker shades that the map does not name.
    if (!colours.empty()) {
        text = recoloured(text, [&](const std::string& colour) {
            auto found = colours.find(colour);
            return Colour(found == colours.end() ? colour : found->second);
        });
    }
    text = lighten(text);
    GError* error = nullptr;
    handle_ = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
    if (!handle_) {
        const std::string reason = error->message;
        g_error_free(error);
        throw std::runtime_error(reason);
    }
}

SvgSource::~SvgSource() { g_object_unref(handle_); }

bool SvgSource::has(const std::string& id) const { return rsvg_handle_has_sub(handle_, ("#" + id).c_str()); }

void SvgSource::draw(Drawing& drawing) const { render(drawing, nullptr, {}); }

void SvgSource::draw(Drawing& drawing, const std::string& id) const {
    auto origin = origins_.find(id);
    render(drawing, ("#" + id).c_str(), origin == origins_.end() ? Point{} : origin->second);
}

// A null id draws the whole document; otherwise id carries the leading "#" that librsvg expects.
void SvgSource::render(Drawing& drawing, const char* id, Point origin) const {
    if (id && !rsvg_handle_has_sub(handle_, id)) throw std::runtime_error("the drawing has no part " + std::string(id));

    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength width, height;
    RsvgRectangle box{0, 0, 0, 0};
    rsvg_handle_get_intrinsic_dimensions(handle_, &hasWidth, &width, &hasHeight, &height, &hasBox, &box);
    // The viewBox serves as the viewport below, which makes one SVG unit one unit of the drawing.
    if (!hasBox) throw std::runtime_error("the drawing has no viewBox");

    auto cairo = drawing.context();
    cairo_save(cairo);
    // Brings the group's own point to zero: a group translated to (120,80) is drawn 120 further
    // left and 80 higher.
    cairo_translate(cairo, -origin.x, -origin.y);
    GError* error = nullptr;
    RsvgRectangle inked{0, 0, 0, 0};
    // Rendering is tried only when the geometry succeeded, so at most one of the two calls sets
    // the error.
    const bool isDrawn = rsvg_handle_get_geometry_for_layer(handle_, id, &box, &inked, nullptr, &error) &&
                         rsvg_handle_render_layer(handle_, cairo, id, &box, &error);
    cairo_restore(cairo);
    // The ink was measured before the shift, so the origin is taken off here as well: ink from x
    // 130 with origin 120 starts at 10.
    drawing.cover({inked.x - origin.x, inked.y - origin.y, inked.width, inked.height});
    if (!isDrawn) {
        const std::string reason = error->message;
        g_error_free(error);
        throw std::runtime_error(reason);
    }
}

}  // namespace fern::packer
