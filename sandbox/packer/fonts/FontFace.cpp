/*
 * Fontconfig finds a family's bold file, FreeType turns its characters into fine dots, and
 * HarfBuzz measures pairs of letters for the kerning. For a glyph, `compose` takes the face's own
 * character or the letter and accent that `decompose` finds, `draw` copies their dots, and `glyph`
 * merges them into one mask for the distance field. The FreeType face is shared state, whose glyph
 * slot each load overwrites. Callers ask `has` first: for a character that it refuses, `decompose`
 * comes back empty and character 0 would be drawn.
 */
#include "sandbox/packer/fonts/FontFace.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <stdexcept>

#include <fontconfig/fontconfig.h>
#include <freetype/freetype.h>
#include <glib.h>
#include <hb-ft.h>

#include "sandbox/packer/fonts/DistanceField.h"

namespace fern::packer {
namespace {

// Fontconfig answers with its closest font when a family is missing. So the match counts only if
// its first family name equals the one asked for, and an alias that leads to another family throws
// too.
std::string fileOf(const std::string& family) {
    auto pattern = FcPatternCreate();
    FcPatternAddString(pattern, FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    FcPatternAddInteger(pattern, FC_WEIGHT, FC_WEIGHT_BOLD);
    FcPatternAddInteger(pattern, FC_SLANT, FC_SLANT_ROMAN);
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result;
    auto found = FcFontMatch(nullptr, pattern, &result);
    FcChar8 *name = nullptr, *file = nullptr;
    if (found) {
        FcPatternGetString(found, FC_FAMILY, 0, &name);
        FcPatternGetString(found, FC_FILE, 0, &file);
    }
    // `name` and `file` point into `found`, so the path is copied before the pattern is destroyed.
    const std::string path =
        name && file && family == reinterpret_cast<char*>(name) ? reinterpret_cast<char*>(file) : "";
    if (found) FcPatternDestroy(found);
    FcPatternDestroy(pattern);
    if (path.empty()) throw std::runtime_error("the font " + family + " is not installed");
    return path;
}

constexpr int fineness = Glyph::fineness;

// Accents that combine with a letter, and the characters that show them alone; the second is for faces without it.
const std::map<char32_t, std::pair<char32_t, char32_t>> accents = {
    {0x300, {0x60, 0x60}},  {0x301, {0xb4, 0xb4}},   {0x302, {0x2c6, 0x5e}},  {0x303, {0x2dc, 0x7e}},
    {0x304, {0xaf, 0x2d}},  {0x306, {0x2d8, 0x2d8}}, {0x307, {0x2d9, 0x2e}},  {0x308, {0xa8, 0xa8}},
    {0x30a, {0x2da, 0xb0}}, {0x30b, {0x2dd, 0x22}},  {0x30c, {0x2c7, 0x2c7}}, {0x326, {0x2c, 0x2c}},
    {0x327, {0xb8, 0x2c}},  {0x328, {0x2db, 0x2db}},
};

}  // namespace

FontFace::FontFace(const std::string& family, double size, Shape shape) : size_(size) {
    const auto file = fileOf(family);
    if (FT_Init_FreeType(&library_) || FT_New_Face(library_, file.c_str(), 0, &face_)) {
        throw std::runtime_error("cannot read " + file);
    }
    // One pixel of FreeType is one fine dot: a size of 40 texels is set as 160 pixels.
    FT_Set_Pixel_Sizes(face_, 0, FT_UInt(std::lround(size * fineness)));
    shaper_ = hb_ft_font_create_referenced(face_);
    auto fixed = [](double number) { return FT_Fixed(std::lround(number * 0x10000)); };
    // In 16.16 fixed point, where 1 is 0x10000. The second number moves a dot sideways by its
    // height: with a slant of 0.2, a dot 10 above the base line goes 2 to the right.
    FT_Matrix matrix = {fixed(shape.width), fixed(shape.slant), 0, fixed(1)};
    FT_Set_Transform(face_, &matrix, nullptr);
}

FontFace::~FontFace() {
    // The shaper holds a reference to the face, and the face belongs to the library, so they go in
    // this order.
    hb_font_destroy(shaper_);
    FT_Done_Face(face_);
    FT_Done_FreeType(library_);
}

bool FontFace::hasGlyph(char32_t character) const { return FT_Get_Char_Index(face_, character) != 0; }

bool FontFace::has(char32_t character) const { return hasGlyph(character) || decompose(character).accent != 0; }

double FontFace::smallHeight() { return double(draw(U'x').top) / fineness; }
// FreeType counts in 64ths of a pixel, here a fine dot: 2560 is 40 dots or 10 texels.
double FontFace::ascent() const { return double(face_->size->metrics.ascender) / 64 / fineness; }
double FontFace::lineHeight() const { return double(face_->size->metrics.height) / 64 / fineness; }

// Splits off one mark. U+1EBF becomes U+00EA and an acute, so it can be built only if the face has
// U+00EA itself. Each failure returns an accent of 0, by which `has` knows it.
FontFace::Composed FontFace::decompose(char32_t character) const {
    gunichar letter = 0, mark = 0;
    if (!g_unichar_decompose(character, &letter, &mark) || !hasGlyph(letter)) return {};
    auto known = accents.find(mark);
    if (known == accents.end()) return {};
    // Tall letters carry a caron as an apostrophe.
    if (mark == 0x30c && std::u32string_view(U"dtlL").find(letter) != std::u32string_view::npos) {
        return {letter, 0x2019, Composed::after};
    }
    const auto accent = hasGlyph(known->second.first) ? known->second.first : known->second.second;
    if (!hasGlyph(accent)) return {};
    // The marks from 0x326 on in `accents` hang below the letter and those before it sit above; a
    // mark added to the table has to fit this split.
    return {letter, accent, mark >= 0x326 ? Composed::below : Composed::above};
}

FontFace::Ink FontFace::draw(char32_t character) {
    if (FT_Load_Char(face_, character, FT_LOAD_NO_HINTING | FT_LOAD_RENDER)) {
        throw std::runtime_error("a glyph cannot be read");
    }
    auto slot = face_->glyph;
    auto& bitmap = slot->bitmap;
    const int width = int(bitmap.width), height = int(bitmap.rows);
    // `bitmap_top` is the height of the first row above the base line: 30 with 40 rows puts the
    // bottom at -10. A blank character has no rows, and its empty `dots` tell `glyph` so.
    Ink ink{slot->bitmap_left, slot->bitmap_top - height, slot->bitmap_left + width,
            slot->bitmap_top,  int(slot->advance.x / 64), {}};
    // Rows lie `pitch` bytes apart, which can be more than `width`. A dot counts as ink when more
    // than about half of it is covered.
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) ink.dots.push_back(bitmap.buffer[y * bitmap.pitch + x] > 127);
    }
    return ink;
}

double FontFace::widthOf(std::u32string_view text) const {
    // Ligatures and contextual forms are off, as they would change a pair's width by more than its
    // kerning.
    constexpr hb_feature_t plain[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0U}, {HB_TAG('c', 'a', 'l', 't'), 0, 0, ~0U}};
    auto buffer = hb_buffer_create();
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), int(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(shaper_, buffer, plain, unsigned(std::size(plain)));
    unsigned count = 0;
    auto places = hb_buffer_get_glyph_positions(buffer, &count);
    // The positions belong to the buffer, so they are added up before it is destroyed.
    const int width = std::accumulate(places, places + count, 0, [](int sum, auto& p) { return sum + p.x_advance; });
    hb_buffer_destroy(buffer);
    return width / 64.0;
}

// The game knows one advance a letter. It holds how much closer, on average, small letters without an ascender follow:
// they slip below the arm of an F. Tall ones would hit it, so there is a limit.
int FontFace::kerning(char32_t character) const {
    constexpr std::u32string_view followers = U"aemnorsu";
    constexpr double closest = 0.05;
    double sum = 0;
    for (auto follower : followers) {
        const char32_t pair[] = {character, follower};
        // What the pair measures beyond its two letters alone is its kerning: 148 for letters of
        // 100 and 60 gives -12, which means closer.
        sum += widthOf({pair, 2}) - widthOf({pair, 1}) - widthOf({pair + 1, 1});
    }
    // For a size of 40 the limit is -0.05 * 40 * 4 = -8 dots, so an average of -12 becomes -8.
    // Averages above 0 pass unchanged.
    return int(std::max(sum / double(followers.size()), -closest * size_ * fineness));
}

std::vector<FontFace::Ink> FontFace::compose(char32_t character) {
    const auto parts = hasGlyph(character) ? Composed{character, 0} : decompose(character);
    Ink letter = draw(parts.letter);
    // Kerning is that of the bare letter, so a built accented letter follows the same spacing as
    // the plain one.
    letter.advance += kerning(parts.letter);
    if (!parts.accent) return {letter};

    Ink accent = draw(parts.accent);
    const int gap = int(size_ * fineness / 24);
    // Centres the accent over the letter: for a letter from 0 to 40 and an accent from 10 to 20, x
    // is 5 and the accent lies from 15 to 25. Its bottom comes to rest `gap` above the letter's
    // top.
    int x = (letter.left + letter.right - accent.left - accent.right) / 2, y = letter.top + gap - accent.bottom;
    // Measured from the base line, not from the letter's own bottom.
    if (parts.place == Composed::below) y = -gap / 2 - accent.top;
    if (parts.place == Composed::after) {
        x = letter.right + gap / 2 - accent.left, y = letter.top - accent.top;
        letter.advance += accent.right - accent.left;
    }
    accent.left += x, accent.right += x, accent.bottom += y, accent.top += y;
    return {letter, accent};
}

Glyph FontFace::glyph(char32_t character, int margin, int grid) {
    const auto inks = compose(character);
    Glyph glyph;
    // Rounds to the nearest texel: 42 dots are 10.5 texels and become 11.
    glyph.advance = (inks[0].advance + fineness / 2) / fineness;
    // A blank keeps a width of 0 and no distances, so `distanceAt` must not be asked of it.
    if (inks[0].dots.empty()) return glyph;

    int left = inks[0].left, right = inks[0].right, bottom = inks[0].bottom, top = inks[0].top;
    for (auto& ink : inks) {
        left = std::min(left, ink.left), right = std::max(right, ink.right);
        bottom = std::min(bottom, ink.bottom), top = std::max(top, ink.top);
    }
    // Rounded down also below 0: -5 dots become -2 texels, where plain division would give -1 and
    // cut off ink.
    auto texelsBelow = [](int dots) { return int(std::floor(double(dots) / fineness)); };
    auto texelsAbove = [](int dots) { return int(std::ceil(double(dots) / fineness)); };
    auto onGrid = [&](int texels) { return (texels + grid - 1) / grid * grid; };
    glyph.left = texelsBelow(left) - margin;
    glyph.top = texelsAbove(top) + margin;
    // Left and top stay where the margin put them, so what the grid adds falls to the right and
    // the bottom: 21 texels on a grid of 4 become 24.
    glyph.width = onGrid(texelsAbove(right) + margin - glyph.left);
    glyph.height = onGrid(glyph.top - texelsBelow(bottom) + margin);

    Mask mask(glyph.width * fineness, glyph.height * fineness);
    for (auto& ink : inks) {
        const int width = ink.right - ink.left;
        // Moves dots from the pen's coordinates, with y upward, to the mask's rows from the top.
        // Dots are set and never cleared, so an accent that overlaps its letter joins it.
        for (std::size_t i = 0; i < ink.dots.size(); ++i) {
            const int x = ink.left + int(i) % width - glyph.left * fineness;
            const int y = glyph.top * fineness - ink.top + int(i) / width;
            if (ink.dots[i]) mask.inside[mask.index(x, y)] = true;
        }
    }
    glyph.distances = distancesFromEdge(mask);
    return glyph;
}

}  // namespace fern::packer
