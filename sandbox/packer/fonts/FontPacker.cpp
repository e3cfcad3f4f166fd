#include <algorithm>
#include <cmath>
#include <iterator>
#include <memory>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/fonts/FontFace.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Atlas.h"
#include "sandbox/packer/texture/Texture.h"

namespace fern::packer {
namespace {

constexpr int pageSide = 2048;
// The smaller a text is drawn, the smaller the level that the GPU reads: each is made for the text size that it fits.
constexpr int levelCount = 3;
constexpr int grid = 1 << (levelCount - 1);  // a texel of the smallest level

struct Letter {
    char32_t character = 0;
    Glyph glyph;
    double bolder = 0;
    Atlas::Place place = {};
};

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
                const Value& cut = recipe_["faces"][std::size_t(face - faces.begin())];
                const double bolder = cut["bolder"].toReal();
                Letter letter = {c, (*face)->glyph(c, margin(bolder), grid), bolder};
                const bool isBlank = letter.glyph.width == 0;
                if (isBlank) letter.glyph.advance = int(std::lround(recipe_["space"].toReal() * size_));
                read[share].push_back(std::move(letter));
            }
        });
        for (auto& share : read) std::move(share.begin(), share.end(), std::back_inserter(letters_));
        auto first = std::move(openFaces()[0]);
        ascent_ = first->ascent();
        lineHeight_ = first->lineHeight();
    }

    std::vector<Picture> drawPage() {
        std::vector<Atlas::Size> sizes;
        for (auto& letter : letters_) sizes.push_back({letter.glyph.width / grid, letter.glyph.height / grid});
        const auto atlas = Atlas::make(sizes, pageSide / grid);
        if (!atlas) throw std::runtime_error("the letters do not fit on their page");
        for (std::size_t i = 0; i < letters_.size(); ++i) {
            letters_[i].place = {atlas->places[i].x * grid, atlas->places[i].y * grid};
        }
        std::vector<Picture> levels;
        for (int step = 1; step <= grid; step *= 2) {
            levels.push_back(drawLevel(atlas->page.width * grid, atlas->page.height * grid, step));
        }
        return levels;
    }

    Value describe(const std::string& font, const std::string& texture) const {
        // What the smallest level mixes at a letter's border stays its own.
        constexpr int border = grid / 2;
        Value glyphs = Value::list();
        for (auto& letter : letters_) {
            auto& g = letter.glyph;
            const int down = int(std::lround(ascent_)) - g.top;
            if (g.width == 0)
                glyphs.push(Value::list({int(letter.character), 0, 0, 0, 0, 0, 0, g.advance}));
            else
                glyphs.push(Value::list({int(letter.character), letter.place.x + border, letter.place.y + border,
                                         g.width - 2 * border, g.height - 2 * border, g.left + border, down + border,
                                         g.advance}));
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
        std::vector<std::unique_ptr<FontFace>> faces;
        for (auto& cut : recipe_["faces"].items()) {
            const std::string family = cut["family"].toText();
            const FontFace::Shape shape = {cut["width"].toReal(1), cut["slant"].toReal()};
            auto face = std::make_unique<FontFace>(family, size_, shape);
            if (!faces.empty()) {
                const double size = size_ * faces[0]->smallHeight() / face->smallHeight();
                face = std::make_unique<FontFace>(family, size, shape);
            }
            faces.push_back(std::move(face));
        }
        return faces;
    }

    // The game fills a letter from `rim` on, and its outline from `outlineRim` on. Both get full over `softness`
    // divided by the size at which the text is drawn. Between the two edges the field is flat, so that a thick outline
    // is as sharp as a thin one.
    static constexpr double rim = 0.45;
    static constexpr double outlineRim = 0.25;
    static constexpr double steepness = 2.9;  // across an edge, for a way as long as the letter's size
    // Narrow screens ask for nearly twice that softness, which leaves thin strokes pale. So the field rises fast from
    // where a letter is so full.
    static constexpr double core = 0.75;
    double softness() const { return recipe_["softness"].toReal(); }
    double outline() const { return recipe_["outline"].toReal(); }

    // For a distance as a share of the letter's size, in a level that shows letters of `size` texels: half full at the
    // edge.
    double value(double distance, double size) const {
        const double half = softness() / size / 2;
        const double ofLetter = rim + half + distance * steepness;
        const double ofOutline = outlineRim + half + (distance + outline()) * steepness;
        if (const double inside = ofLetter - rim - core * 2 * half; inside > 0) return ofLetter + 8 * inside;
        return std::max(ofLetter, std::min(ofOutline, rim));
    }

    // Where the outline ends in the smallest level, and what lies between that and the letter's border.
    int margin(double bolder) const {
        const double outside = outline() + softness() * grid / size_ / 2 / steepness + bolder;
        return int(std::ceil(outside * size_)) + grid / 2;
    }

    Picture drawLevel(int width, int height, int step) const {
        Picture page(width / step, height / step);
        std::fill(page.texels.begin(), page.texels.end(), 0xff000000);
        // On a large screen the face's usual texts read the largest level too, with their own soft edge. Made for
        // larger ones, it would leave them thin.
        const double textSize = std::min(double(size_) / step, recipe_["usual_size"].toReal(size_));
        for (auto& [character, glyph, bolder, place] : letters_) {
            for (int y = 0; y < glyph.height / step; ++y) {
                for (int x = 0; x < glyph.width / step; ++x) {
                    const double distance = glyph.distanceAt((x + 0.5) * step, (y + 0.5) * step) / size_ + bolder;
                    const double level = std::clamp(value(distance, textSize), 0.0, 1.0);
                    page.at(place.x / step + x, place.y / step + y) =
                        0xff000000 | unsigned(std::lround(level * 255)) * 0x010101;
                }
            }
        }
        return page;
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
        const std::string texture(name);
        plan.add("font " + texture, {file}, [=, recipe = recipe, characters = fonts["characters"]](Output& output) {
            AtlasMaker atlas(recipe);
            atlas.readLetters(characters);
            output.write("our_assets/fonts/" + texture + ".atf", greyTexture(atlas.drawPage()));
            for (auto& font : recipe["fonts"].items()) {
                output.write("our_assets/fonts/descriptions/" + font.toText() + ".fnt",
                             writeJson(atlas.describe(font.toText(), texture)));
            }
        });
    }
}

}  // namespace fern::packer
