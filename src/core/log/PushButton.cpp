/*
 * Draws a filled rectangle with a centred text over it, and turns clicks into the `tapped` signal.
 */
#include "core/log/PushButton.h"

namespace fern {

PushButton::PushButton(double width, double height, std::uint32_t color, const std::string& label, double textSize)
    : width_(width), height_(height), label_(make<platform::TextField>()) {
    buttonMode = true;
    mouseChildren = false;
    setColor(color);
    addEventListener("click", bind(this, [this] { tapped.dispatch(); }));

    label_->setFormat({.size = textSize, .color = 0xffffff, .align = platform::TextAlign::center});
    label_->setText(label);
    label_->setSize(width, label_->textHeight() + 2 * platform::TextField::gutter);
    // Needs the size set just before: in a button 100 high, a box of 20 goes to y = 40.
    label_->setY((height - label_->boxHeight()) / 2);
    addChild(label_);
}

void PushButton::setColor(std::uint32_t color) {
    // Without this, each new colour would be drawn over the earlier rectangles.
    graphics.clear();
    graphics.beginFill(color);
    graphics.drawRect(0, 0, width_, height_);
}

}  // namespace fern
