#pragma once

namespace fern::platform {

// Curves from 0 to 1 over a share of time from 0 to 1.
using EaseFunction = double (*)(double);

struct Ease {
    static double linear(double t);
    static double quadOut(double t);  // what a tween without a named curve uses
    static double sineIn(double t);
    static double sineOut(double t);
    static double sineInOut(double t);
    static double cubicIn(double t);
    static double cubicOut(double t);
    static double quintOut(double t);
    static double expoOut(double t);
    static double backIn(double t);       // overshoot 1.70158
    static double backOut(double t);      // overshoot 1.70158
    static double backOutSoft(double t);  // overshoot 1
    static double elasticOut(double t);
    static double bounceOut(double t);
};

}  // namespace fern::platform
