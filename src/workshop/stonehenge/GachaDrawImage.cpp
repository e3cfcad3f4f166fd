/*
 * Shows a picture with an amount and a name over it. Both texts sit in one group that starts
 * hidden, so that showTexts can bring them in together.
 */
#include "workshop/stonehenge/GachaDrawImage.h"

#include "gui/widgets/Widgets.h"
#include "platform/run/Tween.h"

namespace fern {

GachaDrawImage::GachaDrawImage(std::string_view picture, int amount, std::string_view name) {
    GUIAssets::drawImage(*add(make<GUIImage>()), picture, true);
    texts_ = addGroup();
    texts_->addText("sign_large", {24, 16, 130, 48}, "x" + std::to_string(amount), {.hAlign = IText::LEFT});
    name_ = texts_->addText("hero_friend", {-200, -100, 400, 42}, name, {.vAlign = IText::BOTTOM});
    texts_->setVisible(false);
}

GachaDrawImage::~GachaDrawImage() = default;

void GachaDrawImage::showTexts() {
    // Start values for the two tweens, which overlap: the fade ends at 0.5, the growth runs from
    // 0.25 to 1.25.
    texts_->setScale(0.5);
    texts_->setAlpha(0);
    texts_->setVisible(true);
    platform::Tween::to(texts_, 0.5, {{"alpha", 1}}, {.ease = platform::Ease::linear});
    platform::Tween::to(texts_, 1, {{"scale", 1}}, {.ease = platform::Ease::elasticOut, .delay = 0.25});
}

void GachaDrawImage::removeLabel() { name_->setVisible(false); }

}  // namespace fern
