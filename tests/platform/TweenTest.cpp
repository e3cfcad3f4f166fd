/*
 * Runs tweens and timelines on a small object with numeric properties and compares its values with
 * numbers worked out by hand. Time moves in steps of 0.1 seconds that the tests take themselves,
 * so a result depends on the count of frames and not on the speed of the machine. Callbacks add
 * short marks to a string, whose order then tells what ran and what stayed silent.
 */
#include "platform/run/Tween.h"

#include <gtest/gtest.h>
#include <string>

#include "platform/base/Errors.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;

namespace {

// The comma operator calls Clock::drive() while the globals are initialised, before main() runs a
// test; the bool merely gives that call a place.
[[maybe_unused]] const bool timeIsDriven = (Clock::drive(), true);

struct Kite : Object {
    double x = 0, y = 0, alpha = 1;
    int place = 0;  // cuts fractions
    double height() const { return y; }

    const Property* property(std::string_view name) const override {
        static constexpr Property table[] = {fern::property<&Kite::x>("x"), fern::property<&Kite::y>("y"),
                                             fern::property<&Kite::alpha>("alpha"),
                                             fern::property<&Kite::place>("place")};
        return findProperty(table, name, Object::property(name));
    }
};

// Ten frames make a second. Adding 0.5 rounds to the nearest frame, so a product that falls just
// below a whole number loses none: 1.1 seconds are int(11.5) = 11 frames.
void play(double seconds) {
    for (int frame = 0; frame < int(seconds * 10 + 0.5); ++frame) Loop::step(0.1);
}

// The log is captured by reference and must outlive the tween that holds the callback; of the text
// just the pointer is kept, which suits literals.
auto write(std::string& log, const char* text) {
    return unowned([&log, text] { log += text; });
}

}  // namespace

// Start values are read when the delay is over, not at the call. After 1.0 s the tween is 0.5 s
// old: x is halfway from 50 to 100, y halfway from 20 to 10, and place, at 3.5, is cut to 3. The
// end values are compared exactly. An unknown property throws at the call itself.
TEST(Tween, StartsFromTheValuesAtItsStartAndEndsExactly) {
    const auto kite = make<Kite>();
    Tween::to(kite, 1, {{"x", 100}, {"y", -10, Tween::relative}, {"place", 7}}, {.ease = Ease::linear, .delay = 0.5});
    kite->x = 50;
    play(0.2);
    kite->y = 20;
    play(0.8);
    EXPECT_NEAR(kite->x, 75, 1e-6);
    EXPECT_NEAR(kite->y, 15, 1e-6);
    EXPECT_EQ(kite->place, 3);
    play(0.6);
    EXPECT_EQ(kite->x, 100);
    EXPECT_EQ(kite->y, 10);
    EXPECT_EQ(kite->place, 7);
    EXPECT_THROW(Tween::to(kite, 1, {{"tail", 1}}), Error);
}

// The setter throws on its first use. One error in eleven frames shows that the failed tween is
// not tried again, while the tween of the other kite arrives.
TEST(Tween, APropertyThatFailsEndsItsTweenAlone) {
    struct TornKite : Kite {
        void setHeight(double) { throw Error("The string is torn."); }
        const Property* property(std::string_view) const override {
            static constexpr Property torn = fern::property<&Kite::height, &TornKite::setHeight>("height");
            return &torn;
        }
    };
    int errors = 0;
    setUncaughtErrorHandler([&](const UncaughtError&) { ++errors; });
    const auto torn = make<TornKite>();
    const auto sound = make<Kite>();
    Tween::to(torn, 1, {{"height", 5}});
    Tween::to(sound, 1, {{"x", 5}});
    play(1.1);
    // The handler refers to the local counter, so it has to go before the test returns.
    setUncaughtErrorHandler({});
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(sound->x, 5);
}

// Even a tween of no length does nothing inside the call that makes it, though it counts as
// running. The next frame starts, updates and completes it at once. The call delayed by 0.25 s
// comes with the third frame, at 0.3 s.
TEST(Tween, CallsBackOnLaterFramesOnly) {
    const auto kite = make<Kite>();
    std::string log;
    const auto tween = Tween::to(
        kite, 0, {{"x", 5}}, {.onStart = write(log, "s"), .onUpdate = write(log, "u"), .onComplete = write(log, "c")});
    Tween::delayedCall(0.25, write(log, "d"));
    EXPECT_EQ(log, "");
    EXPECT_TRUE(Tween::isRunningOn(kite.get()));
    play(0.1);
    EXPECT_EQ(log, "suc");
    EXPECT_EQ(kite->x, 5);
    EXPECT_FALSE(Tween::isRunningOn(kite.get()));
    play(0.2);
    EXPECT_EQ(log, "sucd");

    const auto listener = make<Kite>();
    int frames = 0;
    listener->x = 0;
    // A tween made in a callback waits for the following frame, even with no length, so a chain of
    // such tweens cannot spin within one frame.
    Tween::to(kite, 0, {{"x", 6}}, {.onComplete = unowned([&] {
                                        Tween::to(kite, 0, {{"x", 7}}, {.onComplete = unowned([&] { ++frames; })});
                                    })});
    play(0.1);
    EXPECT_EQ(frames, 0);
    play(0.1);
    EXPECT_EQ(frames, 1);
}

// The third tween takes over as it starts, one frame after 0.5 s, when x has reached 60; half its
// way to 0 leaves 30. The first tween keeps alpha and still completes. The second has lost its
// sole property and never reports, hence "ac".
TEST(Tween, ANewerOneTakesTheSamePropertyOver) {
    const auto kite = make<Kite>();
    std::string log;
    Tween::to(kite, 1, {{"x", 100}, {"alpha", 0}}, {.ease = Ease::linear, .onComplete = write(log, "a")});
    Tween::to(kite, 1, {{"y", 100}}, {.ease = Ease::linear, .onComplete = write(log, "b")});
    play(0.5);
    Tween::to(kite, 1, {{"x", 0}, {"y", 0}}, {.ease = Ease::linear, .onComplete = write(log, "c")});
    play(0.5);
    EXPECT_NEAR(kite->x, 30, 1e-6);  // the older one moved it up to 60
    EXPECT_NEAR(kite->alpha, 0, 1e-6);
    play(0.6);
    EXPECT_EQ(kite->x, 0);
    EXPECT_EQ(log, "ac");
}

TEST(Tween, FromReturnsToThePresentValue) {
    const auto kite = make<Kite>();
    kite->y = 30;
    // The given value is set during the call, before a frame passes, and the value found there
    // becomes the goal.
    Tween::from(kite, 0.2, {{"y", 0}}, {.ease = Ease::linear});
    EXPECT_EQ(kite->y, 0);
    play(0.1);
    EXPECT_NEAR(kite->y, 15, 1e-6);
    play(0.2);
    EXPECT_EQ(kite->y, 30);
}

TEST(Tween, FliesThroughPointsAtConstantSpeed) {
    const auto kite = make<Kite>();
    kite->x = 10;
    // The relative path runs from 10 over 40 to 110, a length of 100, so half the time leads to 10
    // + 50 = 60 whatever the spacing of the points. The doubled point is a stretch of length zero
    // and must not disturb the speed.
    Tween::along(kite, 1, {{0, 0}, {30, 0}, {30, 0}, {100, 0}}, {.ease = Ease::linear}, Tween::relative);
    play(0.5);
    EXPECT_NEAR(kite->x, 60, 0.5);
    play(0.6);
    EXPECT_EQ(kite->x, 110);

    Tween::along(kite, 0.1, {{110, 0}});  // it is there already
    play(0.2);
    EXPECT_EQ(kite->x, 110);
}

// Reversing at 0.4 for two frames leaves progress 0.2, so x is 2. Arriving back at the start does
// not call onComplete, which is why the log holds one dot after the next full run. Both restart
// and rewind go back to 0, but after rewind the tween stays there.
TEST(Tween, CanBeSteered) {
    const auto kite = make<Kite>();
    std::string log;
    const auto tween =
        Tween::to(kite, 1, {{"x", 10}}, {.ease = Ease::linear, .paused = true, .onComplete = write(log, ".")});
    play(0.5);
    EXPECT_EQ(kite->x, 0);
    tween->play();
    play(0.4);
    EXPECT_NEAR(tween->progress(), 0.4, 1e-6);
    tween->reverse();
    play(0.2);
    EXPECT_NEAR(kite->x, 2, 1e-6);
    play(1);
    EXPECT_EQ(kite->x, 0);
    tween->play();
    play(1.1);
    EXPECT_EQ(kite->x, 10);
    EXPECT_EQ(log, ".");
    tween->restart();
    EXPECT_EQ(kite->x, 0);
    play(0.5);
    tween->pause();
    play(1);
    EXPECT_NEAR(kite->x, 5, 1e-6);
    tween->resume();
    play(0.6);
    EXPECT_EQ(log, "..");
    tween->rewind();
    play(0.2);
    EXPECT_EQ(kite->x, 0);
}

TEST(Timeline, PlaysItsPartsInTheirTimesAndAgain) {
    const auto kite = make<Kite>();
    std::string log;
    const auto walk = Timeline::create({.repeats = 1, .onComplete = write(log, "!")});
    walk->append(Tween::to(kite, 0.2, {{"x", 10}}, {.ease = Ease::linear, .onStart = write(log, "a")}));
    walk->append(Tween::to(kite, 0.2, {{"x", 30}}, {.ease = Ease::linear, .onStart = write(log, "b")}));
    walk->insert(Tween::to(kite, 0.4, {{"y", 4}}, {.ease = Ease::linear}), 0);
    // The offset reaches far before the beginning, yet the length stays 0.4 and alpha is done by
    // 0.3 s.
    walk->append(Tween::to(kite, 0.1, {{"alpha", 0}}, {.ease = Ease::linear}), -5);
    walk->append(Tween::delayedCall(0, write(log, "c")));
    EXPECT_NEAR(walk->duration(), 0.4, 1e-9);
    play(0.3);
    EXPECT_NEAR(kite->x, 20, 1e-6);
    EXPECT_NEAR(kite->y, 3, 1e-6);
    EXPECT_EQ(kite->alpha, 0);
    play(0.2);
    EXPECT_NEAR(kite->x, 5, 1e-6);
    play(1);
    EXPECT_EQ(kite->x, 30);
    EXPECT_EQ(log, "abcabc!");
}

// At 0.3 s x is halfway from 10 to 20 and stays at 15. The timeline that held nothing but tweens
// of this kite ends without its onComplete, and the delayed call tied to the kite is dropped. The
// shared timeline goes on for the other kite and completes.
TEST(Timeline, EndsWithTheTweensOfItsObject) {
    const auto kite = make<Kite>(), other = make<Kite>();
    std::string log;
    const auto walk = Timeline::create({.onComplete = write(log, "arrived")});
    for (double x : {10, 20, 30}) walk->append(Tween::to(kite, 0.2, {{"x", x}}, {.ease = Ease::linear}));
    const auto shared = Timeline::create({.onComplete = write(log, "shared")});
    shared->append(Tween::to(kite, 0.2, {{"y", 10}}));
    shared->append(Tween::to(other, 0.2, {{"y", 10}}));
    Tween::delayedCall(0.5, write(log, "late"), kite);

    play(0.3);
    Tween::killOf(kite.get());
    EXPECT_FALSE(walk->isRunning());
    play(1);
    EXPECT_NEAR(kite->x, 15, 1e-6);
    EXPECT_EQ(other->y, 10);
    EXPECT_EQ(log, "shared");
}
