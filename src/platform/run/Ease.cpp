/*
 * Easing curves as plain functions without state: each takes the elapsed share of a run and
 * returns the share of the way to show.
 */
#include "platform/run/Ease.h"

#include <cmath>
#include <numbers>

namespace fern::platform {

namespace {

constexpr double pi = std::numbers::pi;
constexpr double usualOvershoot = 1.70158;

double powerOut(double t, int power) { return 1 - std::pow(1 - t, power); }

// `left` runs from -1 to 0, so the curve starts at 0, rises past 1 and returns to it.
double backOutBy(double t, double overshoot) {
    const double left = t - 1;
    return left * left * ((overshoot + 1) * left + overshoot) + 1;
}

}  // namespace

double Ease::linear(double t) { return t; }
double Ease::quadOut(double t) { return t * (2 - t); }
double Ease::sineIn(double t) { return 1 - std::cos(t * pi / 2); }
double Ease::sineOut(double t) { return std::sin(t * pi / 2); }
double Ease::sineInOut(double t) { return (1 - std::cos(t * pi)) / 2; }
double Ease::cubicIn(double t) { return t * t * t; }
double Ease::cubicOut(double t) { return powerOut(t, 3); }
double Ease::quintOut(double t) { return powerOut(t, 5); }
// 2^-10 would leave the curve near 0.999 when time is up, so the end is set to exactly 1.
double Ease::expoOut(double t) { return t >= 1 ? 1 : 1 - std::exp2(-10 * t); }
// Dips below 0 before it rises: at 0.5 it gives about -0.088.
double Ease::backIn(double t) { return t * t * ((usualOvershoot + 1) * t - usualOvershoot); }
double Ease::backOut(double t) { return backOutBy(t, usualOvershoot); }
double Ease::backOutSoft(double t) { return backOutBy(t, 1); }

double Ease::elasticOut(double t) {
    constexpr double period = 0.3;
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    return std::exp2(-10 * t) * std::sin((t - period / 4) * 2 * pi / period) + 1;
}

double Ease::bounceOut(double t) {
    // The square of 2.75, so the first arc reaches 1 at t = 1 / 2.75. The later arcs dip to 0.75,
    // 0.9375 and 0.984375.
    constexpr double steepness = 7.5625;
    if (t < 1 / 2.75) return steepness * t * t;
    if (t < 2 / 2.75) return steepness * (t - 1.5 / 2.75) * (t - 1.5 / 2.75) + 0.75;
    if (t < 2.5 / 2.75) return steepness * (t - 2.25 / 2.75) * (t - 2.25 / 2.75) + 0.9375;
    return steepness * (t - 2.625 / 2.75) * (t - 2.625 / 2.75) + 0.984375;
}

}  // namespace fern::platform
