/*
 * Lets a script act on the social network and ask how things stand with it. "social" looks its
 * second word up in a table of orders, "web" taps a button by its label, and "become" changes the
 * device. The states only read, and they answer false while the manager they ask does not exist
 * yet, so a script may wait on them from the very start of the game.
 */
#include "core/G.h"
#include "platform/stage/Stage.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"
#include "sandbox/outside/social/GrapevineApp.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"

namespace fern::sandbox {

namespace {

void tapWebButton(Playground& playground, Line& line) {
    const std::string label = line.takeRest("a label");
    // Looked up afresh on each call rather than remembered, because the button may still move. The
    // tap uses the place that is found after the short pause, not the one that ended the waiting.
    const auto button = [&] { return placeOnDisplayList(playground.stage(), label); };
    if (!playground.playUntil([&] { return button().has_value(); }, patience))
        throw Error("No web page has a button \"" + label + "\".");
    playground.play(0.1);
    playground.tap(button().value());
}

// The first two steer the network; the others do what a button of some window does.
const Words::Action orders[] = {
    {"native",
     [](Playground& playground, Line&) { FacebookUtils::install(make<GrapevineApp>(playground.outside().grapevine)); }},
    {"fail",
     [](Playground& playground, Line& line) { playground.outside().grapevine->failNext(line.takeWord("what fails")); }},
    {"login", [](Playground&, Line&) { G::facebook->attempLogin(); }},
    {"logout", [](Playground&, Line&) { G::facebook->logout(); }},
    {"post", [](Playground&, Line& line) { G::facebook->feed("quest_finish", {line.takeRest("a quest's title")}); }},
};

void social(Playground& playground, Line& line) {
    const std::string word = line.takeWord("an order");
    // The order's own words are still in the line, so the action that is found reads on from
    // there.
    for (const Words::Action& order : orders)
        if (order.name == word) return order.run(playground, line);
    throw Error("There is no line \"social " + word + "\".");
}

}  // namespace

// While there is no G::facebook, both "logged-in" and "logged-out" are false, so one is not simply
// the opposite of the other.
extern const Words socialWords = {
    .lines =
        {
            {"social", social},
            {"web", tapWebButton},
            {"become", [](Playground& playground, Line& line) { playground.changeDevice(line.takeWord("a name")); }},
        },
    .states =
        {
            {"logged-in", [](Playground&, std::string_view) { return G::facebook && G::facebook->isLoggedIn(); }},
            {"logged-out", [](Playground&, std::string_view) { return G::facebook && !G::facebook->isLoggedIn(); }},
            {"inbox",
             [](Playground&, std::string_view count) {
                 // The number is compared as text, so "3" matches three entries and "03" does not.
                 // Before the data has come, even "inbox 0" is false.
                 return G::facebook && G::facebook->hasGameCenterData() &&
                        std::to_string(G::facebook->getGameCenterDataLength()) == count;
             }},
            {"neighbour",
             [](Playground&, std::string_view id) {
                 return G::partnerMgr && G::partnerMgr->friends->getNeighbourById(id);
             }},
            {"posts",
             [](Playground& playground, std::string_view count) {
                 return std::to_string(playground.outside().grapevine->postCount()) == count;
             }},
        },
};

}  // namespace fern::sandbox
