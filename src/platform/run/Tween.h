#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/base/Property.h"
#include "platform/run/Ease.h"
#include "platform/stage/Geometry.h"

// Movement over time. Everything here advances once a frame, by the clock, and calls back on a later frame only.
//
//     Tween::to(node, 0.3, {{"alpha", 0}, {"y", -72, Tween::relative}}, {.onComplete = bind(this, &Drop::landed)});
//
// Running animations are kept alive by the facility; keep a `Ref` only to control one.
namespace fern::platform {

class Timeline;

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

    void play();  // onwards from where it stands
    void pause();
    void resume() { play(); }
    void restart();  // from the start, the delay included
    void reverse();  // from where it stands, back to its start
    void rewind();   // back to its start at once, and waits there
    void kill();     // ends where it is, without completing
    bool isRunning() const;
    double progress() const;              // elapsed share, 0 to 1, before easing
    virtual double duration() const = 0;  // of one run, without the delay

    static void advanceAll();  // the loop calls it once a frame
    static void forgetAll();   // nothing is called back any more

protected:
    explicit Animation(Options options) : options_(std::move(options)) {}
    void created() override;

    virtual void begin() {}                 // the delay is over
    virtual void show(double seconds) = 0;  // brings everything to this time of a run
    virtual void showStart() = 0;           // undoes what was shown so far
    virtual void enlist(bool listed) = 0;   // among the animations of its object
    virtual bool movesSomething() const = 0;
    bool hasEnded() const { return hasEnded_; }

    Options options_;

private:
    friend class Timeline;
    friend class Tween;

    double totalDuration() const;  // delay and repeats included
    void advance(double now);
    void moveTo(double time);
    bool call(const Callback<>& callback);  // false when the callback steered this animation elsewhere
    void run(int direction);
    void returnToStart();

    double time_ = 0;  // since the start, delay included
    double clock_ = 0;
    int direction_ = 1;
    int runs_ = 0;
    int steered_ = 0;         // counts commands, so that a running step notices them
    std::int64_t frame_ = 0;  // it was started in; nothing is called back before the next
    bool isActive_ = false;
    bool isQueued_ = false;
    bool hasBegun_ = false;
    bool hasEnded_ = false;
    Timeline* parent_ = nullptr;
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
    static bool isRunningOn(const Object* object);  // delayed ones count once they move something

    double duration() const override { return seconds_; }

private:
    struct Change {
        const Property* property;
        Mode mode;
        double value;  // as it was asked for
        double start = 0;
        double end = 0;
        bool taken = false;  // by a newer tween
    };
    class Path;

    template<class T, class... A>
    friend auto fern::make(A&&...);
    Tween(Ref<Object> object, double seconds, Options options);
    ~Tween() override;

    void begin() override;
    void show(double seconds) override;
    void showStart() override;
    void enlist(bool listed) override;
    bool movesSomething() const override { return object_ && !hasEnded(); }
    static std::vector<Change> find(const Object& object, const Targets& targets);
    void readStartValues();
    void takeOverProperties();
    void giveUp(const Property* property);

    Ref<Object> object_;
    double seconds_;
    std::vector<Change> changes_;
    std::unique_ptr<Path> path_;
    bool knowsStart_ = false;
    bool isListed_ = false;
};

// Animations at times of their own.
class Timeline : public Animation {
public:
    static Ref<Timeline> create(Options options = {});

    void append(const Ref<Animation>& animation, double gap = 0);  // a negative gap overlaps, not before 0
    void insert(const Ref<Animation>& animation, double at);

    double duration() const override { return end_; }

private:
    friend class Animation;
    struct Child {
        Ref<Animation> animation;
        double at;
    };

    template<class T, class... A>
    friend auto fern::make(A&&...);
    explicit Timeline(Options options) : Animation(std::move(options)) {}
    ~Timeline() override;

    void show(double seconds) override;
    void showStart() override;
    void enlist(bool listed) override;
    bool movesSomething() const override;
    void endIfNothingMoves();

    std::vector<Child> children_;  // by time
    double end_ = 0;
    double shown_ = 0;
};

}  // namespace fern::platform
