/*
 * Pulses the opacity of a node by replaying one timeline, whose completion calls animate again
 * until the count runs out.
 */
#include "world/effects/Glow.h"

namespace fern {

using platform::Timeline;
using platform::Tween;

Glow::Glow(const Ref<lumencore::Node>& holder, int count, const Callback<>& faded)
    : holder_(holder), faded_(faded), pulsesLeft_(count) {
    animate();
}

void Glow::animate() {
    if (pulsesLeft_ == 0) {
        Tween::to(holder_, 0.8, {{"alpha", 0}}, {.onComplete = faded_});
        return;
    }
    // A negative count is left alone, so -1 never reaches 0.
    if (pulsesLeft_ > 0) --pulsesLeft_;
    if (pulse_) return pulse_->restart();

    // One pulse dips twice and takes 0.5 + 0.8 + 0.7 + 0.3 = 2.3 seconds.
    constexpr struct { double seconds, alpha; } beats[] = {{0.5, 0.58}, {0.8, 1}, {0.7, 0.58}, {0.3, 1}};
    pulse_ = Timeline::create({.onComplete = bind(this, &Glow::animate)});
    for (const auto& beat : beats) pulse_->append(Tween::to(holder_, beat.seconds, {{"alpha", beat.alpha}}));
}

void Glow::stop() {
    Tween::killOf(holder_.get());
    holder_->setAlpha(1);
}

}  // namespace fern
