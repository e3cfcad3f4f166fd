/*
 * Shows a line of text between two wooden holes, centred on a given width. The text is kept apart
 * from its field, so setText works before build and after release, and the next build shows it.
 */
#include "friends/list/SeparatorSlot.h"

#include "gui/widgets/Widgets.h"

namespace fern {

SeparatorSlot::SeparatorSlot(double width) : width_(width) {}

SeparatorSlot::~SeparatorSlot() = default;

void SeparatorSlot::setText(std::string text) {
    text_ = std::move(text);
    if (label_) label_->setText(text_);
}

void SeparatorSlot::build() {
    for (const int side : {-1, 1}) addImage("big_wood_hole", {width_ / 2 + side * 330, 24, 0.6, 1});
    label_ = addText("amount_4", {width_ / 2 - 200, -2, 400, 50}, text_, {.vAlign = IText::MIDDLE});
}

void SeparatorSlot::release() {
    label_ = nullptr;
    BaseSlot::release();
}

}  // namespace fern
