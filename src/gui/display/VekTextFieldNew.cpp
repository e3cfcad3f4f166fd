#include "gui/display/VekTextFieldNew.h"

#include <cmath>

#include "gui/TextUtil.h"

namespace fern {

using platform::TextFormat;

VekTextFieldNew::VekTextFieldNew(std::string_view style, double width, double height, std::string_view text)
    : boxWidth_(width), boxHeight_(height) {
    TextUtil::formatTextField(*label, style);
    label->setWordWrap(true);
    label->setMultiline(true);
    label->setSize(width, height);
    addChild(label);
    mouseEnabled = mouseChildren = false;
    if (!text.empty()) setText(text);
}

void VekTextFieldNew::setText(std::string_view text) {
    label->setText(std::string(text));
    fit();
    updated.dispatch();
}

void VekTextFieldNew::setTextBehaviour(platform::TextAlign align) {
    TextFormat format = label->format();
    format.align = align;
    label->setFormat(format);
}

// A size that was lowered stays for later texts.
void VekTextFieldNew::fit() {
    TextFormat format = label->format();
    while (format.size > 1 && (label->textHeight() > boxHeight_ || label->textWidth() > boxWidth_)) {
        format.size = std::floor(format.size) - 1;
        label->setFormat(format);
    }
}

}  // namespace fern
