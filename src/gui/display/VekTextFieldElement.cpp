/*
 * Turns a marked text into plain letters, icon gaps and highlights, and fits it to the box.
 * showText() stores a text until activate() runs on the first arrival on the stage; after that
 * texts are shown at once. Each shown text is filled, parsed, set, shrunk and highlighted in that
 * order, and then `updated` is sent.
 */
#include "gui/display/VekTextFieldElement.h"

#include <cmath>

#include "gui/TextUtil.h"
#include "gui/widgets/TextMarkup.h"
#include "platform/base/Utf.h"

namespace fern {

using platform::TextFormat;

namespace {

constexpr char iconSign = '\x01';  // no letter, so that an "@" in a name stays one
constexpr std::string_view highlightStyle = "hint_1_blue";

}  // namespace

VekTextFieldElement::VekTextFieldElement(std::string_view styleName, double width, double height) : style(styleName) {
    updateBoundingBox(width, height);
    setWordWrap(true);
    setMultiline(true);
    addEventListener("addedToStage", bind(this, &VekTextFieldElement::activate));
}

void VekTextFieldElement::updateBoundingBox(double width, double height) {
    setSize(width, height);
    TextUtil::formatTextField(*this, style);
}

void VekTextFieldElement::activate() {
    if (std::exchange(activated_, true) || pendingText_.empty()) return;
    showText(std::exchange(pendingText_, {}), std::exchange(pendingParameters_, {}));
}

void VekTextFieldElement::showText(std::string_view marked, const std::vector<Value>& parameters) {
    if (!activated_) {
        // Only the latest waiting text counts; an earlier one is overwritten.
        pendingText_ = marked;
        pendingParameters_ = parameters;
        return;
    }
    std::string filled = TextMarkup::fillParameters(marked, parameters);
    // Signs that came with the text or its parameters must go first, because resolveMarkers()
    // takes one id from the list for each sign it meets.
    std::erase(filled, iconSign);
    const std::vector<std::string> iconIds = TextMarkup::takeIcons(filled, iconSign);
    // Capitals turn "%b" into "%B", which is dropped without a highlight, so these styles show
    // none.
    resolveMarkers(style.find("viniette") == style.npos ? filled : toUpper(filled), iconIds);
    updated.dispatch();
}

void VekTextFieldElement::resolveMarkers(std::string_view marked, const std::vector<std::string>& iconIds) {
    std::string plain;
    // Positions count UTF-16 units of the plain text, without markers: "a%bcd%be" becomes "acde"
    // with edges 1 and 3, which highlights "cd".
    std::vector<int> highlightEdges;
    icons_.clear();
    for (std::size_t i = 0; i < marked.size(); ++i) {
        const std::string_view pair = marked.substr(i, 2);
        if (marked[i] == iconSign) {
            icons_.push_back({iconIds[icons_.size()], int(utf16Length(plain))});
            plain += NO_ICON_MARKER;
        } else if (pair == "%b" || pair == "%B") {
            if (pair == "%b") highlightEdges.push_back(int(utf16Length(plain)));
            // Skips the second character of the marker.
            ++i;
        } else {
            plain += marked[i];
        }
    }
    setText(plain);
    setFormat(TextFormat(format()));  // the same letters would keep their highlights
    shrinkToFit();

    // Edges are taken in pairs, so a last "%b" without a partner highlights nothing.
    for (std::size_t end = 1; end < highlightEdges.size(); end += 2) {
        TextFormat highlight = TextUtil::getTextFormat(highlightStyle);
        highlight.size = std::min(highlight.size, format().size);  // or the text would outgrow its box again
        setFormat(highlight, highlightEdges[end - 1], highlightEdges[end]);
    }
}

// A size that was lowered stays for later texts.
void VekTextFieldElement::shrinkToFit() {
    TextFormat smaller = format();
    while (smaller.size >= 2 && (textHeight() > boxHeight() || textWidth() > boxWidth())) {
        // Each step lands on a whole size: 14.5 becomes 13, then 12. The loop ends below 2 even if
        // the text still doesn't fit.
        smaller.size = std::floor(smaller.size) - 1;
        setFormat(smaller);
    }
}

}  // namespace fern
