/*
 * Lays out a text as glyph positions in a box. layOut() looks up the glyphs and runs one Pass
 * after another, each of which sets all lines at one scale and width: first to find a scale that
 * fits, then to balance the lines. place() scales the last block and aligns it in the box. The
 * passes write into the same characters_, so the pass that is wanted has to be the last to run. A
 * limit that is not set is NaN, and comparisons with it are false.
 */
#include "lumencore/text/Text.h"

#include <cmath>

#include "platform/base/Utf.h"

namespace fern::lumencore {

// Sets the whole text once, at one scale and in lines of one width.
class Text::Pass {
public:
    Pass(Text& text, double scale, double lineLimit)
        : text_(text), characters_(text.characters_), lineHeight_(text.font_->lineHeight() * scale), scale_(scale),
          lineLimit_(lineLimit) {
        // Lines are aligned as they end. The last one has no successor to end it, so it is aligned
        // here, before measure() reads the positions.
        const std::size_t end = setLines();
        alignLine(end, lineWidth_);
        measure();
        isWhole_ = end == characters_.size();
    }

    bool isWhole() const { return isWhole_; }  // false when a glyph was wider than a line
    int lines() const { return lines_; }
    double widestWord() const { return widestWord_; }
    double lineHeight() const { return lineHeight_; }
    double width() const { return width_; }
    double height() const { return height_; }

private:
    // Gives the place where it ended: early when a single glyph is wider than a line.
    std::size_t setLines() {
        std::size_t i = 0;
        while (i < characters_.size()) {
            const char16_t code = text_.text_[i];
            const Glyph* glyph = characters_[i].glyph;
            const bool isBlank = code == ' ' || code == '\n';

            if (isBlank) {
                startsWord_ = true;
            } else if (glyph && text_.wordWrap) {
                if (startsWord_) startWord(i);
                // A word is as wide as its glyphs advance, and as its last one is wide.
                const double wordWidth = wordWidth_ + glyph->width * scale_;
                widestWord_ = std::max(widestWord_, wordWidth);
                // With a limit of 100, a word that starts at 70 and gets 40 wide moves down whole,
                // and its glyphs are set again from wordStart_. A word too wide for any line is
                // broken before this glyph instead. If the word has only this glyph, nothing is
                // left to break and the pass gives up. Without a limit this is never true, and
                // only line feeds start lines.
                if (wordStartX_ + wordWidth > lineLimit_) {
                    if (wordWidth < lineLimit_) {
                        // The width before the word leaves out the blanks between them, so they do
                        // not count in the alignment.
                        alignLine(wordStart_, widthBeforeWord_);
                        i = wordStart_;
                    } else if (i > wordStart_) {
                        alignLine(i, lineWidth_);
                    } else {
                        return i;
                    }
                    startLine(i);
                    // The glyph at i is looked at again on the new line, where it starts a word at
                    // pen position 0.
                    continue;
                }
                wordWidth_ += glyph->xadvance * scale_;
            }

            if (code == '\n') {
                alignLine(i, lineWidth_);
                startLine(i);
            } else if (glyph) {
                characters_[i].x = penX_ + glyph->xoffset * scale_;
                characters_[i].y = penY_ + glyph->yoffset * scale_;
                penX_ += glyph->xadvance * scale_;
                // Blanks move the pen but not the line's width, so those at its end do not shift a
                // centred or right-aligned line.
                if (!isBlank) lineWidth_ = penX_;
            }
            ++i;
        }
        return i;
    }

    void startWord(std::size_t place) {
        wordStart_ = place;
        wordStartX_ = penX_;
        widthBeforeWord_ = lineWidth_;
        wordWidth_ = 0;
        startsWord_ = false;
    }

    void startLine(std::size_t place) {
        penX_ = lineWidth_ = 0;
        penY_ += lineHeight_;
        lineStart_ = place;
        startsWord_ = true;
        ++lines_;
    }

    void alignLine(std::size_t end, double width) {
        if (text_.horizontalAlignment_ == LEFT) return;
        const double freeSpace = lineLimit_ - width;
        const double shift = text_.horizontalAlignment_ == CENTER ? freeSpace / 2 : freeSpace;
        for (std::size_t i = lineStart_; i < end; ++i) characters_[i].x += shift;
    }

    void measure() {
        for (const Character& character : characters_)
            if (character.glyph) width_ = std::max(width_, character.x + character.glyph->width * scale_);
        // Three lines of 10.5 are 31 high. Rounding down also lets the height reach 0, so that
        // shrinking ends even for a height limit of 0.
        height_ = std::floor(penY_ + lineHeight_);
        if (text_.horizontalAlignment_ == LEFT || characters_.empty()) return;

        const auto byX = [](const Character& a, const Character& b) { return a.x < b.x; };
        const double left = std::min_element(characters_.begin(), characters_.end(), byX)->x;
        for (Character& character : characters_) character.x -= left;
        width_ -= left;
    }

    const Text& text_;
    std::vector<Character>& characters_;
    const double lineHeight_;
    const double scale_;
    const double lineLimit_;
    double penX_ = 0, penY_ = 0;
    double lineWidth_ = 0;  // up to the end of its last word
    std::size_t lineStart_ = 0;
    std::size_t wordStart_ = 0;
    double wordStartX_ = 0;
    double widthBeforeWord_ = 0;
    double wordWidth_ = 0;
    double widestWord_ = 0;
    bool startsWord_ = true;
    int lines_ = 1;
    bool isWhole_ = false;
    double width_ = 0;
    double height_ = 0;
};

Text::Text(const Ref<MaterialDistanceFieldOutline>& material) : Renderable(Kind::text), material(material) {
    hitmask_.setBox(0, 0, 1, 1);
}

std::string Text::text() const { return toUtf8(text_); }

void Text::setFont(const Ref<Font>& font) {
    font_ = font;
    // layOut() can run before the font has loaded, but then at scale 1; the event repeats it with
    // the real measures.
    if (font_ && !font_->isLoaded())
        font_->addSingleTimeListener(Font::FONT_LOADED, bind(this, &Text::layOut));
    else
        layOut();
}

void Text::setText(std::string_view text) {
    std::u16string units = toUtf16(text);
    // wordWrap is a plain field that starts no layout, so the same text is laid out again when it
    // has changed.
    if (units == text_ && wordWrap == wasWrapped_) return;
    text_ = std::move(units);
    layOut();
}

Rectangle Text::getCharBoundaries(int index) const {
    // A negative index becomes a huge one here, so at() throws for it as it does for one past the
    // end.
    const Character& character = characters_.at(std::size_t(index));
    if (!character.glyph) return {character.x, character.y, 0, 0};
    return {character.x, character.y, character.glyph->xadvance * glyphScale_, character.glyph->height * glyphScale_};
}

void Text::layOut() {
    if (!font_) return;
    wasWrapped_ = wordWrap;
    characters_.resize(text_.size());
    // The pointers lead into the font's own table; font_ keeps that font alive.
    for (std::size_t i = 0; i < text_.size(); ++i) characters_[i].glyph = font_->glyph(text_[i]);

    constexpr double shrinking = 0.9;
    double scale = font_->isLoaded() ? fontSize_ / font_->baseSize() : 1;
    std::optional<Pass> pass(std::in_place, *this, scale, widthLimit_);
    // No scale makes a glyph fit a width of 0, so there the broken-off pass does not count and the
    // loop can end.
    const auto isTooLarge = [&] { return pass->height() > heightLimit_ || (!pass->isWhole() && widthLimit_ > 0); };
    while (downscaleToLimits_ && isTooLarge()) pass.emplace(*this, scale *= shrinking, widthLimit_);
    if (wordWrap && horizontalAlignment_ != RIGHT && pass->lines() > 1) balance(pass, scale);

    double fit = 1;
    if (downscaleToLimits_ && pass->width() > 0 && pass->height() > 0) {
        // A block of 250 by 40 in a box of 200 by 100 gives min(0.8, 2.5) = 0.8. One of 100 by 20
        // could grow by 2, but stays at 1 unless upscaling is on.
        fit = std::min(widthLimit_ / pass->width(), heightLimit_ / pass->height());
        if (!upscaleToLimits_) fit = std::min(fit, 1.0);
    }
    // The positions already contain the scale of the pass and get only fit in place(); the glyphs
    // need both.
    glyphScale_ = fit * scale;
    numLines_ = pass->lines();
    place(pass->width() * fit, pass->height() * fit, fit);
}

// Lines are equally long: as narrow as they can be without another line, and no word is broken for it.
void Text::balance(std::optional<Pass>& pass, double scale) {
    const int lines = pass->lines();
    const double precision = std::max(pass->lineHeight() / 4, 1.0);  // a font that is not there yet has no height
    double tooNarrow = pass->widestWord(), wideEnough = widthLimit_;
    while (wideEnough - tooNarrow > precision) {
        const double middle = (tooNarrow + wideEnough) / 2;
        pass.emplace(*this, scale, middle);
        (pass->lines() > lines ? tooNarrow : wideEnough) = middle;
    }
    // Runs once more because the last try may have been too narrow, and its positions would stay
    // in characters_.
    pass.emplace(*this, scale, wideEnough);
}

// Puts the finished block into the box.
void Text::place(double width, double height, double fit) {
    const auto margin = [](int alignment, double limit, double size) {
        // LEFT and TOP do not touch the limit, which may still be NaN.
        return alignment == LEFT ? 0 : alignment == CENTER ? (limit - size) / 2 : limit - size;
    };
    const double left = margin(horizontalAlignment_, widthLimit_, width);
    const double top = margin(verticalAlignment_, heightLimit_, height);
    for (Character& character : characters_) {
        character.x = character.x * fit + left;
        character.y = character.y * fit + top;
    }
    bounds_ = {left, top, left + width, top + height};
    hitmask_.setBox(bounds_.left, bounds_.top, bounds_.right, bounds_.bottom);
}

}  // namespace fern::lumencore
