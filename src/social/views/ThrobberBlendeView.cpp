/*
 * Draws the dimmed screen, the ring and the two lines of text, all sized from the screen's height
 * and density. The constructor creates everything once; setTexts() then fills and places the
 * labels, as their heights depend on the text. The ring turns only while the view is on the stage.
 */
#include "social/views/ThrobberBlendeView.h"

#include <cmath>

#include "gui/display/Throbber.h"

namespace fern {

using platform::TextField;

namespace {

constexpr double densityUnit = 417'280;  // dots per inch times height, of a screen that doubles the sizes
constexpr double textSize = 20;
constexpr double degreesPerFrame = 12;

void setCentred(TextField& label, const std::string& text, double screenWidth) {
    label.setText(text);
    // The height is read after the text is set, with room for the gutter above and below.
    label.setSize(screenWidth, label.textHeight() + 2 * TextField::gutter);
}

}  // namespace

// screen_ is declared before scale_, and so is ready when the scale reads it. A screen 640 high at
// 326 dots per inch gives 1 + 208640 / 417280 = 1.5.
ThrobberBlendeView::ThrobberBlendeView(const platform::Stage& screen)
    : screen_{double(screen.fullScreenWidth()), double(screen.fullScreenHeight())},
      scale_(1 + screen.dotsPerInch() * screen_.y / densityUnit) {
    graphics.beginFill(0x000000, 0.6);
    graphics.drawRect(0, 0, screen_.x, screen_.y);
    addThrobber();
    waitingLabel_ = addLabel(textSize * scale_);
    tapLabel_ = addLabel(textSize * scale_ * 0.75);

    // One listener object is shared by both handlers, so that the removal finds exactly what was
    // added.
    const platform::EventListener turn = bind(this, &ThrobberBlendeView::spin);
    addEventListener("addedToStage", bind(this, [this, turn] { addEventListener("enterFrame", turn); }));
    addEventListener("removedFromStage", bind(this, [this, turn] { removeEventListener("enterFrame", turn); }));
}

void ThrobberBlendeView::addThrobber() {
    Throbber::drawThrobber(throbber_->graphics, 0.6);
    throbber_->setScale(2 * scale_);
    throbber_->setPosition(screen_.x / 2, screen_.y / 2);
    // Measured before the ring has turned, so that the place of the text does not depend on its
    // angle.
    throbberHeight_ = throbber_->height();
    addChild(throbber_);
}

Ref<TextField> ThrobberBlendeView::addLabel(double size) {
    const auto label = make<TextField>();
    label->setFormat({.font = "Comic Neue",
                      .size = std::floor(size),
                      .color = 0xffffff,
                      .bold = true,
                      .align = platform::TextAlign::center});
    addChild(label);
    return label;
}

void ThrobberBlendeView::setTexts(const std::string& waiting, const std::string& tap) {
    setCentred(*waitingLabel_, waiting, screen_.x);
    setCentred(*tapLabel_, tap, screen_.x);
    waitingLabel_->setY(throbber_->y() + throbberHeight_);
    // Needs the box height that setCentred() has just set. At scale 1.5, on a screen 640 high, a
    // box of 30 starts at 640 - 30 - 30 = 580.
    tapLabel_->setY(screen_.y - 20 * scale_ - tapLabel_->boxHeight());
}

// At 12 degrees a frame a full turn takes 30 frames; the remainder keeps the angle from growing
// without end.
void ThrobberBlendeView::spin() { throbber_->setRotation(std::fmod(throbber_->rotation() + degreesPerFrame, 360)); }

}  // namespace fern
