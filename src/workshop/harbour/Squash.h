#pragma once

#include "gui/widgets/GUIContainer.h"
#include "platform/run/Tween.h"

namespace fern {

// How crates and the ship answer a tap.
inline void squash(GUIContainer& widget) {
    using platform::Ease, platform::Tween;
    const Callback<> bounceBack = bind(&widget, [&widget] {
        Tween::to(&widget, 0.25, {{"scaleX", 1}, {"scaleY", 1}}, {.ease = Ease::bounceOut});
    });
    Tween::to(&widget, 0.15, {{"scaleX", 1.2}, {"scaleY", 0.85}}, {.ease = Ease::expoOut, .onComplete = bounceBack});
}

}  // namespace fern
