#pragma once

#include <string>
#include <vector>

#include "sandbox/packer/paint/Picture.h"

typedef struct FT_LibraryRec_* FT_Library;
typedef struct FT_FaceRec_* FT_Face;

namespace fern::packer {

// A glyph as distances from its edge: half way between 0 and 255 on it, more inside. One byte a texel.
struct Glyph {
    int width = 0;
    int height = 0;
    int left = 0;  // from the pen
    int top = 0;   // above the base line
    int advance = 0;
    std::vector<std::uint8_t> distances;
};

// An installed face in its bold cut. Letters with accents that it lacks are put together from letter and accent.
class FontFace {
public:
    // Throws when the family is not installed. Distances reach `spread` texels to both sides of the edge.
    FontFace(const std::string& family, double size, int spread);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool has(char32_t character) const;
    Glyph glyph(char32_t character);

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

    FT_Library library_ = nullptr;
    FT_Face face_ = nullptr;
    double size_;
    int spread_;
};

}  // namespace fern::packer
