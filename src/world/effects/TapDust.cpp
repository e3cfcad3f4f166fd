/*
 * Shows a ring of brown dust that grows as it fades, with a limit on how many are alive at once.
 */
#include "world/effects/TapDust.h"

namespace fern {

namespace {
constexpr int numMaxInstances = 8;
}

TapDust::TapDust(double x, double y) {
    // Past the limit begin is not reached, so this one is neither shown nor counted, and end never
    // runs for it.
    if (numActiveInstances_ >= numMaxInstances) return;
    ++numActiveInstances_;
    addRing({.texture = "dust_strong_particle",
             .count = 100,
             .startColor = {{0.3, 0.2, 0.1, 1}, {1, 0.8, 0.6, 1}},
             .endColor = {{0.5, 0.4, 0.3, 0}, {0.7, 0.6, 0.5, 0}},
             .startSize = {1, 1},
             .endSize = {32, 96},
             .omega = {-4, 4},
             .velocity = {20, 30},
             .life = {0.5, 1.5},
             .radius = {20, 40}});
    begin({x, y}, 0.7);
}

void TapDust::end() {
    --numActiveInstances_;
    Burst::end();
}

}  // namespace fern
