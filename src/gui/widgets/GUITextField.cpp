/*
 * Draws a styled text with one distance field renderable and lays pictures over it for icons and
 * for a strike-through line. setText turns each icon marker into a gap character and remembers its
 * index; followLayout then reads the laid-out characters to put the icons into their gaps and the
 * line across the text. Whatever moves characters, such as a new text, style, alignment, box or a
 * font that has just loaded, therefore has to end in followLayout. After dispose, setText and
 * strikeThrough do nothing.
 */
#include "gui/widgets/GUITextField.h"

#include <algorithm>

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "gui/widgets/TextMarkup.h"
#include "lumencore/Device.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/Text.h"
#include "media/AssetManager.h"
#include "media/FontAtlasManager.h"
#include "platform/base/Utf.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/Stage.h"

namespace fern {

using lumencore::Font;
using lumencore::Text;

namespace {

constexpr int lineThickness = 2;
constexpr char iconSign = '\x01';  // no letter, so that an "@" in the text stays one

// Without any styles there is no font to ask for; their loss has been reported.
Ref<Font> findFont(const std::string& name) {
    // An empty name and a font that cannot be found both end at the debug font; only the latter is
    // logged.
    try {
        if (!name.empty()) return G::device->fontMgr->getFont(name);
    } catch (const Error& error) {
        Logger::error(error.what());
    }
    return G::device->fontMgr->debugFont();
}

// Small letters need soft edges.
double smoothingOf(const std::string& font, double size) {
    const int screen = G::stage->fullScreenWidth();
    // With size 20, a screen 800 wide gives 800 * 0.009 / 20 = 0.36, and one of 1024 or more gives
    // 5.12 / 20 = 0.256. Fonts without "avenir" in their name get half of that.
    const double smoothing = screen < 1024 ? screen * 0.009 / size : 5.12 / size;
    return font.find("avenir") != font.npos ? smoothing : smoothing / 2;
}

}  // namespace

GUITextField::GUITextField(std::string_view style, double width, double height, std::string_view text,
                           const TextParameters& parameters)
    : textFront_(make<Text>(make<lumencore::MaterialDistanceFieldOutline>())) {
    node->addRenderable(textFront_);
    textFront_->wordWrap = true;
    textFront_->setDownscaleToLimits(true);
    textFront_->setHorizontalAlignment(CENTER);
    // This and applyStyle already call followLayout, which finds neither icons nor a line yet.
    updateDimensions(width, height);
    styleName_ = style;
    applyStyle();
    setText(text, parameters);
}

GUITextField::~GUITextField() = default;

// --- The text

void GUITextField::setText(std::string_view text, const TextParameters& parameters) {
    if (isDisposed()) return;
    std::string shown = TextMarkup::unescape(TextMarkup::fillParameters(text, parameters));
    // A sign that came with the text or its parameters would be taken for an icon's place below,
    // so it goes before takeIcons sets the real ones.
    std::erase(shown, iconSign);
    const std::vector<std::string> ids = TextMarkup::takeIcons(shown, iconSign);
    // The case is changed before the indexes are counted, so that they fit the string that is
    // shown.
    shown = inCaseOfStyle(std::move(shown));

    std::vector<Icon> icons;
    for (const std::string& id : ids) {
        // Each pass overwrites the first sign left, so the next pass finds the next icon's. The
        // position is in bytes but the index in UTF-16 units: after a single "é" they are 2 and 1.
        const std::size_t at = shown.find(iconSign);
        shown.at(at) = NO_ICON_MARKER;
        icons.push_back({id, utf16Length(std::string_view(shown).substr(0, at))});
    }
    // The text goes first, since placing icons and line reads its characters.
    textFront_->setText(shown);
    showIcons(std::move(icons));
    followLayout();
}

std::string GUITextField::text() const { return textFront_->text(); }

// An icon that stays is kept, and the others go last, so that their sheet is not let go and read again.
void GUITextField::showIcons(std::vector<Icon> icons) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        // Icons are compared place by place: when gold, gem becomes gold, wood, the gold picture
        // moves over, wood is fetched, and only then is gem disposed of. Pictures that moved leave
        // an empty reference behind, which disposeChild accepts.
        const bool stays = i < icons_.size() && icons_[i].id == icons[i].id;
        icons[i].image = stays ? std::exchange(icons_[i].image, nullptr) : add(GUIAssets::getIcon(icons[i].id));
    }
    for (const Icon& old : std::exchange(icons_, std::move(icons))) disposeChild(old.image);
}

void GUITextField::followLayout() {
    for (const Icon& icon : icons_) placeIcon(icon);
    if (strikeThroughColor_) placeLine();
}

// In the middle of its gap, at the height at which the marker would stand.
void GUITextField::placeIcon(const Icon& icon) {
    const Ref<Font>& font = textFront_->font();
    const lumencore::Glyph* marker = font ? font->glyph(ICON_MARKER) : nullptr;
    const lumencore::Glyph* blank = font ? font->glyph(NO_ICON_MARKER) : nullptr;
    // Hidden while the font lacks either glyph, as before it has loaded, and when the layout holds
    // no character at this index.
    icon.image->setVisible(marker && blank && icon.index < textFront_->characters().size());
    if (!icon.image->visible()) return;

    const Rectangle gap = textFront_->getCharBoundaries(int(icon.index));
    // The gap's top is that of the blank glyph, so the difference of the two offsets leads to the
    // marker's top: offsets of 4 and 10 at a glyph scale of 0.5 move it up by 3.
    const double top = gap.y + (marker->yoffset - blank->yoffset) * textFront_->glyphScale();
    const double height = marker->height * textFront_->glyphScale();
    icon.image->setPosition(gap.center().x, top + height / 2);
    const bool isTick = icon.id == "currenct_thick_green";
    // Other icons get the mean of marker height and gap width as their size: 20 and 16 make 18.
    // This one keeps its scale at any font size.
    icon.image->setScale(isTick ? 2.5 : (height + gap.width) / 2 / AssetManager::ICON_DIMENSION);
}

void GUITextField::strikeThrough(std::uint32_t color) {
    if (isDisposed()) return;
    strikeThroughColor_ = color;
    // placeLine makes a picture only when there is none, so the old one has to go for a new color
    // to show.
    disposeChild(std::exchange(line_, nullptr));
    placeLine();
}

void GUITextField::placeLine() {
    // Only the picture goes; the color stays, so the next text with characters gets its line
    // again.
    if (textFront_->characters().empty()) return disposeChild(std::exchange(line_, nullptr));
    if (!line_) {
        line_ = add(make<GUIImage>());
        // The bitmap's name contains the color, so that each color has its own. The mask makes it
        // opaque: 0xff0000 becomes 0xffff0000.
        GUIAssets::setImageBitmapData(
            "strikeThrough_" + std::to_string(*strikeThroughColor_), *line_,
            make<platform::Bitmap>(lineThickness, lineThickness, 0xff000000 | *strikeThroughColor_));
    }
    const Rectangle first = textFront_->getCharBoundaries(0);
    line_->setPosition(first.x - 2, first.center().y - 1);
    // The line starts 2 before the text and ends 6 behind it: a text 92 wide needs 100, which is a
    // scale of 50 for a bitmap 2 wide.
    line_->setScaleX((getProperTextWidth() + 8) / lineThickness);
}

// --- Style

void GUITextField::setStyle(std::string_view style) {
    // revalidateAll calls applyStyle directly, because this check would stop it.
    if (style == styleName_) return;
    styleName_ = style;
    applyStyle();
}

void GUITextField::applyStyle() {
    const TextStyle& style = TextUtil::getTextStyle(styleName_);
    const std::string fontName = G::fontAtlasMgr->getFontName(style.font);
    lumencore::MaterialDistanceFieldOutline& material = *textFront_->material;
    material.setColor(style.color);
    material.setSmoothing(smoothingOf(fontName, style.size));
    material.setOutlineWidth(style.filters.empty() ? -1 : 0.2);
    if (!style.filters.empty()) material.setOutlineColor(style.filters.front().color);

    const Ref<Font> font = findFont(style.font.empty() ? "" : fontName);
    textFront_->setFontSize(style.size);
    textFront_->setFont(font);
    // Glyph measures come with the font, so icons and line are placed again once it has loaded.
    if (font && !font->isLoaded())
        font->addSingleTimeListener(Font::FONT_LOADED, bind(this, &GUITextField::followLayout));
    else
        followLayout();
}

void GUITextField::revalidateAll() {
    for (const Ref<GUIContainer>& widget : all())
        if (const auto field = refCast<GUITextField>(widget); field && !field->isDisposed()) field->applyStyle();
}

// --- The box

void GUITextField::setHAlign(int alignment) {
    textFront_->setHorizontalAlignment(alignment);
    followLayout();
}

void GUITextField::setVAlign(int alignment) {
    textFront_->setVerticalAlignment(alignment);
    followLayout();
}

bool GUITextField::multiline() const { return textFront_->wordWrap; }
void GUITextField::setMultiline(bool multiline) { textFront_->wordWrap = multiline; }

void GUITextField::updateDimensions(double width, double height) {
    textFront_->setWidthLimit(width);
    textFront_->setHeightLimit(height);
    followLayout();
}

double GUITextField::getTextWidth() const { return textFront_->widthLimit(); }
double GUITextField::getTextHeight() const { return textFront_->heightLimit(); }
int GUITextField::getNumLines() const { return textFront_->numLines(); }

double GUITextField::getProperTextWidth() const {
    const int count = int(textFront_->characters().size());
    // From the left of the first character to the right of the last, icon gaps included. An empty
    // text has no last index to ask for, hence the 0.
    return count == 0 ? 0 : textFront_->getCharBoundaries(count - 1).right() - textFront_->getCharacterX(0);
}

// --- Life

void GUITextField::reloadTextures() {
    // Makes the line's bitmap anew in the same color. The icons are widgets with a reloadTextures
    // of their own, and the font is renewed by revalidateAll.
    if (strikeThroughColor_) strikeThrough(*strikeThroughColor_);
}

void GUITextField::dispose() {
    // With icons and color gone, a followLayout that a late font still triggers finds nothing to
    // place. The pictures themselves are children, which the base disposes of.
    icons_.clear();
    strikeThroughColor_.reset();
    line_ = nullptr;
    IText::dispose();
}

}  // namespace fern
