/*
 * Checks how EventTarget carries an event from the root down to the target and up again, what
 * happens when listeners are added, removed or throw during delivery, and how the frame event
 * reaches targets without being dispatched to them. Node supplies the chain of parents, and the
 * listeners append marks to a string, so the order of calls can be compared as text.
 */
#include "platform/stage/Event.h"

#include <gtest/gtest.h>
#include <string>

using namespace fern;
using namespace fern::platform;

namespace {

class Node : public EventTarget {
public:
    // The parent is a plain pointer and is not kept alive by the child, so the caller must hold it
    // for as long as events are sent.
    explicit Node(EventTarget* parent = nullptr) : parent_(parent) {}

protected:
    EventTarget* eventParent() const override { return parent_; }

private:
    EventTarget* parent_;
};

class Shout : public Event {
public:
    Shout() : Event("shout", true) {}
};

struct Listener : Object {
    explicit Listener(std::string& log, char mark) : log(log), mark(mark) {}
    void hear() { log += mark; }
    std::string& log;
    char mark;
};

// Keeps a reference to log and the bare text pointer, so both must outlive the listener.
auto write(std::string& log, const char* text) {
    return unowned([&log, text] { log += text; });
}

}  // namespace

TEST(Event, GoesDownToTheTargetAndUpAgain) {
    const auto root = make<Node>();
    const auto middle = make<Node>(root.get());
    const auto leaf = make<Node>(middle.get());
    std::string log;
    // The final true asks for the way down, so "1" comes first although root is the farthest from
    // the leaf. At the leaf the priorities 100, 0 and -1 give "0", "2", "3".
    root->addEventListener("shout", write(log, "1"), 0, true);
    leaf->addEventListener("shout", write(log, "2"));
    leaf->addEventListener("shout", write(log, "3"), -1);
    leaf->addEventListener("shout", write(log, "0"), 100);
    middle->addEventListener("shout", write(log, "4"));
    root->addEventListener("shout", write(log, "5"));

    Shout shout;
    EXPECT_TRUE(leaf->dispatchEvent(shout));
    EXPECT_EQ(log, "102345");
    EXPECT_EQ(shout.target, leaf.get());

    // Added after "4" with the same priority, so "4" is still written; stopping keeps the event
    // from root's "5". preventDefault() is what makes dispatchEvent() return false.
    middle->addEventListener("shout", unowned([](Shout& event) {
                                 event.preventDefault();
                                 event.stopPropagation();
                             }));
    log.clear();
    Shout stopped;
    EXPECT_FALSE(leaf->dispatchEvent(stopped));
    EXPECT_EQ(log, "10234");
}

TEST(Event, ListenersComeAndGoWhileItIsDelivered) {
    const auto node = make<Node>();
    std::string log;
    const auto late = make<Listener>(log, 'L');
    auto gone = make<Listener>(log, 'G');
    const EventListener goneListener = bind(gone, &Listener::hear);

    // During the first delivery the removed listener is skipped although its turn had not come,
    // the added one waits for the next event, and the error does not keep "z" from being called.
    node->addEventListener("ring", unowned([&] {
                               log += 'a';
                               node->removeEventListener("ring", goneListener);
                               node->addEventListener("ring", bind(late, &Listener::hear));
                               throw Error("one bad listener");
                           }));
    node->addEventListener("ring", goneListener);
    node->addEventListener("ring", write(log, "z"));
    testing::internal::CaptureStderr();
    node->dispatchEvent("ring");
    EXPECT_EQ(log, "az");
    node->dispatchEvent("ring");
    EXPECT_EQ(log, "azazL");
    testing::internal::GetCapturedStderr();
}

TEST(Event, TheFrameEventReachesEveryListenerOnce) {
    const auto first = make<Node>();
    auto second = make<Node>();
    std::string log;
    const auto listener = make<Listener>(log, 'f');
    first->addEventListener("enterFrame", bind(listener, &Listener::hear));
    // A fresh bind() of the same object and method must count as the same listener, or "f" would
    // be written twice.
    first->removeEventListener("enterFrame", bind(listener, &Listener::hear));
    first->addEventListener("enterFrame", bind(listener, &Listener::hear));
    second->addEventListener("enterFrame", write(log, "s"));
    EventTarget::sendFrameEvent();
    EXPECT_EQ(log, "fs");
    // Drops the last reference; a target that is gone must not be called by the next frame event.
    second = nullptr;
    EventTarget::sendFrameEvent();
    EXPECT_EQ(log, "fsf");
}
