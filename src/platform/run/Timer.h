#pragma once

#include "platform/base/Signal.h"

namespace fern::platform {

// Fires between frames, at its average rate even when that is higher than the frame rate. It runs for as long as
// somebody keeps it.
class Timer : public Object {
public:
    Signal<> ticked;
    Signal<> completed;  // comes after the last tick of a limited timer

    // A repeat count of 0 is endless. Delays may be as long as 2^32 seconds.
    explicit Timer(double delayMilliseconds, int repeatCount = 0);
    ~Timer() override;

    void start();  // no effect while it runs
    void stop();
    void reset();  // stops, and counts from zero
    void setDelay(double milliseconds);
    double delay() const { return delay_; }
    bool isRunning() const { return running_; }
    int currentCount() const { return count_; }

    // Ticks every timer that is due, the earliest first. The loop calls it once a frame.
    static void runDue();

private:
    double period() const;
    void tick(double now);

    double delay_;
    int repeatCount_;
    int count_ = 0;
    double due_ = 0;
    bool running_ = false;
};

}  // namespace fern::platform
