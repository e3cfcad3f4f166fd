/*
 * Plays at fractional speeds by summing up the steps and advancing once for each whole number
 * passed.
 */
#include "lumencore/clips/VariableSpeedClip.h"

#include <cmath>

namespace fern::lumencore {

void VariableSpeedClip::playAnimationWithStep(double step, const std::string& animation, int startFrame, int repeats,
                                              bool rewindAtEnd) {
    progress_ = 0;
    play(animation, step, startFrame, repeats, rewindAtEnd);
}

void VariableSpeedClip::tick() {
    if (std::abs(step_) == 1) return advance();

    const double before = progress_;
    if (!isStanding()) progress_ += std::abs(step_);
    // At step 0.4 the sum goes 0.4, 0.8, 1.2, so the third draw is the first to advance.
    framesAdvanced_ = int(std::floor(progress_) - std::floor(before));

    const Ref<VariableSpeedClip> self = this;
    const int plays = plays_;
    // Stops as soon as a listener starts another animation, which must not inherit the remaining
    // steps.
    for (int i = 0; i < framesAdvanced_ && plays == plays_; ++i) advance();
    fraction_ = isStanding() ? 0 : progress_ - std::floor(progress_);
}

}  // namespace fern::lumencore
