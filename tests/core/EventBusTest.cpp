/*
 * Checks which game events reach the server. Dispatched events wait in a queue; filters sent by
 * the server decide which of them the next flush puts into a request, and the others stay for
 * later filters. The tests read that request's event names in order. The last test checks the
 * description of a touched object.
 */
#include <gtest/gtest.h>

#include "buildings/plants/FruitTree.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

Value filters(std::vector<Value> list) { return Value::list(std::move(list)); }

// The names of what the next request would report.
std::string reported() {
    // The handle is const, but the object behind it is shared, so the flush can add its events to
    // it.
    const Value meta = Value::object();
    G::eventBus->flushBackendQueue(meta);
    std::string names;
    for (const Value& event : meta["events"].items()) names += event["data"]["name"].toText() + " ";
    return names;
}

}  // namespace

TEST(EventBus, ReportsWhatTheServerWants) {
    TestVillage village;
    const auto close = [](const char* name, Value data = {}) {
        G::eventBus->dispatchEvent(make<PopupClosedEvent>(name, data));
    };
    G::eventBus->filterUpdate(0, filters({}));
    close("ShopPopup");
    EXPECT_EQ("", reported());  // it stays until somebody asks

    // A filter's data must match the event's, and null stands for whatever value the key has.
    const Value denied{{"type", "POPUP_CLOSED_EVENT"}, {"data", {{"requestedMore", false}}}};
    const Value any{{"type", "POPUP_CLOSED_EVENT"}, {"data", {{"amount", nullptr}}}};
    G::eventBus->filterUpdate(0, filters({denied, denied, any}));
    close("OutOfResource", {{"requestedMore", true}});
    close("OutOfResource", {{"requestedMore", false}});
    close("Gift", {{"amount", 3}});
    G::eventBus->dispatchEvent(make<PopupOpenedEvent>("Gift", Value{{"amount", 3}}));
    // The event with requestedMore true matches nothing and stays. The repeated filter does not
    // report twice, and the opened Gift is of another type.
    EXPECT_EQ("OutOfResource Gift ", reported());

    const auto wanting = [](Value amount) {
        return Value{{"type", "POPUP_CLOSED_EVENT"}, {"data", {{"amount", std::move(amount)}}}};
    };
    // The later filter replaces the earlier one with the same type and key. What remains wants an
    // amount of 0, so 3 is not reported.
    G::eventBus->filterUpdate(0, filters({wanting(nullptr), wanting(0)}));  // both have one key
    close("Gift", {{"amount", 3}});
    EXPECT_EQ("", reported());

    G::eventBus->filterUpdate(0, filters({{{"type", nullptr}}}));
    // A null type takes everything that was held back, in the order of dispatch.
    EXPECT_EQ("ShopPopup OutOfResource Gift Gift ", reported());
    EXPECT_EQ("", reported());
}

TEST(EventBus, WishesOutliveAReloadAndOldEventsAreDropped) {
    TestVillage village;
    G::eventBus->filterUpdate(0, filters({{{"type", "POPUP_OPENED_EVENT"}}}));
    // The new bus is given no filters, yet must still know the wish sent to the old one.
    G::eventBus = make<EventBus>();
    int heard = 0;
    G::eventBus->addEventListener("POPUP_OPENED_EVENT", unowned([&] { ++heard; }));

    const auto old = make<PopupOpenedEvent>("Old");
    G::eventBus->dispatchEvent(old);
    village.pass(5);
    G::eventBus->dispatchEvent(make<PopupOpenedEvent>("New"));
    // Drops what is older than the given time. The null leaves the wishes as they are, or "New"
    // would not be reported.
    G::eventBus->filterUpdate(old->getTimestamp() + 1, nullptr);
    EXPECT_EQ("New ", reported());
    EXPECT_EQ(2, heard);
}

TEST(InteractableActionEvent, TellsWhatWasTouched) {
    TestVillage village(
        {.content = {{"c_fruit_tree", Value::list({{{"id", "apple_tree"}, {"symbol_id", "apple_tree"}}})}}});
    const Ref<WorldObject> tree = FruitTree::createFromSaved(4, 7, {{"id", "apple_tree"}});
    const Value data = make<InteractableActionEvent>(*tree, "harvest_tree")->getServerFormat()["data"];
    EXPECT_EQ("apple_tree", data["id"].text());
    // The uid holds the place given to createFromSaved(), so its second part is 7.
    EXPECT_EQ(7, data["uid"][1].toInt());
    EXPECT_EQ("fruit_tree", data["interactableType"].text());
    EXPECT_EQ("harvest_tree", data["action"].text());
}
