#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "sandbox/packer/paint/Picture.h"

typedef struct FT_LibraryRec_* FT_Library;
typedef struct FT_FaceRec_* FT_Face;
struct hb_font_t;

namespace fern::packer {

// A glyph with the room that was asked for around it. In texels.
struct Glyph {
    static constexpr int fineness = 4;  // dots across a texel

    int width = 0;
    int height = 0;
    int left = 0;  // from the pen
    int top = 0;   // above the base line
    int advance = 0;
    std::vector<float> distances;  // of each dot from the letter's edge, in dots; above 0 inside

    float distanceAt(double x, double y) const {
        return distances[std::size_t(y * fineness) * width * fineness + std::size_t(x * fineness)] / fineness;
    }
};

// An installed face in its bold cut. Letters with accents that it lacks are put together from letter and accent.
class FontFace {
public:
    // Throws when the family is not installed. The shape makes letters wider than 1 or narrower, and leans them over.
    struct Shape {
        double width = 1;
        double slant = 0;
    };
    FontFace(const std::string& family, double size, Shape shape);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool has(char32_t character) const;
    // With room for `margin` texels around the letter, and sides that are multiples of `grid`.
    Glyph glyph(char32_t character, int margin, int grid);

    double smallHeight();  // of letters such as x
    double ascent() const;
    double lineHeight() const;

private:
    struct Composed {
        char32_t letter = 0;
        char32_t accent = 0;  // as a character of its own
        enum { above, below, after } place = above;
    };
    // A glyph as it lies around the pen, in fine dots with y upward.
    struct Ink {
        int left = 0, bottom = 0, right = 0, top = 0;
        int advance = 0;
        std::vector<bool> dots;  // rows from the top
    };

    Composed decompose(char32_t character) const;
    bool hasGlyph(char32_t character) const;
    Ink draw(char32_t character);
    std::vector<Ink> compose(char32_t character);  // the letter, and perhaps its accent

    double widthOf(std::u32string_view text) const;
    int kerning(char32_t character) const;

    FT_Library library_ = nullptr;
    FT_Face face_ = nullptr;
    hb_font_t* shaper_ = nullptr;
    double size_;
};

}  // namespace fern::packer
