/*
 * Runs a timeline of tweens, a timer and a frame listener together, and checks that further frames
 * allocate no memory once the first few have passed. The counts of calls at the end prove that all
 * of them were really at work meanwhile.
 */
#include <gtest/gtest.h>

#include "platform/run/Loop.h"
#include "platform/run/Timer.h"
#include "platform/run/Tween.h"
#include "platform/stage/Event.h"
#include "tests/support/Allocations.h"

using namespace fern;
using namespace fern::platform;

namespace {

struct Boat : EventTarget {
    double x = 0, y = 0;
    int frames = 0;

    void onFrame() { ++frames; }
    // Tweens reach x and y by these names; other names are left to Object.
    const Property* property(std::string_view name) const override {
        static constexpr Property table[] = {fern::property<&Boat::x>("x"), fern::property<&Boat::y>("y")};
        return findProperty(table, name, Object::property(name));
    }
};

}  // namespace

TEST(SteadyFrame, AllocatesNothing) {
    const auto boat = make<Boat>();
    int updates = 0, ticks = 0;
    boat->addEventListener("enterFrame", bind(boat, &Boat::onFrame));
    const auto trip = Timeline::create({.onUpdate = unowned([&] { ++updates; })});
    trip->append(Tween::along(boat, 100, {{10, 0}, {20, 5}}));
    trip->append(Tween::to(boat, 100, {{"x", 0}}));
    const auto timer = make<Timer>(20);
    timer->ticked.add(unowned([&] { ++ticks; }));
    timer->start();

    // The first three frames may still allocate; only the ten after them are measured.
    for (int frame = 0; frame < 3; ++frame) Loop::step();
    const int before = allocations;
    for (int frame = 0; frame < 10; ++frame) Loop::step();
    EXPECT_EQ(allocations, before);
    EXPECT_EQ(boat->frames, 13);
    EXPECT_EQ(updates, 13);
    // More than 15 ticks in 13 frames: the timer ticked several times in some of them.
    EXPECT_GT(ticks, 15);
    // The tweens have not run out, and the update callback refers to a local variable.
    trip->kill();
}
