/*
 * Checks whom a notifier calls, in what order and how often, above all when listeners change the
 * list while it is being called. Listeners append a mark to a shared log, so one string shows the
 * whole course of events. Permanent listeners are called first in the order of their adding, then
 * the single-time ones, which are dropped once a dispatch has gone through without an error.
 */
#include <gtest/gtest.h>

#include "lumencore/base/Notifier.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct Ear : Object {
    explicit Ear(std::string& log, char mark) : log(log), mark(mark) {}

    void hear() { log += mark; }
    // Takes the argument of the dispatch, while hear() can be bound to the same event without it.
    void hearText(std::string_view text) { log += std::string(text) + mark; }

    std::string& log;
    char mark;
};

}  // namespace

TEST(Notifier, CallsPermanentListenersThenSingleTimeOnes) {
    std::string log;
    const Ref<Notifier> notifier = make<Notifier>();
    const Ref<Ear> a = make<Ear>(log, 'a'), b = make<Ear>(log, 'b');
    notifier->addSingleTimeListener("label_reached", bind(b, &Ear::hearText));
    notifier->addListener("label_reached", bind(a, &Ear::hear));
    // Binding the same method of the same object gives an equal listener, so this second adding
    // has no effect.
    notifier->addListener("label_reached", bind(a, &Ear::hear));
    notifier->addSingleTimeListener("label_reached", bind(a, &Ear::hear));
    notifier->addListener("other", bind(b, &Ear::hear));
    EXPECT_TRUE(notifier->hasListener("label_reached", bind(a, &Ear::hear)));
    // Only permanent listeners are found; this one was added for a single time.
    EXPECT_FALSE(notifier->hasListener("label_reached", bind(b, &Ear::hearText)));

    notifier->dispatch("label_reached", std::string_view("jump-"));
    // The permanent a, then the single-time b with its text, then a once more as a single-time
    // listener.
    EXPECT_EQ("ajump-ba", log);
    notifier->dispatch("label_reached");
    EXPECT_EQ("ajump-baa", log);
}

TEST(Notifier, ChangesDuringADispatch) {
    std::string log;
    const Ref<Notifier> notifier = make<Notifier>();
    const Ref<Ear> first = make<Ear>(log, '1'), last = make<Ear>(log, '9'), late = make<Ear>(log, 'l');
    // The lambda refers to the variable it initialises. That works because it is not called before
    // the dispatch.
    Listener leaves = bind(first, [&] {
        first->hear();
        notifier->removeListener("tap", leaves);
        notifier->addListener("tap", bind(late, &Ear::hear));
    });
    notifier->addListener("tap", leaves);
    notifier->addListener("tap", bind(last, &Ear::hear));
    notifier->dispatch("tap");
    notifier->dispatch("tap");
    // Removing the first listener does not skip the next, and the one added meanwhile is heard in
    // the same dispatch: 1, 9, l, then 9, l.
    EXPECT_EQ("19l9l", log);

    // Who leaves and comes back has heard the event already, and then stands behind all others.
    for (const bool isAlone : {true, false}) {
        log.clear();
        notifier->cleanListeners();
        const Listener returns = bind(first, [&] {
            first->hear();
            notifier->removeListener("tap", returns);
            notifier->addListener("tap", returns);
        });
        notifier->addListener("tap", returns);
        if (!isAlone) notifier->addListener("tap", bind(last, &Ear::hear));
        notifier->dispatch("tap");
        notifier->dispatch("tap");
        // With a second listener the first dispatch gives 1, 9. The first one now stands last, so
        // the next gives 9, 1.
        EXPECT_EQ(isAlone ? "11" : "1991", log);
    }

    // A list that is dropped whole is heard to its end, but nothing after it.
    log.clear();
    notifier->cleanListeners();
    notifier->addListener("tap", bind(first, [&] { notifier->removeAllListeners(); }));
    notifier->addListener("tap", bind(last, &Ear::hear));
    notifier->addSingleTimeListener("tap", bind(late, &Ear::hear));
    notifier->dispatch("tap");
    notifier->dispatch("tap");
    EXPECT_EQ("9", log);
}

TEST(Notifier, AnErrorKeepsTheSingleTimeListeners) {
    std::string log;
    const Ref<Notifier> notifier = make<Notifier>();
    const Ref<Ear> ear = make<Ear>(log, 'x');
    bool fails = true;
    notifier->addSingleTimeListener("complete", bind(ear, &Ear::hear));
    notifier->addSingleTimeListener("complete", bind(ear, [&] {
                                        if (fails) throw Error("broken");
                                    }));
    EXPECT_THROW(notifier->dispatch("complete"), Error);
    fails = false;
    notifier->dispatch("complete");
    notifier->dispatch("complete");
    // The ear hears the failed dispatch and the repeated one. The third finds the list empty.
    EXPECT_EQ("xx", log);
}
