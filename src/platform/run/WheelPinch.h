#pragma once

namespace fern::platform {

class Input;

// Two fingers that the mouse wheel moves apart or together around the pointer.
class WheelPinch {
public:
    void turn(Input& input, double notches, double x, double y);
    void advance(Input& input);  // once a frame
    void lift(Input& input);     // at once, for a finger that comes down itself

private:
    bool isDown_ = false;
    double x_ = 0;
    double y_ = 0;
    double spread_ = 0;
    double target_ = 0;
    int restingFrames_ = 0;
};

}  // namespace fern::platform
