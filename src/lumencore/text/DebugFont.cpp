/*
 * Builds a small bitmap font in memory, without reading a file. Text drawings are turned into rows
 * of bits, accented letters are made by laying a mark over a plain one, and Atlas packs the
 * results into one bitmap while noting where each glyph went. loadDebugFont() registers that
 * bitmap as a texture and gives the font the same name together with the glyph list.
 */
#include "lumencore/text/DebugFont.h"

#include <algorithm>
#include <array>
#include <bit>
#include <functional>
#include <numeric>
#include <span>
#include <string_view>

#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"

namespace fern::lumencore {

using platform::Bitmap;

namespace {

constexpr const char* atlasName = "__debugFontBitmap__";
constexpr int atlasWidth = 128, atlasHeight = 64;
constexpr std::size_t markRows = 2;   // above the capitals
constexpr std::size_t glyphRows = 9;  // seven, and two below the line

// Each digit is a row of five pixels, counted in 32s.
struct Drawing {
    char16_t code;
    std::string_view rows;
};
// Each string needs nine digits, since rowsOf() reads that many without looking at the length. The
// drawing should start at the left column, because only empty columns on the right are trimmed.
constexpr Drawing drawings[] = {
    {u'A', "ehhvhhh00"}, {u'B', "uhhuhhu00"}, {u'C', "ehggghe00"},  {u'D', "uhhhhhu00"}, {u'E', "vgguggv00"},
    {u'F', "vgguggg00"}, {u'G', "ehgnhhf00"}, {u'H', "hhhvhhh00"},  {u'I', "s88888s00"}, {u'J', "72222ic00"},
    {u'K', "hikokih00"}, {u'L', "ggggggv00"}, {u'M', "hrllhhh00"},  {u'N', "hplljhh00"}, {u'O', "ehhhhhe00"},
    {u'P', "uhhuggg00"}, {u'Q', "ehhhlid00"}, {u'R', "uhhukih00"},  {u'S', "fgge11u00"}, {u'T', "v44444400"},
    {u'U', "hhhhhhe00"}, {u'V', "hhhhha400"}, {u'W', "hhhllrh00"},  {u'X', "hha4ahh00"}, {u'Y', "hha444400"},
    {u'Z', "v1248gv00"}, {u'a', "00c2eie00"}, {u'b', "ggsiiis00"},  {u'c', "00cgggc00"}, {u'd', "22eiiie00"},
    {u'e', "00ciuge00"}, {u'f', "cgsgggg00"}, {u'g', "00eiiie2c"},  {u'h', "ggsiiii00"}, {u'i', "g0ggggg00"},
    {u'j', "80888888g"}, {u'k', "ggikoki00"}, {u'l', "gggggg800"},  {u'm', "00ullll00"}, {u'n', "00siiii00"},
    {u'o', "00ciiic00"}, {u'p', "00siiisgg"}, {u'q', "00eiiie22"},  {u'r', "00koggg00"}, {u's', "00egc2s00"},
    {u't', "ggsgggc00"}, {u'u', "00iiiie00"}, {u'v', "00hhha400"},  {u'w', "00lllla00"}, {u'x', "00iicii00"},
    {u'y', "00iiiie2c"}, {u'z', "00u2cgu00"}, {u'0', "ciiiiic00"},  {u'1', "8o8888800"}, {u'2', "ci248gu00"},
    {u'3', "s22c22s00"}, {u'4', "4ckku4400"}, {u'5', "ugs22ic00"},  {u'6', "cggsiic00"}, {u'7', "u24488800"},
    {u'8', "ciiciic00"}, {u'9', "ciie22c00"}, {u'!', "ggggg0g00"},  {u'#', "aavavaa00"}, {u'$', "4fke5u400"},
    {u'%', "pq248bj00"}, {u'&', "8kk8lid00"}, {u'\'', "gg0000000"}, {u'(', "8ggggg800"}, {u')', "g88888g00"},
    {u'+', "044v44000"}, {u',', "0000088g0"}, {u'-', "000s00000"},  {u'.', "000000g00"}, {u'/', "44888gg00"},
    {u':', "00g00g000"}, {u';', "0080088g0"}, {u'=', "00u0u0000"},  {u'?', "ci2480800"}, {u'@', "ehnlnge00"},
    {u'ı', "008888800"}, {u'°', "8k8000000"}, {u'÷', "040v04000"},  {u'Ç', "ehggghe4c"}, {u'ç', "00cgggc8o"},
};

// Two rows of three pixels above a letter.
struct Mark {
    unsigned top;
    unsigned bottom;
};
// The highest bit is the left pixel. The diaeresis needs one row and leaves the other clear.
constexpr Mark grave{0b100, 0b010}, acute{0b001, 0b010}, circumflex{0b010, 0b101}, diaeresis{0b101, 0};

struct MarkedLetter {
    char16_t code;
    char16_t letter;
    Mark mark;
};
// The second letter must have an entry in drawings, because rowsOf() uses the search result
// without checking it.
constexpr MarkedLetter markedLetters[] = {
    {u'À', u'A', grave},      {u'Â', u'A', circumflex}, {u'È', u'E', grave},      {u'É', u'E', acute},
    {u'Ê', u'E', circumflex}, {u'Ë', u'E', diaeresis},  {u'Î', u'I', circumflex}, {u'Ï', u'I', diaeresis},
    {u'Ô', u'O', circumflex}, {u'Ù', u'U', grave},      {u'Û', u'U', circumflex}, {u'Ü', u'U', diaeresis},
    {u'à', u'a', grave},      {u'â', u'a', circumflex}, {u'ä', u'a', diaeresis},  {u'è', u'e', grave},
    {u'é', u'e', acute},      {u'ê', u'e', circumflex}, {u'ë', u'e', diaeresis},  {u'î', u'ı', circumflex},
    {u'ï', u'ı', diaeresis},  {u'ô', u'o', circumflex}, {u'ù', u'u', grave},      {u'û', u'u', circumflex},
    {u'ÿ', u'y', diaeresis},
};

using Rows = std::array<unsigned, markRows + glyphRows>;

Rows rowsOf(const Drawing& drawing) {
    Rows rows{};
    for (std::size_t i = 0; i < glyphRows; ++i) {
        const char digit = drawing.rows[i];
        // Letters go on after 9, so 'a' is 10 and 'h' is 17, or 10001 in bits: the two outer
        // pixels. The rows for marks above stay 0.
        rows[markRows + i] = unsigned(digit <= '9' ? digit - '0' : digit - 'a' + 10);
    }
    return rows;
}

Rows rowsOf(const MarkedLetter& marked) {
    const auto isLetter = [&](const Drawing& drawing) { return drawing.code == marked.letter; };
    Rows rows = rowsOf(*std::find_if(std::begin(drawings), std::end(drawings), isLetter));
    // All rows laid over each other, which shows the columns the letter uses.
    const unsigned pixels = std::accumulate(rows.begin(), rows.end(), 0U, std::bit_or());
    // A letter that reaches the fifth column gets its mark on the middle three; a narrower one
    // gets it on the left three.
    const int shift = pixels & 1 ? 1 : 2;  // over the middle of the letter
    // Capitals fill their drawing from the top, so their mark goes into the two spare rows. For
    // small letters it replaces the first two rows of the drawing itself, and whatever was there
    // is lost.
    const std::size_t top = marked.letter < u'a' ? 0 : markRows;
    rows[top] = marked.mark.top << shift;
    rows[top + 1] = marked.mark.bottom << shift;
    return rows;
}

// Puts glyphs into the atlas, in lines from the top.
class Atlas {
public:
    const Ref<Bitmap> bitmap = make<Bitmap>(atlasWidth, atlasHeight);
    Value glyphs = Value::list();

    void add(char16_t code, const Rows& rows) {
        const unsigned pixels = std::accumulate(rows.begin(), rows.end(), 0U, std::bit_or());
        // Counts up to the last used column: with 11100 two bits are free on the right, so the
        // width is 3. A blank is handled apart, as counting the zeros of 0 would give a negative
        // width.
        const int width = pixels ? columns - std::countr_zero(pixels) : 0;
        if (x_ + width > atlasWidth) x_ = 0, y_ += int(rows.size()) + 1;
        const std::span<std::uint32_t> texels = bitmap->edit();
        for (std::size_t row = 0; row < rows.size(); ++row)
            for (int column = 0; column < width; ++column)
                if (rows[row] >> (columns - 1 - column) & 1)
                    texels[std::size_t((y_ + int(row)) * atlasWidth + x_ + column)] = 0xffffffff;
        // One clear pixel follows each drawn glyph. A blank has no width to go by and moves on by
        // a fixed amount.
        const int advance = pixels ? width + 1 : blankWidth;
        // Must be noted before x_ moves on, as it records where this glyph starts.
        glyphs.push(Value::list({int(code), x_, y_, width, int(rows.size()), 0, 0, advance}));
        x_ += width + 1;
    }

private:
    // The number of bits a digit of a drawing stands for; the shifts in add() rely on it.
    static constexpr int columns = 5, blankWidth = 3;

    int x_ = 0, y_ = 0;
};

}  // namespace

void loadDebugFont(Device& device, Font& font) {
    Atlas atlas;
    // The two spaces have no drawing; empty rows give them an advance and no pixels.
    for (const char16_t blank : {u' ', u'\u00a0'}) atlas.add(blank, {});
    for (const Drawing& drawing : drawings) atlas.add(drawing.code, rowsOf(drawing));
    for (const MarkedLetter& marked : markedLetters) atlas.add(marked.code, rowsOf(marked));
    device.textureMgr->createTextureBitmapData(atlasName, atlas.bitmap);
    font.fromObject(
        {{"name", "debug"}, {"lineHeight", 13}, {"base", 11}, {"texture", atlasName}, {"glyphs", atlas.glyphs}});
}

}  // namespace fern::lumencore
