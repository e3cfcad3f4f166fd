/*
 * Gives the counters a bounce, a bar and a scale that their texts follow. The labels are not added
 * to the counter here but placed elsewhere by its owner, so each change of scale has to be passed
 * on to them.
 */
#include "hud/top/MobileBasicElementHud.h"

#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Ease;
using platform::Tween;

void MobileBasicElementHud::animate() {
    const auto bounce = platform::Timeline::create();
    for (const double scale : {0.8, 1.0})
        bounce->append(Tween::to(this, 0.12, {{"scale", scale}}, {.ease = Ease::linear}));
}

void MobileBasicElementHud::setScaleX(double scale) {
    GUIContainer::setScaleX(scale);
    labels->setScaleX(scale);
}

void MobileBasicElementHud::setScaleY(double scale) {
    GUIContainer::setScaleY(scale);
    labels->setScaleY(scale);
}

Ref<GUIProgressBar> MobileBasicElementHud::addBar(std::string_view style, double barWidth) {
    const auto bar = add(make<GUIProgressBar>(style, barWidth, 25));
    // The amount is written in a text of the labels layer instead.
    bar->label->setVisible(false);
    return bar;
}

}  // namespace fern
