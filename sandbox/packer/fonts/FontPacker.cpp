#include <algorithm>
#include <bit>
#include <cmath>
#include <iterator>
#include <memory>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/fonts/FontFace.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Atlas.h"

namespace fern::packer {
namespace {

constexpr int pageSide = 1024;
constexpr int faintest = 50;  // nothing fainter is ever drawn, outlines included

struct Letter {
    char32_t character = 0;
    Glyph glyph;
    Atlas::Place place;
};

// Moves the edge to `edge` (the game fills a letter from 115 on, so more is bolder) and cuts off what never shows.
void settle(Glyph& glyph, int edge) {
    for (auto& distance : glyph.distances) distance = std::uint8_t(std::clamp(distance + edge - 128, 0, 255));
    auto isFaint = [&](int x, int y, int dx, int dy, int count) {
        for (int i = 0; i < count; ++i) {
            if (glyph.distances[std::size_t(y + i * dy) * glyph.width + x + i * dx] >= faintest) return false;
        }
        return true;
    };
    int left = 0, top = 0, right = glyph.width, bottom = glyph.height;
    while (top < bottom && isFaint(0, top, 1, 0, glyph.width)) ++top;
    while (bottom > top && isFaint(0, bottom - 1, 1, 0, glyph.width)) --bottom;
    while (left < right && isFaint(left, 0, 0, 1, glyph.height)) ++left;
    while (right > left && isFaint(right - 1, 0, 0, 1, glyph.height)) --right;

    std::vector<std::uint8_t> kept;
    for (int y = top; y < bottom; ++y) {
        auto row = glyph.distances.begin() + std::ptrdiff_t(y) * glyph.width;
        kept.insert(kept.end(), row + left, row + right);
    }
    glyph.distances = std::move(kept);
    glyph.left += left;
    glyph.top -= top;
    glyph.width = right - left;
    glyph.height = bottom - top;
}

class AtlasMaker {
public:
    explicit AtlasMaker(const Value& recipe) : recipe_(recipe), size_(recipe["size"].toInt()) {}

    void readLetters(const Value& ranges) {
        std::vector<char32_t> characters;
        for (auto& range : ranges.items()) {
            for (int c = range[0].toInt(); c <= range[1].toInt(); ++c) characters.push_back(char32_t(c));
        }
        // Faces cannot be shared between threads, so each share of the letters opens its own.
        constexpr std::size_t shares = 12;
        std::vector<std::vector<Letter>> read(shares);
        inParallel(shares, [&](std::size_t share) {
            auto faces = openFaces();
            for (std::size_t i = share; i < characters.size(); i += shares) {
                const auto c = characters[i];
                auto face = std::find_if(faces.begin(), faces.end(), [&](auto& f) { return f->has(c); });
                if (face == faces.end()) continue;
                read[share].push_back({c, (*face)->glyph(c), {}});
                settle(read[share].back().glyph, recipe_["edge"].toInt());
            }
        });
        for (auto& share : read) std::move(share.begin(), share.end(), std::back_inserter(letters_));
        auto first = std::move(openFaces()[0]);
        ascent_ = first->ascent();
        lineHeight_ = first->lineHeight();
    }

    Picture drawPage() {
        std::vector<Atlas::Size> sizes;
        for (auto& letter : letters_) sizes.push_back({letter.glyph.width + 2, letter.glyph.height + 2});
        std::vector<Atlas::Place> places;
        Atlas atlas(pageSide);
        if (!atlas.add(sizes, places)) throw std::runtime_error("the letters do not fit on their page");

        Picture page(pageSide, int(std::bit_ceil(unsigned(atlas.usedHeight()))));
        std::fill(page.texels.begin(), page.texels.end(), 0xff000000);
        for (std::size_t i = 0; i < letters_.size(); ++i) {
            auto& glyph = letters_[i].glyph;
            letters_[i].place = {places[i].x + 1, places[i].y + 1};
            for (int y = 0; y < glyph.height; ++y) {
                for (int x = 0; x < glyph.width; ++x) {
                    const unsigned distance = glyph.distances[std::size_t(y) * glyph.width + x];
                    page.at(places[i].x + 1 + x, places[i].y + 1 + y) = 0xff000000 | distance * 0x010101;
                }
            }
        }
        return page;
    }

    Value describe(const std::string& font, const std::string& texture) const {
        Value glyphs = Value::list();
        for (auto& letter : letters_) {
            auto& g = letter.glyph;
            const int down = int(std::lround(ascent_)) - g.top;
            glyphs.push(Value::list(
                {int(letter.character), letter.place.x, letter.place.y, g.width, g.height, g.left, down, g.advance}));
        }
        // Icons inside a text take the place of a tab.
        glyphs.push(Value::list({9, 0, 0, 0, 0, 0, 0, size_}));
        return {{"name", font},
                {"lineHeight", std::round(lineHeight_)},
                {"base", size_},
                {"texture", texture},
                {"glyphs", glyphs}};
    }

private:
    // The first face, and those that lend what it lacks; their small letters are as high as its own.
    std::vector<std::unique_ptr<FontFace>> openFaces() const {
        const int spread = recipe_["spread"].toInt();
        std::vector<std::unique_ptr<FontFace>> faces;
        for (auto& family : recipe_["faces"].items()) {
            auto face = std::make_unique<FontFace>(family.toText(), size_, spread);
            if (!faces.empty()) {
                const double size = size_ * faces[0]->smallHeight() / face->smallHeight();
                face = std::make_unique<FontFace>(family.toText(), size, spread);
            }
            faces.push_back(std::move(face));
        }
        return faces;
    }

    Value recipe_;
    int size_;
    double ascent_ = 0;
    double lineHeight_ = 0;
    std::vector<Letter> letters_;
};

}  // namespace

// Fonts as distance fields: one atlas for each face, and descriptions of where each letter lies.
void planFonts(Plan& plan) {
    const auto file = plan.folder() / "fonts.json";
    if (!std::filesystem::exists(file)) return;
    const Value fonts = readJson(readText(file));
    for (auto [name, recipe] : fonts["atlases"].members()) {
        const std::string texture = std::string(name) + ".png";
        plan.add("font " + std::string(name), {file},
                 [=, recipe = recipe, characters = fonts["characters"]](Output& output) {
                     AtlasMaker atlas(recipe);
                     atlas.readLetters(characters);
                     output.write("our_assets/fonts/" + texture, atlas.drawPage().png());
                     for (auto& font : recipe["fonts"].items()) {
                         output.write("our_assets/fonts/descriptions/" + font.toText() + ".fnt",
                                      writeJson(atlas.describe(font.toText(), texture)));
                     }
                 });
    }
}

}  // namespace fern::packer
