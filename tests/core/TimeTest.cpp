/*
 * Tests the server clock, the per-second ticks, the timers of game objects and a few helpers for
 * loose data. Time is driven by hand: a test moves the Clock or steps the Loop, and nothing waits
 * for real seconds. For the timers, one enterFrame dispatch after each move lets TimerManager call
 * back into Bar, whose log is then compared as text.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/ObjectUtil.h"
#include "core/time/TimeManager.h"
#include "core/time/TimerManager.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;

namespace {

// Writes each callback into the log: "1@2 " is timer 1 at two seconds, rounded to the nearest, and
// "1!tree " is its end with the parameters. onFinish lets a test change the timers from inside a
// callback.
struct Bar : Object, ITimer {
    void onTimerUpdate(double actual, double, int id, const Value&) override {
        log += std::to_string(id) + "@" + std::to_string(int(actual + 0.5)) + " ";
    }
    void onTimerFinish(int id, const Value& params) override {
        log += std::to_string(id) + "!" + params.toText() + " ";
        if (onFinish) onFinish();
    }
    std::string log;
    std::function<void()> onFinish;
};

class TimerTest : public testing::Test {
protected:
    TimerTest() { Clock::drive(); }
    // The whole span passes in a single frame, and clearing the log first leaves only what that
    // frame caused.
    std::string after(double seconds) {
        bar->log.clear();
        Clock::advance(seconds * 1000);
        G::enterFrame.dispatch();
        return bar->log;
    }

    const Ref<TimerManager> timers = make<TimerManager>();
    const Ref<Bar> bar = make<Bar>();
};

struct Idler : Object {
    void animateCharacter() { ++moves; }
    int moves = 0;
};

}  // namespace

TEST(TimeManager, CountsTheServersSeconds) {
    Clock::drive();
    const auto time = make<TimeManager>();
    EXPECT_EQ(Clock::now() / 1000, time->getCurrentTime());

    Clock::advance(1900 - double(Clock::now() % 1000));  // the process clock stands 0.9 s behind a whole second
    time->init(5'000'000'000);
    EXPECT_EQ(5'000'000'000, time->getCurrentTime());
    // The seconds turn with the process clock, not with the moment of init: 900 + 101 ms passes a
    // whole second, so 101 ms are enough here.
    Clock::advance(101);
    EXPECT_EQ(5'000'000'001, time->getCurrentTime());
    time->init(7);
    EXPECT_EQ(7, time->getCurrentTime());
}

TEST(TimeManager, Ticks) {
    Clock::drive();
    const auto time = make<TimeManager>();
    const auto idler = make<Idler>();
    int seconds = 0;
    time->callAndAddToTimer(unowned([&] { ++seconds; }));
    time->registerAnimatedCharacter(idler.get());
    time->registerAnimatedCharacter(idler.get());
    for (int i = 0; i < 31; ++i) Loop::step(1);
    // One call comes at once and 31 follow from the steps.
    EXPECT_EQ(32, seconds);
    EXPECT_EQ(2, idler->moves);
    // A single call ends the idling, although the character was registered twice.
    time->unregisterAnimatedCharacter(idler.get());
    for (int i = 0; i < 31; ++i) Loop::step(1);
    EXPECT_EQ(2, idler->moves);
}

TEST_F(TimerTest, TellsOfProgress) {
    timers->addObject(bar, 5, 1, "crop");
    EXPECT_EQ("1@2 ", after(2));
    // A timer of no length does not finish inside addObject but in the next frame.
    timers->addObject(bar, 0, 2);
    EXPECT_EQ("2! 1@4 ", after(2));
    timers->reAddObject(bar, 3, 1, "tree");
    EXPECT_EQ("1@2 ", after(2));
    EXPECT_EQ(3, timers->getTimeData(bar, 1)->time);
    EXPECT_EQ("1!tree ", after(2));
    EXPECT_FALSE(timers->hasObject(bar, 1));
    // With its last timer gone, the manager no longer listens to the frames.
    EXPECT_EQ(0, G::enterFrame.count());
}

TEST_F(TimerTest, PausesWithoutCounting) {
    timers->addObject(bar, 9, 1);
    timers->addObject(bar, 9, 2);
    timers->pause(bar, 1);
    // Adding a paused timer again neither wakes nor shortens it: after resuming it stands at 2,
    // past the length of 1 given here.
    timers->reAddObject(bar, 1, 1);
    EXPECT_EQ("2@4 ", after(4));
    timers->pause();
    EXPECT_EQ("", after(100));
    timers->pause();
    timers->addObject(bar, 9, 3);
    // Timer 2 goes on from 4 to 6, so the 100 paused seconds are not counted.
    timers->resume(bar);
    EXPECT_EQ("1@2 3@2 2@6 ", after(2));
}

TEST_F(TimerTest, ChangesDuringAFrame) {
    for (const int id : {1, 2, 2, 3}) timers->addObject(bar, id == 3 ? 1 : 9, id);
    timers->removeObject(bar, 2);
    bar->onFinish = [this] {
        // Timers removed in the middle of a frame get no update in it, and number 7, added here,
        // first reports in the next one.
        timers->remove(bar);
        timers->addObject(bar, 5, 7);
    };
    EXPECT_EQ("3! ", after(1));
    EXPECT_EQ("7@1 ", after(1));

    auto gone = make<Bar>();
    timers->addObject(gone, 5, 1);
    gone = nullptr;
    EXPECT_EQ("7@2 ", after(1));
}

TEST(ObjectUtil, CombinesLooseData) {
    const Value list = Value::list({1, "1", 2, 1, "a", 2, "a"});
    // The string "1" counts as equal to the number 1, and the first of equals stays.
    EXPECT_EQ(R"([1,2,"a"])", writeJson(ArrayUtil::getUniqueArray(list)));
    // Pairs of value and count are written out, so a count of 0 leaves "b" out.
    EXPECT_EQ(R"(["a","a","c"])", writeJson(ArrayUtil::flattenArray(readJson(R"([["a",2],["b",0],["c",1]])"))));
    EXPECT_EQ(R"({"a":1,"b":3})", writeJson(ObjectUtil::merge({Value{{"a", 1}, {"b", 2}}, Value(), Value{{"b", 3}}})));
    const Value table = readJson(R"([{"id":"a"},{"id":5}])");
    EXPECT_EQ(1, ObjectUtil::getObjectPositionById("5", table));
    EXPECT_EQ(-1, ObjectUtil::getObjectPositionById("b", table));
}
