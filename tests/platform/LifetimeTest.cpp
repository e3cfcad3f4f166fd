/*
 * Checks how references, callbacks, signals and properties behave when objects die at awkward
 * moments. Most tests let Listener objects write numbers into a local vector, whose content then
 * shows who was called, in which order and with what. Objects die when their last Ref is cleared
 * or leaves its scope, and the tests then look at what weak references, callbacks and signals
 * still do.
 */
#include <gtest/gtest.h>

#include "platform/base/Property.h"
#include "platform/base/Signal.h"

using namespace fern;

namespace {

// The mark is added to what is heard, so entries of several listeners can be told apart. The log
// is held by reference and must outlive the listener.
struct Listener : Object {
    explicit Listener(std::vector<int>& log, int mark = 0) : log(log), mark(mark) {}

    void hear(int value) { log.push_back(mark + value); }
    void hearNothing() { log.push_back(mark); }
    void hearWith(int value, const std::string& bound) { log.push_back(value + int(bound.size())); }
    double level() const { return mark; }
    void setLevel(int level) { mark = level; }

    std::vector<int>& log;
    int mark;
};

}  // namespace

TEST(Lifetime, AnInterfaceHoldsItsObject) {
    struct Named {
        virtual int number() const = 0;

    protected:
        // Nobody can delete through Named, as its destructor is protected and not virtual. A
        // Ref<Named> has to release the whole Thing by way of its Object part.
        ~Named() = default;
    };
    struct Thing : Object, Named {
        int number() const override { return 7; }
    };
    Ref<Named> held = make<Thing>();
    const WeakRef<Named> watched = held;
    EXPECT_EQ(7, watched.lock()->number());
    held = nullptr;
    EXPECT_FALSE(watched.alive());
}

TEST(Lifetime, ConstructorAndDestructorMayHandOutThis) {
    struct Careful : Object {
        explicit Careful(int& alive) : alive(alive) {
            // This Ref goes away before make has handed out its own. Its release must not destroy
            // the half-built object.
            Ref<Careful> self(this);
            toItself = bind(this, [] {});
            ++alive;
        }
        ~Careful() override {
            // Taking and dropping a Ref here must not start a second destruction, which would
            // bring the count from 1 to -1 instead of 0. A weak reference made now counts as dead
            // from the start.
            Ref<Careful> self(this);
            WeakRef<Careful> watcher(this);
            EXPECT_FALSE(watcher.alive());
            --alive;
        }
        int& alive;
        Callback<> toItself;  // goes with the object, after its watchers have been told
    };
    int alive = 0;
    Ref<Careful> object = make<Careful>(alive);
    const WeakRef<Careful> watcher = object;
    EXPECT_EQ(1, alive);
    EXPECT_TRUE(watcher.lock());
    object = nullptr;
    EXPECT_EQ(0, alive);
    EXPECT_FALSE(watcher.lock());
    EXPECT_THROW(object->alive, NullReference);
}

TEST(Callback, TakesWhatItNeedsAndOutlivesItsOwner) {
    std::vector<int> log;
    Ref<Listener> listener = make<Listener>(log, 100);
    // Four forms for one signature: a method that takes the argument, one that ignores it, one
    // with a further bound value, and a lambda without parameters. Called with 1 they log 100 + 1,
    // 100, 1 + 4 letters, and 7.
    const Callback<int> all[] = {bind(listener, &Listener::hear), bind(listener, &Listener::hearNothing),
                                 bind(listener, &Listener::hearWith, std::string("four")),
                                 bind(listener, [&log] { log.push_back(7); })};
    for (const auto& callback : all) callback(1);
    EXPECT_EQ((std::vector{101, 100, 5, 7}), log);

    // Two callbacks are equal when object and method agree; signals need this to find a listener
    // again.
    EXPECT_EQ(Callback<int>(bind(listener, &Listener::hear)), all[0]);
    EXPECT_FALSE(all[1] == all[0]);

    listener = nullptr;
    // With the owner gone the calls do nothing, even for the lambda, which does not use its owner
    // at all.
    for (const auto& callback : all) callback(1);
    EXPECT_EQ(4u, log.size());
    EXPECT_FALSE(all[0].alive());
}

// Each of the ten listeners dies at the end of the statement that adds it, so its memory is free
// for the next one. Only the listener that is kept may hear the 1.
TEST(Signal, TellsANewListenerFromADeadOne) {
    Signal<int> signal;
    std::vector<int> log;
    // The new listeners may stand where the old ones stood.
    for (int i = 0; i < 10; ++i) signal.add(bind(make<Listener>(log), &Listener::hear));
    const Ref<Listener> living = make<Listener>(log);
    signal.add(bind(living, &Listener::hear));
    signal.dispatch(1);
    EXPECT_EQ(std::vector{1}, log);
}

TEST(Signal, KeepsNothingOfDeadListeners) {
    Signal<> signal;  // never sent
    std::vector<int> log;
    WeakRef<Listener> captured;
    {
        const Ref<Listener> owner = make<Listener>(log), other = make<Listener>(log);
        captured = other;
        // The callback's capture keeps `other` alive, even after both local references are gone.
        signal.add(bind(owner, [other] { other->hearNothing(); }));
    }
    // With no dispatch, this is the last occasion to let go of the dead owner's callback and with
    // it of `other`.
    signal.add(unowned([] {}));
    EXPECT_FALSE(captured.alive());
}

TEST(Signal, ChangesDuringADispatch) {
    std::vector<int> log;
    Signal<int> signal;
    const Ref<Listener> late = make<Listener>(log, 30), removed = make<Listener>(log, 20), owner = make<Listener>(log);
    // Runs first, at priority 1. What it adds is not told in the same dispatch, and what it
    // removes is no longer told, though its turn had not come. The error goes to the handler and
    // the dispatch continues.
    const Callback<int> once = bind(owner, [&](int value) {
        log.push_back(value);
        signal.add(bind(late, &Listener::hear), 5);
        signal.add(bind(late, &Listener::hear));  // stands there already
        signal.remove(bind(removed, &Listener::hear));
        throw Error("A listener fails.");
    });
    setUncaughtErrorHandler([&](const UncaughtError& error) { log.push_back(int(error.text.size())); });
    signal.add(bind(removed, &Listener::hear));
    signal.addOnce(once, 1);
    signal.add(bind(owner, &Listener::hearNothing), -1);
    signal.dispatch(1);
    // The handler refers to the local log and must not stay behind.
    setUncaughtErrorHandler({});
    // 1 is the value, 17 the length of the error text, and 0 the mark of the listener at priority
    // -1.
    EXPECT_EQ((std::vector{1, 17, 0}), log);

    log.clear();
    signal.dispatch(2);
    // The late listener stands at 5 and comes first with 30 + 2. It was added twice but is told
    // once, and the listener added for one time is gone in spite of its error.
    EXPECT_EQ((std::vector{32, 0}), log);
    EXPECT_EQ(2, signal.count());
}

TEST(Signal, MayDieUnderItsDispatch) {
    struct Owner : Object {
        Signal<> signal;
    };
    std::vector<int> log;
    Ref<Owner> owner = make<Owner>();
    const Ref<Listener> listener = make<Listener>(log, 3);
    // This clears the only reference to the object that holds the signal, in the middle of its
    // dispatch. The second listener must not be told afterwards.
    owner->signal.add(unowned([&] { owner = nullptr; }));
    owner->signal.add(bind(listener, &Listener::hearNothing));
    owner->signal.dispatch();
    EXPECT_TRUE(log.empty());
}

TEST(Property, ReachesNumbersByName) {
    static constexpr Property table[] = {fern::property<&Listener::level, &Listener::setLevel>("level"),
                                         fern::property<&Listener::mark>("mark")};
    std::vector<int> log;
    const Ref<Listener> listener = make<Listener>(log, 3);
    // The setter takes an int, so 4.7 arrives as 4. The last argument of findProperty is what
    // comes back for an unknown name.
    findProperty(table, "level", nullptr)->set(*listener, 4.7);
    EXPECT_EQ(4, findProperty(table, "mark", nullptr)->get(*listener));
    EXPECT_EQ(nullptr, findProperty(table, "other", nullptr));
}
