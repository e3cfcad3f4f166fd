/*
 * Sets a text with Pango at one fixed size and turns the resulting lines into places, measures and
 * pictures at the size asked for. The constructor puts the format and the runs into attributes and
 * settles one ascent and descent for all lines. After it, fit has to run before any measuring, hit
 * testing or painting, because it breaks the text and fills lines_, which these read. lineOf and
 * xOf lead from a byte index to a place, and indexAt leads back. Pango's numbers become the
 * field's units through scale_ and PANGO_SCALE.
 */
#include "platform/stage/TextLayout.h"

#include <algorithm>
#include <hb.h>

namespace fern::platform {

namespace {

// Every text is laid out in one size and scaled from there. So measures are in proportion whatever the size, and the
// search for fonts, which is slow, is made once a family.
constexpr double layoutSize = 64;

// Made at the first call and then shared by all layouts, so it is never released. Hinting and
// rounding are off because they would fit letters to whole pixels at the layout size, and widths
// would no longer be in proportion once scaled.
PangoContext* sharedContext() {
    static PangoContext* const context = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, FALSE);
        pango_context_set_base_dir(made, PANGO_DIRECTION_LTR);
        return made;
    }();
    return context;
}

const char* familyOf(const TextFormat& format) { return format.font.empty() ? "sans-serif" : format.font.c_str(); }
PangoWeight weightOf(const TextFormat& format) { return format.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL; }

// Sizes are relative to the field's own: in a field of 12, a run of 18 is set at 18 / 12 * 64 =
// 96. The constructor describes the whole text first, so that the attributes of a run, inserted
// after it, win over the general ones.
void describe(PangoAttrList* list, const TextFormat& format, double baseSize, int begin, int end) {
    const auto add = [&](PangoAttribute* attribute) {
        attribute->start_index = guint(begin);
        attribute->end_index = guint(end);
        // The list takes over the attribute, so nothing here frees it.
        pango_attr_list_insert(list, attribute);
    };
    // Pango's channels have 16 bits. Times 257 spreads 8 bits over the full range: 255 becomes
    // 65535 and 128 becomes 32896.
    const auto channel = [&](int shift) { return guint16((format.color >> shift & 255) * 257); };

    add(pango_attr_family_new(familyOf(format)));
    add(pango_attr_size_new_absolute(int(format.size / baseSize * layoutSize * PANGO_SCALE)));
    add(pango_attr_foreground_new(channel(16), channel(8), channel(0)));
    // Pango takes an alpha of 0 for one that is not set and would draw the text solid, so the
    // least is 1 of 65535, which nobody sees.
    if (format.alpha < 1) add(pango_attr_foreground_alpha_new(guint16(std::max(format.alpha * 65535, 1.0))));
    add(pango_attr_weight_new(weightOf(format)));
    add(pango_attr_style_new(format.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL));
    add(pango_attr_underline_new(format.underline ? PANGO_UNDERLINE_SINGLE : PANGO_UNDERLINE_NONE));
}

// From the base line up and down, in Pango's units.
hb_font_extents_t reachOf(const TextFormat& format) {
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family(description, familyOf(format));
    pango_font_description_set_weight(description, weightOf(format));
    pango_font_description_set_absolute_size(description, layoutSize * PANGO_SCALE);
    PangoFont* font = pango_context_load_font(sharedContext(), description);
    pango_font_description_free(description);
    hb_font_extents_t reach = {};
    // The HarfBuzz font belongs to the Pango font, so it is read before that reference is dropped.
    // Without a font the reach stays zero.
    if (font) hb_font_get_h_extents(pango_font_get_hb_font(font), &reach);
    g_clear_object(&font);
    return reach;
}

bool isIn(const char* family, PangoFont* font) {
    PangoFontDescription* description = pango_font_describe(font);
    const bool is = !g_strcmp0(family, pango_font_description_get_family(description));
    pango_font_description_free(description);
    return is;
}

void takeColorOf(PangoItem* item, cairo_t* canvas) {
    for (GSList* i = item->analysis.extra_attrs; i; i = i->next) {
        auto* attribute = static_cast<PangoAttribute*>(i->data);
        if (attribute->klass->type != PANGO_ATTR_FOREGROUND) continue;
        const PangoColor color = reinterpret_cast<PangoAttrColor*>(attribute)->color;
        cairo_set_source_rgb(canvas, color.red / 65535.0, color.green / 65535.0, color.blue / 65535.0);
    }
}

// Digits and signs do not count, as they have no direction of their own. A single letter from a
// left-to-right script anywhere in the text is enough.
bool hasLetterFromLeft(const char* text) {
    for (; *text; text = g_utf8_next_char(text)) {
        const gunichar letter = g_utf8_get_char(text);
        const hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), letter);
        if (g_unichar_isalpha(letter) && hb_script_get_horizontal_direction(script) == HB_DIRECTION_LTR) return true;
    }
    return false;
}

}  // namespace

TextLayout::TextLayout(const std::string& text, const TextFormat& format, std::span<const TextRun> runs)
    : layout_(pango_layout_new(sharedContext()), g_object_unref), format_(format), scale_(format.size / layoutSize) {
    PangoAttrList* list = pango_attr_list_new();
    // Keeps a size of 0 or less out of the divisions. scale_ still has the real size, and paint
    // draws nothing for it.
    const double baseSize = format.size > 0 ? format.size : layoutSize;
    describe(list, format, baseSize, 0, int(text.size()));
    for (const TextRun& run : runs) describe(list, run.format, baseSize, run.begin, run.end);
    double largest = baseSize;
    for (const TextRun& run : runs) largest = std::max(largest, run.format.size);
    const hb_font_extents_t reach = reachOf(format);
    ascent_ = reach.ascender * largest / baseSize;
    descent_ = -reach.descender * largest / baseSize;
    pango_layout_set_attributes(layout_.get(), list);
    pango_attr_list_unref(list);
    pango_layout_set_wrap(layout_.get(), PANGO_WRAP_WORD_CHAR);
    pango_layout_set_text(layout_.get(), text.data(), int(text.size()));
    // Left to itself, a sentence would turn around when it begins with an Arabic name.
    pango_layout_set_auto_dir(layout_.get(), !hasLetterFromLeft(pango_layout_get_text(layout_.get())));
}

void TextLayout::fit(double width, bool wrap) {
    const double free = width - format_.leftMargin - format_.rightMargin;
    // The field's units in one of Pango's. At size 16 the scale is 0.25, so a width of 96 becomes
    // 96 * 4 * 1024 = 393216. The upper bound below keeps the number within an int, and -1 turns
    // wrapping off.
    const double unit = scale_ / PANGO_SCALE;
    pango_layout_set_indent(layout_.get(), unit > 0 ? int(format_.indent / unit) : 0);
    pango_layout_set_width(layout_.get(), wrap && unit > 0 ? int(std::clamp(free / unit, 0.0, 1e9)) : -1);

    lines_.clear();
    width_ = 0;
    double y = 0;
    // The lines belong to the Pango layout and hold only until it is changed, so lines_ is filled
    // anew in each fit. Even an empty text has one line, which height() and lineOf count on.
    for (GSList* item = pango_layout_get_lines(layout_.get()); item; item = item->next) {
        auto* line = static_cast<PangoLayoutLine*>(item->data);
        // All stand on one base line. Left to itself, a sentence would rise when it begins with a Japanese name.
        for (GSList* run = line->runs; run; run = run->next) static_cast<PangoLayoutRun*>(run->data)->y_offset = 0;
        PangoRectangle extents;
        pango_layout_line_get_extents(line, nullptr, &extents);
        const double indent = line->is_paragraph_start ? format_.indent : 0;
        lines_.push_back(
            {line, format_.leftMargin + indent, y, extents.width * unit, (ascent_ + descent_) * unit, ascent_ * unit});
        width_ = std::max(width_, lines_.back().width + indent);
        y += lines_.back().height + format_.leading;
    }

    const double share = format_.align == TextAlign::left ? 0 : format_.align == TextAlign::center ? 0.5 : 1;
    // A second pass, because the widest line is known only now. Centered in 96, lines of 120 and
    // 60 move by 0 and 30: the widest counts when it exceeds the free width.
    for (Line& line : lines_) line.x += share * (std::max(free, width_) - line.width);
}

const TextLayout::Line& TextLayout::lineOf(int index) const {
    // Looks for the first line that starts behind the index and takes the one before it. An index
    // where a wrapped line starts thus belongs to that line, and one at the end of the text to the
    // last.
    const auto after = std::ranges::find_if(lines_, [&](const Line& line) { return line.line->start_index > index; });
    return after == lines_.begin() ? *after : *std::prev(after);
}

double TextLayout::xOf(const Line& line, int index) const {
    int x = 0;
    pango_layout_line_index_to_x(line.line, index, FALSE, &x);
    return line.x + x * scale_ / PANGO_SCALE;
}

Rectangle TextLayout::caret(int index) const {
    const Line& line = lineOf(index);
    return {xOf(line, index), line.y, 0, line.height};
}

Rectangle TextLayout::character(int index) const {
    const Line& line = lineOf(index);
    int end = 0;
    pango_layout_line_index_to_x(line.line, index, TRUE, &end);
    const double left = xOf(line, index), right = line.x + end * scale_ / PANGO_SCALE;
    // In right-to-left text the trailing edge lies to the left of the leading one, so the two are
    // put in order.
    return {std::min(left, right), line.y, std::abs(right - left), line.height};
}

int TextLayout::indexAt(Point point) const {
    // Points above the text fall to the first line, points below it to the last.
    const auto below = std::ranges::find_if(lines_, [&](const Line& line) { return line.y > point.y; });
    const Line& line = below == lines_.begin() ? *below : *std::prev(below);
    int index = 0, trailing = 0;
    pango_layout_line_x_to_index(line.line, scale_ > 0 ? int((point.x - line.x) / scale_ * PANGO_SCALE) : 0, &index,
                                 &trailing);
    const char* text = pango_layout_get_text(layout_.get());
    // `trailing` counts characters, not bytes, and is above 0 when the point lies in the far half
    // of a letter. The caret then goes behind that letter.
    return int(g_utf8_offset_to_pointer(text + index, trailing) - text);
}

std::vector<Rectangle> TextLayout::selection(int begin, int end) const {
    std::vector<Rectangle> result;
    for (const Line& line : lines_) {
        const int from = std::max(begin, line.line->start_index);
        const int to = std::min(end, line.line->start_index + line.line->length);
        // Goes by places for the caret, so a letter with its marks is measured once. Parts of one
        // line share their y and grow into one rectangle.
        for (int index = from; index < to; index = neighbour(index, 1)) {
            const Rectangle next = character(index);
            const bool joins = !result.empty() && result.back().y == next.y;
            if (joins)
                result.back() = result.back().united(next);
            else
                result.push_back(next);
        }
    }
    return result;
}

int TextLayout::neighbour(int index, int step) const {
    const char* text = pango_layout_get_text(layout_.get());
    int count = 0;
    const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(layout_.get(), &count);
    long place = g_utf8_pointer_to_offset(text, text + index);
    // Takes at least one step, then goes on past places inside a cluster, such as between a letter
    // and its accent. There is one more attribute than characters, so count - 1 is the end of the
    // text. Steps beyond either end stay at that end.
    do {
        place += step;
    } while (place > 0 && place < count - 1 && !places[place].is_cursor_position);
    return int(g_utf8_offset_to_pointer(text, std::clamp(place, 0L, long(count - 1))) - text);
}

void TextLayout::paint(cairo_t* canvas) const {
    // Cairo cannot work with a scale of 0 and would put the whole canvas into an error state.
    if (scale_ <= 0) return;
    for (const Line& line : lines_) {
        cairo_save(canvas);
        cairo_translate(canvas, line.x, line.y + line.baseline);
        cairo_scale(canvas, scale_, scale_);
        cairo_move_to(canvas, 0, 0);
        pango_cairo_show_layout_line(canvas, line.line);
        if (format_.bolder > 0) thicken(canvas, *line.line);
        cairo_restore(canvas);
    }
}

void TextLayout::thicken(cairo_t* canvas, const PangoLayoutLine& line) const {
    // A stroke lies half inside the edge, hence the factor 2. With `bolder` at 0.02 the line is
    // 2.56 wide and letters grow by 1.28, which at size 16 shows as 0.32.
    cairo_set_line_width(canvas, 2 * format_.bolder * layoutSize);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    double x = 0;
    for (GSList* i = line.runs; i; i = i->next) {
        const auto* run = static_cast<PangoLayoutRun*>(i->data);
        if (isIn(familyOf(format_), run->item->analysis.font)) {
            takeColorOf(run->item, canvas);
            cairo_move_to(canvas, x / PANGO_SCALE, 0);
            pango_cairo_glyph_string_path(canvas, run->item->analysis.font, run->glyphs);
            cairo_stroke(canvas);
        }
        // Runs in borrowed fonts are not thickened, but their width still counts for the place of
        // the next run.
        x += pango_glyph_string_get_width(run->glyphs);
    }
}

}  // namespace fern::platform
