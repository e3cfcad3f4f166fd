/*
 * Shows a text through one `NativeText`, which hangs on this widget's node and keeps the shown
 * string, the box and the alignment. The widget itself remembers only the style's name and its
 * full font size. A new text, style or box sets that size again, because the shrinking that made
 * an earlier text fit would otherwise stay. The style has to be known before the text, as it
 * decides about capitals.
 */
#include "gui/widgets/GUIUnicodeTextField.h"

#include "core/G.h"
#include "gui/TextUtil.h"
#include "gui/widgets/TextMarkup.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/text/NativeText.h"

namespace fern {

GUIUnicodeTextField::GUIUnicodeTextField(std::string_view style, double width, double height, std::string_view text,
                                         const TextParameters& parameters)
    : nativeText_(make<lumencore::NativeText>(*G::device, G::device->materialMgr->materialBasicAlphaDefault)) {
    node->addRenderable(nativeText_);
    nativeText_->setDownscaleToViewSize(true);
    setHAlign(CENTER);
    setStyle(style);
    updateDimensions(width, height);
    // Comes after `setStyle`, since `inCaseOfStyle` reads the style's name. A later change of
    // style does not turn the text that is already there into capitals or back.
    setText(text, parameters);
}

GUIUnicodeTextField::~GUIUnicodeTextField() = default;

// Backslashes in parameters, which are other people's names, show as they are.
void GUIUnicodeTextField::setText(std::string_view text, const TextParameters& parameters) {
    // The capitals come last, so in a title the filled in names are in capitals too.
    const std::string shown = inCaseOfStyle(TextMarkup::fillParameters(TextMarkup::unescape(text), parameters));
    // An equal text changes nothing, which spares drawing it anew.
    if (shown == nativeText_->text()) return;
    nativeText_->setText(shown);
    restoreFontSize();
}

std::string GUIUnicodeTextField::text() const { return nativeText_->text(); }

void GUIUnicodeTextField::setStyle(std::string_view name) {
    styleName_ = name;
    const platform::TextFormat format = TextUtil::getTextFormat(name);
    nativeText_->setFontFamily(format.font);
    nativeText_->setBold(format.bold, format.bolder);
    nativeText_->setColor(format.color);
    fontSize_ = format.size;
    restoreFontSize();
    const auto& filters = TextUtil::getTextStyle(name).filters;
    // Only the first filter of a style is used. A style without filters clears the one that the
    // style before it has set.
    nativeText_->setFilter(filters.empty() ? std::nullopt : std::optional(filters.front()));
}

// What did not fit before has lowered it.
void GUIUnicodeTextField::restoreFontSize() { nativeText_->setFontSize(fontSize_); }

void GUIUnicodeTextField::setHAlign(int alignment) { nativeText_->setHorizontalAlignment(alignment); }
void GUIUnicodeTextField::setVAlign(int alignment) { nativeText_->setVerticalAlignment(alignment); }
void GUIUnicodeTextField::setMultiline(bool multiline) { nativeText_->setMultiline(multiline); }

void GUIUnicodeTextField::updateDimensions(double width, double height) {
    nativeText_->setViewWidth(width);
    nativeText_->setViewHeight(height);
    // In a larger box, a text that had shrunk may fit at its full size again.
    restoreFontSize();
}

double GUIUnicodeTextField::getTextWidth() const { return nativeText_->viewWidth(); }
double GUIUnicodeTextField::getTextHeight() const { return nativeText_->viewHeight(); }
double GUIUnicodeTextField::getProperTextWidth() const { return nativeText_->textWidth(); }

void GUIUnicodeTextField::dispose() {
    // The text leaves the node before it is disposed of, so the node does not keep a dead
    // renderable.
    node->removeRenderable(nativeText_);
    nativeText_->dispose();
    IText::dispose();
}

}  // namespace fern
