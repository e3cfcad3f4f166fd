/*
 * Tests the clock, the timers and the easing curves without waiting for real time. Once
 * Clock::drive has been called, time passes only through Clock::advance or steps of the Loop, so
 * exact values and exact numbers of ticks can be expected. The timer tests call it first for that
 * reason.
 */
#include <gtest/gtest.h>
#include <limits>

#include "platform/run/Clock.h"
#include "platform/run/Ease.h"
#include "platform/run/Loop.h"
#include "platform/run/Timer.h"

using namespace fern;
using namespace fern::platform;

TEST(Clock, StandsStillUntilItIsDriven) {
    Clock::drive();
    const auto now = Clock::now(), date = Clock::millisecondsSince1970();
    Clock::advance(3'600'000);
    EXPECT_EQ(Clock::now(), now + 3'600'000);
    EXPECT_EQ(Clock::millisecondsSince1970(), date + 3'600'000);
}

// Parts out of range carry over: month 13 is January of the next year, and day 0 is the last day
// of the month before. Times before 1970 are negative, and 2100 has no 29th of February.
TEST(Clock, CountsCalendarDatesInUtc) {
    const struct {
        CalendarDate date;
        std::int64_t seconds;
    } cases[] = {
        {{1970, 1, 1, 0, 0, 0}, 0},           {{2024, 2, 29, 12, 0, 1}, 1709208001},
        {{2023, 13, 1, 0, 0, 0}, 1704067200},  // January of 2024
        {{2024, 3, 0, 0, 0, 0}, 1709164800},   // the last of February
        {{1969, 12, 31, 23, 59, 59}, -1},     {{2100, 3, 1, 0, 0, 0}, 4107542400},
    };
    for (const auto& [date, seconds] : cases) EXPECT_EQ(Clock::fromUtc(date), seconds) << date.year;
    EXPECT_EQ(Clock::utcDate(1709208001).day, 29);
}

TEST(Timer, KeepsItsRateBetweenSlowFrames) {
    Clock::drive();
    const auto timer = make<Timer>(20, 25);
    int ticks = 0, ticksAtEnd = 0;
    timer->ticked.add(unowned([&] { ++ticks; }));
    timer->completed.add(unowned([&] { ticksAtEnd = ticks; }));
    timer->start();
    // A second start while running must not double the ticks.
    timer->start();
    for (int frame = 0; frame < 14; ++frame) Loop::step();
    // 23 ticks of 20 ms in 14 frames: a frame longer than the interval gives several ticks, and
    // the rest of the time is carried on to the next.
    EXPECT_EQ(ticks, 23);
    Loop::step();
    Loop::step();
    // `completed` comes after the 25th and last tick, not before it.
    EXPECT_EQ(ticksAtEnd, 25);
    EXPECT_FALSE(timer->isRunning());
}

TEST(Timer, MayBeStoppedRestartedAndDroppedByItsOwnTick) {
    Clock::drive();
    auto dropped = make<Timer>(1, 0);
    // Drops the only reference to the timer while it is ticking.
    dropped->ticked.add(unowned([&] { dropped = nullptr; }));
    dropped->start();

    const auto restarted = make<Timer>(10, 3);
    int completions = 0;
    restarted->ticked.add(unowned([&] {
        // The third tick would be the last. Because it resets and starts the timer, the round
        // never counts as completed.
        if (restarted->currentCount() < 3) return;
        restarted->reset();
        restarted->start();
    }));
    restarted->completed.add(unowned([&] { ++completions; }));
    restarted->start();

    // More than 4 * 10^12 ms, far beyond 32 bits. The interval must not wrap round to a short one
    // and tick.
    const auto never = make<Timer>(4294967295.0 * 1000, 1);
    never->ticked.add(unowned([] { FAIL(); }));
    never->start();
    for (int frame = 0; frame < 30; ++frame) Loop::step();
    EXPECT_FALSE(dropped);
    EXPECT_EQ(completions, 0);
    EXPECT_TRUE(restarted->isRunning());
    EXPECT_TRUE(never->isRunning());
}

TEST(Ease, CurvesRunFromZeroToOne) {
    // The middle value tells the curves apart, as all of them share their ends. quadOut gives 1 -
    // 0.5 * 0.5 = 0.75; backIn is still below 0 there, so curves may leave the range between their
    // ends.
    const struct {
        EaseFunction curve;
        double middle;
    } cases[] = {
        {Ease::linear, 0.5},        {Ease::quadOut, 0.75},     {Ease::sineIn, 0.2929},  {Ease::sineOut, 0.7071},
        {Ease::sineInOut, 0.5},     {Ease::cubicIn, 0.125},    {Ease::cubicOut, 0.875}, {Ease::quintOut, 0.96875},
        {Ease::expoOut, 0.96875},   {Ease::backIn, -0.0877},   {Ease::backOut, 1.0877}, {Ease::backOutSoft, 1},
        {Ease::elasticOut, 1.0156}, {Ease::bounceOut, 0.7656},
    };
    for (const auto& [curve, middle] : cases) {
        EXPECT_NEAR(curve(0), 0, 1e-9);
        EXPECT_NEAR(curve(0.5), middle, 1e-3) << &curve - &cases[0].curve;
        EXPECT_NEAR(curve(1), 1, 1e-9);
    }
}
