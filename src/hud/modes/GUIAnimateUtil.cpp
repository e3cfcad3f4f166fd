/*
 * Fades objects in and lets each swell a little past its full size before it settles. The third
 * one, for example, starts at 0.1 seconds, reaches 1.1 at 0.5, and is back at 1 and fully opaque
 * at 0.6.
 */
#include "hud/modes/GUIAnimateUtil.h"

#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

namespace {
constexpr double ALPHA_ANIMATION_TIME = 0.5;
constexpr double SCALE_UP_ANIMATION_TIME = 0.4;
constexpr double SCALE_DOWN_ANIMATION_TIME = 0.1;
constexpr double SCALE_UP_TO = 1.1;
constexpr double EACH_ICON_DELAY = 0.05;
}  // namespace

void GUIAnimateUtil::showObjectsUp(const std::vector<Ref<GUIContainer>>& objects) {
    double delay = 0;
    for (const Ref<GUIContainer>& object : objects) {
        object->setVisible(true);
        // Set at once and not by the tween, so that objects still waiting for their turn stay
        // unseen.
        object->setAlpha(0);
        Tween::to(object, ALPHA_ANIMATION_TIME, {{"alpha", 1}}, {.delay = delay});
        Tween::to(object, SCALE_UP_ANIMATION_TIME, {{"scale", SCALE_UP_TO}}, {.delay = delay});
        Tween::to(object, SCALE_DOWN_ANIMATION_TIME, {{"scale", 1}}, {.delay = delay + SCALE_UP_ANIMATION_TIME});
        delay += EACH_ICON_DELAY;
    }
}

}  // namespace fern
