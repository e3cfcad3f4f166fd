/*
 * Builds a card of fixed width whose height follows the description. The description's field is
 * made before anything is drawn, because its number of lines sets the height of the board and the
 * inset behind it. Everything is placed around the middle of the window.
 */
#include "shop/tooltips/MobileTooltipGeneric.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr double cardWidth = 740, margin = 32, frameSide = 190;
constexpr double nameHeight = 54, lineHeight = 31;
constexpr int mostLines = 6;

// A missing id gives an empty text instead of a lookup.
std::string textOrNothing(const Value& id) { return id.isMissing() ? "" : G::cnt->getLockit(id); }

}  // namespace

Ref<MobilePopupWindow> MobileTooltipGeneric::create(const Value& arguments) {
    return make<MobileTooltipGeneric>(arguments[0].text(), arguments[1], arguments[2]);
}

MobileTooltipGeneric::MobileTooltipGeneric(std::string_view picturePath, const Value& nameTextId,
                                           const Value& descriptionTextId) {
    constexpr double left = -cardWidth / 2, wordsLeft = left + frameSide + 2 * margin;
    // Three margins are taken off: left of the frame, between frame and words, and right of the
    // words. That leaves 740 - 190 - 96 = 454.
    constexpr double wordsWidth = cardWidth - frameSide - 3 * margin;
    const auto description =
        make<GUITextField>("ink", wordsWidth, mostLines * lineHeight, textOrNothing(descriptionTextId));
    description->setHAlign(IText::LEFT);
    // Two lines make 54 + 62 = 116, less than the frame's 190, so the card is 254 high. Five lines
    // make 209, and the card grows to 273.
    const double wordsHeight = nameHeight + description->getNumLines() * lineHeight;
    const double cardHeight = std::max(frameSide, wordsHeight) + 2 * margin;

    center();
    addStretched(*this, "board", {left, -cardHeight / 2, cardWidth, cardHeight});
    addStretched(*this, "inset", {left + margin, margin - cardHeight / 2, frameSide, cardHeight - 2 * margin});
    addText("heading", {wordsLeft, -wordsHeight / 2, wordsWidth, nameHeight}, textOrNothing(nameTextId),
            {.hAlign = IText::LEFT, .multiline = false});
    add(description, {wordsLeft, nameHeight - wordsHeight / 2});
    addCloseHint(*this, cardHeight / 2 + 8);
    ResourceParts::addPicture(*this, picturePath, {left + margin + frameSide / 2, 0, 1.3}, 124);
    setTouchOverlay();
}

}  // namespace fern
