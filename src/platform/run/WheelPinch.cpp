#include "platform/run/WheelPinch.h"

#include <cmath>
#include <utility>

#include "platform/stage/Input.h"

namespace fern::platform {

namespace {

constexpr int leftFinger = 1001;
constexpr int rightFinger = 1002;
constexpr double firstSpread = 100;  // pixels from the pointer
constexpr double factorOfNotch = 1.15;
constexpr int framesUntilLifted = 6;

}  // namespace

void WheelPinch::turn(Input& input, double notches, double x, double y) {
    if (!isDown_) {
        if (input.isTouched()) return;  // the wheel would be a third finger
        isDown_ = true;
        x_ = x;
        y_ = y;
        spread_ = target_ = firstSpread;
        input.touchDown(leftFinger, x - spread_, y);
        input.touchDown(rightFinger, x + spread_, y);
    }
    target_ *= std::pow(factorOfNotch, notches);
    restingFrames_ = 0;
}

void WheelPinch::advance(Input& input) {
    if (!isDown_) return;
    if (std::abs(target_ - spread_) > 0.5) {
        spread_ += (target_ - spread_) / 2;
        input.touchMove(leftFinger, x_ - spread_, y_);
        input.touchMove(rightFinger, x_ + spread_, y_);
    } else if (++restingFrames_ >= framesUntilLifted) {
        lift(input);
    }
}

void WheelPinch::lift(Input& input) {
    if (!std::exchange(isDown_, false)) return;
    input.liftAll();      // without a tap, or the wheel would press the buttons of a dialog
    input.hover(x_, y_);  // the pointer has not moved, though the first finger did
}

}  // namespace fern::platform
