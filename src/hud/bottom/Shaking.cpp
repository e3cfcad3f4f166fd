/*
 * Moves a widget on each frame through four offsets, 100 milliseconds apiece, until it is stopped.
 */
#include "hud/bottom/Shaking.h"

#include <cmath>

#include "core/G.h"
#include "platform/run/Clock.h"
#include "platform/run/Ease.h"

namespace fern {

namespace {
constexpr int stepTime = 100;  // milliseconds
constexpr int roundTime = 4 * stepTime;
}  // namespace

// While it already shakes, the old start time stays, so the motion doesn't jump; a stop that was
// planned is dropped.
void Shaking::start() {
    if (!startTime_) startTime_ = platform::Clock::now();
    duration_.reset();
    G::enterFrame.add(bind(this, &Shaking::step));
}

void Shaking::stop() {
    startTime_.reset();
    widget_->setPosition(0, 0);
    G::enterFrame.remove(bind(this, &Shaking::step));
}

void Shaking::stopAfterRound() {
    // Rounds up to the end of the running round: 950 gives (2 + 1) * 400 = 1200.
    if (startTime_) duration_ = (elapsed() / roundTime + 1) * roundTime;
}

std::int64_t Shaking::elapsed() const { return platform::Clock::now() - *startTime_; }

// Worked out from the clock: it may go on for hours, and tweens would allocate in every round.
void Shaking::step() {
    const std::int64_t time = elapsed();
    if (duration_ && time >= *duration_) return stop();
    // At 250 the index is 2: halfway in time from offset 1 to offset 2. Adding 3 wraps step 0 back
    // to the last offset.
    const auto index = std::size_t(time % roundTime / stepTime);
    const Point from = round_[(index + 3) % 4], to = round_[index];
    const double share = platform::Ease::quadOut(double(time % stepTime) / stepTime);
    widget_->setPosition(std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share));
}

}  // namespace fern
