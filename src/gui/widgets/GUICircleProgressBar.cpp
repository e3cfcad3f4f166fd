/*
 * Draws a progress ring from half pictures by turning two fills between backgrounds and masks. The
 * constructor sets up the label and asks for the background; its arrival builds the layers, and
 * until then `update` and `showLabel` return early, with `leftFill_` as the sign that the ring
 * exists. The label hangs on the parent's node, outside the ring's own children, so it has to be
 * placed and taken away separately.
 */
#include "gui/widgets/GUICircleProgressBar.h"

#include <algorithm>
#include <cmath>

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUITextField.h"

namespace fern {

GUICircleProgressBar::GUICircleProgressBar(std::string_view style, double width, double height, double value,
                                           double min, double max, std::string_view text, std::string_view textStyle)
    : ProgressWidget(make<GUITextField>(textStyle, width, height), value, min, max),
      rightBackground_(make<GUIImage>()) {
    label->setVAlign(IText::MIDDLE);
    label->setPosition(-width / 2, -height / 2);
    setText(text);
    node->addListener(ADDED, bind(this, &GUICircleProgressBar::showLabel));
    const std::string name(style);
    GUIAssets::loadAssetToRenderer(*background_, name + "_bg", bind(this, &GUICircleProgressBar::build, name));
}

// The parent's node holds the label's node, which would otherwise stay on screen after the ring.
GUICircleProgressBar::~GUICircleProgressBar() { label->node->detachFromParent(); }

// The right fill turns out from under the left background; the left one takes over half-way round.
void GUICircleProgressBar::build(const std::string& style) {
    if (isDisposed()) return;
    GUIAssets::loadAssetToRenderer(*rightBackground_, style + "_bg");
    // A horizontal scale of -1 mirrors the left half into the right one.
    add(rightBackground_, {0, 0, -1, 1});
    rightFill_ = addImage(style + "_fill");
    add(background_);
    leftFill_ = addImage(style + "_fill");
    for (const Ref<GUIImage>& image :
         {rightFill_, leftFill_, addImage(style + "_mask"), addImage(style + "_mask", {0, 0, -1, 1})}) {
        // Fills and masks lie over the backgrounds and must not catch their touches.
        image->setMouseEnabled(false);
    }
    showLabel();
    update();
}

void GUICircleProgressBar::showLabel() {
    // Placing and building may come in either order; whichever is later gets through.
    if (!leftFill_ || isDisposed() || !node->parent()) return;
    label->node->detachFromParent();
    node->parent()->addChild(label->node);
}

void GUICircleProgressBar::update() {
    if (!leftFill_) return;
    // With a maximum of 100, a value of 30 gives 108 degrees, and only the right fill shows. A
    // value of 75 gives 270: the right fill stops at 180 and the left one appears, turned to 270.
    // A maximum of zero or less counts as no progress.
    const double angle = max_ > 0 ? std::clamp(std::trunc(value_ * 360 / max_), 0.0, 360.0) : 0;
    leftFill_->setVisible(angle > 180);
    leftFill_->setRotation(angle);
    rightFill_->setRotation(std::min(angle, 180.0));
}

void GUICircleProgressBar::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    ProgressWidget::addListener(type, listener);
    rightBackground_->addListener(type, listener);
    rightBackground_->extendHitmask(touchMargin);
}

void GUICircleProgressBar::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    ProgressWidget::removeListener(type, listener);
    rightBackground_->removeListener(type, listener);
}

void GUICircleProgressBar::dispose() {
    label->node->detachFromParent();
    // Until the ring is built this is not among its children, so it is disposed of by hand.
    rightBackground_->dispose();
    ProgressWidget::dispose();
}

}  // namespace fern
