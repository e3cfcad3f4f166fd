/*
 * Measures two basics of the platform: dispatching a signal, as a multiple of a plain
 * `std::function` call, and a frame that moves many tweens, in milliseconds. Both work on small
 * objects defined here.
 */
#include <functional>

#include "platform/base/Signal.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/run/Tween.h"
#include "tests/bench/Bench.h"

using namespace fern;

namespace {

struct Counter : Object {
    void add(int amount) { sum += amount; }

    int sum = 0;
};

const Bench signals([] {
    constexpr int calls = 100'000;
    const auto counter = make<Counter>();
    Signal<int> signal;
    signal.add(bind(counter, &Counter::add));
    // This side pays for an indirect call too, so the ratio shows what `Signal` adds to one.
    const std::function<void(int)> direct = [counter = counter.get()](int amount) { counter->add(amount); };

    const auto dispatchAll = [&] {
        for (int i = 0; i < calls; ++i) signal.dispatch(i);
    };
    const auto callAll = [&] {
        for (int i = 0; i < calls; ++i) direct(i);
    };
    Bench::report("signal-ratio", Bench::ratioOf(dispatchAll, callAll, 20));
});

struct Leaf : Object {
    double x = 0, y = 0;

    // Lets a tween reach `x` and `y` by name; other names go to the base class.
    const Property* property(std::string_view name) const override {
        static constexpr Property table[] = {fern::property<&Leaf::x>("x"), fern::property<&Leaf::y>("y")};
        return findProperty(table, name, Object::property(name));
    }
};

// A frame in which 1,000 leaves fall sideways: 2,000 properties.
const Bench tweens([] {
    using namespace platform;
    Clock::drive();
    std::vector<Ref<Leaf>> leaves(1000);
    for (auto& leaf : leaves) {
        leaf = make<Leaf>();
        // Long enough to outlast the measurement: 200 frames of 33 come to 6600, far below 1e6.
        Tween::to(leaf, 1e6, {{"x", 100}, {"y", 200}});
    }
    // A first frame outside the timing, so that starting the tweens is not measured.
    Loop::runFrame();
    const double seconds = Bench::secondsOf([] {
        Clock::advance(33);
        Loop::runFrame();
    });
    // They are far from their end and would otherwise go on into later frames.
    for (const auto& leaf : leaves) Tween::killOf(leaf.get());
    Bench::report("tween-2000-frame", seconds * 1000, "ms");
});

}  // namespace
