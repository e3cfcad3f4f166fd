/*
 * Builds a button from a graphic and a label that share one face, and scales that face under the
 * pointer. Whenever the graphic's scale or the text changes, the label is centred again. A click
 * runs the handler, the sound and the statistic in the order chosen at construction.
 */
#include "gui/display/VekButtonNew.h"

#include "core/G.h"
#include "gui/display/VekTextFieldNew.h"
#include "media/AssetManager.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

VekButtonNew::VekButtonNew(std::string_view id, std::string_view style, std::string_view labelText, Callback<> handler,
                           std::string sfxId, bool prioritizeHandler)
    : buttonName(id), handler_(std::move(handler)), sfxId_(std::move(sfxId)), prioritizeHandler_(prioritizeHandler),
      graphic_(G::assetMgr->getAsset(style)), label_(make<VekTextFieldNew>(style, 0, 0, labelText)) {
    face_->addChild(graphic_);
    face_->addChild(label_);
    addChild(face_);
    label_->setTextBehaviour(platform::TextAlign::center);
    // A new text can have another height, so the label must be placed again.
    label_->addOnTextUpdateListener(bind(this, &VekButtonNew::placeLabel));
    fitLabel();
    // A press ends a hover tween that is still running, or it would go on changing the scale set
    // here.
    addEventListener("mouseDown", bind(this, [this] {
                         Tween::killOf(face_.get());
                         face_->setScale(1);
                     }));
}

VekButtonNew::~VekButtonNew() = default;

void VekButtonNew::setText(std::string_view text, const std::vector<Value>& parameters) {
    label_->setText(text, parameters);
}

void VekButtonNew::offsetLabelX(double offset) {
    // Offsets add up: 5 and then 3 shift the label by 8.
    labelOffset_ += offset;
    placeLabel();
}

void VekButtonNew::setGraphicScale(double across, double down) {
    graphic_->setScaleX(across);
    graphic_->setScaleY(down);
    fitLabel();
}

void VekButtonNew::fitLabel() {
    // A graphic of 200 by 50 gives the label a box of 160 by 45.
    label_->updateDimensions(0.8 * graphic_->width(), 0.9 * graphic_->height());
    placeLabel();
}

void VekButtonNew::placeLabel() {
    const platform::TextField& field = *label_->label;
    // Across, the box is centred; down, it is the text itself, whose height may be less than the
    // box's.
    label_->setPosition(labelOffset_ - field.boxWidth() / 2, -field.textHeight() / 2 - platform::TextField::gutter);
}

void VekButtonNew::enable() {
    mouseEnabled = true;
    setFilters({});
}

void VekButtonNew::showHover(bool over) {
    const double scale = over ? 1.05 : 1;
    Tween::to(face_, 0.1, {{"scaleX", scale}, {"scaleY", scale}}, {.ease = platform::Ease::linear});
}

void VekButtonNew::onClick() {
    if (prioritizeHandler_) handler_();
    handlePushAction();
    if (!prioritizeHandler_) handler_();
}

void VekButtonNew::handlePushAction() {
    // A prioritized handler may have taken the button off its parent by now; then there is neither
    // sound nor statistic.
    if (!parent()) return;
    G::sndEffectMgr->playEffect(sfxId_);
    sendClickStatistic(buttonName);
}

}  // namespace fern
