#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/base/Property.h"
#include "platform/run/Ease.h"

// Movement over time. Everything here advances once a frame, by the clock, and calls back on a later frame only.
//
//     Tween::to(node, 0.3, {{"alpha", 0}, {"y", -72, Tween::relative}}, {.onComplete = bind(this, &Drop::landed)});
//
// Running animations are kept alive by the facility; keep a `Ref` only to control one.
namespace fern::platform {

// What every animation can do. Times are in seconds.
class Animation : public Object {
public:
    struct Options {
        EaseFunction ease = Ease::quadOut;
        double delay = 0;
        int repeats = 0;  // further runs after the first; -1 for ever
        bool paused = false;
        Callback<> onStart = {};
        Callback<> onUpdate = {};  // on every frame, after the values were written
        Callback<> onComplete = {};
    };

    void play();
    void pause();
    void resume() { play(); }
    void restart();  // from the start, the delay included
    void reverse();  // from where it stands, back to its start
    void kill();     // ends where it is, without completing
    bool isRunning() const;
    double progress() const;  // elapsed share, 0 to 1, before easing
    double duration() const;  // without the delay
    void setOnComplete(Callback<> callback) { options_.onComplete = std::move(callback); }

protected:
    explicit Animation(Options options) : options_(std::move(options)) {}

    Options options_;

private:
    friend class AnimationQueue;
    friend class Timeline;
};

// A change of numeric properties of one object. It starts from the values that stand when it starts, replaces a running
// tween of the same property, and leaves other properties alone. It computes from its own start values, so a property
// that cuts fractions still arrives.
class Tween : public Animation {
public:
    enum Mode { absolute, relative };
    struct Target {
        std::string_view name;
        double value;
        Mode mode = absolute;
    };
    using Targets = std::vector<Target>;
    struct Point {
        double x;
        double y;
    };

    static Ref<Tween> to(const Ref<Object>& object, double seconds, const Targets& targets, Options options = {});
    // Jumps to the given values at once and returns to the present ones.
    static Ref<Tween> from(const Ref<Object>& object, double seconds, const Targets& targets, Options options = {});
    // Moves `x` and `y` through the points at constant speed. Relative points count from where the move begins.
    static Ref<Tween> along(const Ref<Object>& object, double seconds, std::vector<Point> points, Options options = {},
                            Mode mode = absolute);
    // Changes nothing itself: callbacks over a time.
    static Ref<Tween> empty(double seconds, Options options = {});

    // Calls once after a time. Dies with the animations of `object` when one is named.
    static Ref<Tween> delayedCall(double seconds, Callback<> callback, const Ref<Object>& object = nullptr);

    // Ends every animation of the object where it stands, sequences that consist of its tweens included. Nothing
    // completes.
    static void killOf(const Object* object);
    static bool isRunningOn(const Object* object);
};

// Animations at times of their own.
class Timeline : public Animation {
public:
    static Ref<Timeline> create(Options options = {});

    void append(const Ref<Animation>& animation, double gap = 0);  // a negative gap overlaps, not before 0
    void insert(const Ref<Animation>& animation, double at);
    void appendCall(Callback<> callback);
};

// One call when all of these have ended; on the next frame when there are none.
void whenAllEnd(const std::vector<Ref<Animation>>& animations, Callback<> callback);

}  // namespace fern::platform
