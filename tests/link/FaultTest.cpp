/*
 * Plays whole games against a server inside the test, disturbs requests, answers or sessions at
 * chosen points, and checks that the game and the server agree again afterwards. A fault is set up
 * on the server before the request that is to meet it; then the game is stepped until a condition
 * holds. The number of questions put to the player tells whether the game recovered silently, and
 * the hook before an answer is used to bring the server back or to look at the state at that
 * moment.
 */
#include <gtest/gtest.h>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/G.h"
#include "gui/Options.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "startup/Main.h"
#include "tests/support/LinkedGame.h"

using namespace fern;
using sandbox::Fault;

namespace {

// One row of the table: cause runs in a started game just before the first sale, and the two
// numbers are what has to come out of it once the game has recovered.
struct Trouble {
    const char* name;
    std::function<void(LinkedGame&)> cause;
    int questions;
    int sold;  // pieces of wood that the server knows to be sold
};

void logInElsewhere(LinkedGame& game) {
    // Sent past the game's own link but with its player id, so the server sees a second device.
    // The game is stepped until the request has ended, so that the other session exists before the
    // sale.
    const auto other = make<platform::HttpRequest>();
    other->send({.url = game.server.address(),
                 .method = "POST",
                 .body = writeJson({{"id", G::cfg->getPlayerId()}, {"type", ""}, {"action", "session_init"}})});
    while (other->isOpen()) game.application->step();
}

// sold follows what the server carried out, not what the game was told. A lost request gives 0,
// but a lost or cut answer gives 1: the piece is gone although the game could not know, and must
// not be sold again.
const Trouble troubles[] = {
    {"the server goes away, and comes back when the player is asked",
     [](LinkedGame& game) {
         game.server.stop();
         // The server comes back when the question is already on screen, so one answer is enough
         // and a second question would be a failure.
         game.beforeAnswer = [&game] { game.server.start(); };
     },
     1, 0},
    {"the connection ends before the request is carried out",
     [](LinkedGame& game) { game.server.failNext(Fault::requestLost, "sell_characteristic"); }, 1, 0},
    {"it ends without an answer",
     [](LinkedGame& game) { game.server.failNext(Fault::answerLost, "sell_characteristic"); }, 1, 1},
    {"it ends in the middle of the answer",
     [](LinkedGame& game) { game.server.failNext(Fault::answerCut, "sell_characteristic"); }, 1, 1},
    {"the answer takes its time",
     [](LinkedGame& game) { game.server.failNext(Fault::answerLate, "sell_characteristic"); }, 0, 1},
    {"the server fails", [](LinkedGame& game) { game.server.failNext(Fault::errorStatus, "sell_characteristic"); }, 1,
     0},
    {"the network answers in the server's place",
     [](LinkedGame& game) { game.server.failNext(Fault::webPage, "sell_characteristic"); }, 1, 0},
    {"a message of the answer is damaged",
     [](LinkedGame& game) { game.server.failNext(Fault::brokenMessage, "get_friends_list"); }, 0, 1},
    {"the game fails over a message",
     [](LinkedGame& game) {
         G::dispatcher->dispatchMgr->registerOnce("test", "fraud",
                                                  unowned([](const Value&) { throw Error("expected by the test"); }));
         game.hear({{"action", "fraud"}, {"data", Value::object()}});
     },
     0, 1},
    {"the server names what nobody knows, and then not even the session",
     [](LinkedGame& game) {
         game.hear({{"action", "sprite_info"}, {"data", {{"uid", 1}, {"id", "nobody"}}}});
         game.hear({{"action", "no_session"}, {"data", Value::object()}});
         // The sale must not go out in the session that has just ended, so this waits until the
         // player was asked and the game is connected and built again.
         game.playUntil([&] { return game.questions > 0 && !G::c2s->isReconnecting() && G::isGameInitialized(); });
     },
     1, 1},
    {"the player logs in on another device, and then here again", logInElsewhere, 1, 0},
    {"a session is opened that nobody asked for",
     [](LinkedGame&) {
         G::dispatcher->dispatchEvent("session_inited", {{"session_id", "another"}});
     },
     1, 0},
    {"the state comes again, from before the sale, and again",
     [](LinkedGame&) {
         // Both requests go out before the sale, so their answers still hold the wood that is
         // about to be sold. They must not bring it back on screen.
         G::c2s->getState();
         G::c2s->getState();
     },
     0, 1},
    {"it comes again, and its content does not",
     [](LinkedGame& game) {
         game.server.failNext(Fault::answerLost, "test.amf.md5");
         G::c2s->getState();
     },
     1, 1},
    {"connections die while the application is in the background",
     [](LinkedGame& game) {
         game.application->sendToBackground();
         game.server.stop();
         game.play(10);
         game.server.start();
         game.application->returnToForeground();
     },
     0, 1},
    {"the connection ends while a sound village waits for its answers, to be rebuilt",
     [](LinkedGame& game) {
         // Meets the friends request that the test sends next, so the waiting rebuild loses the
         // very answer it waits for.
         game.server.failNext(Fault::answerLost, "get_friends_list");
         G::main->reloadWhenAnswered();
     },
     1, 0},
};

}  // namespace

// After any trouble the village on screen is the one that the server holds, nothing is booked twice, and the line works
// again, in both directions.
TEST(Link, RecoversFromEveryTrouble) {
    for (const Trouble& trouble : troubles) {
        SCOPED_TRACE(trouble.name);
        LinkedGame game;
        game.start();
        ASSERT_TRUE(G::isGameInitialized());
        const int before = game.keptWood();

        trouble.cause(game);
        G::c2s->getFriendsList();  // so that the sale follows on an open connection
        game.sellWood();
        game.play(20);
        // With 10 pieces before and sold = 1, both counts must come to 9; a sale booked twice
        // would leave 8 on the server.
        const int kept = before - trouble.sold;
        EXPECT_TRUE(game.playUntil([&] { return game.keptWood() == kept && game.shownWood() == kept; }));
        EXPECT_EQ(trouble.questions, game.questions);

        game.sellWood();
        EXPECT_TRUE(game.playUntil([&] { return game.keptWood() == kept - 1; }));
        // The second sale has proved the way to the server; this proves the way back.
        int pushes = 0;
        G::dispatcher->dispatchMgr->registerCallback("test", "greeting", unowned([&](const Value&) { ++pushes; }));
        game.hear({{"action", "greeting"}, {"data", Value::object()}});
        EXPECT_TRUE(game.playUntil([&] { return pushes == 1; }));
        EXPECT_FALSE(G::c2s->isReconnecting());
    }
}

// Most answers to the long-poll come while the game is about to abandon it for a request.
TEST(Link, HearsEveryPushOnce) {
    LinkedGame game([](LinkedGame& prepared) { BuildConfig::analyticsHost = prepared.server.address() + "stats"; });
    game.start();
    constexpr int pushes = 200;
    int heard = 0;
    G::dispatcher->dispatchMgr->registerCallback("test", "greeting", unowned([&](const Value&) { ++heard; }));
    for (int i = 0; i < pushes; ++i) {
        game.server.send({{"action", "greeting"}, {"data", Value::object()}});
        // Waits 0 to 6 frames, and every third round adds a request. As 3 and 7 share no factor,
        // all 21 combinations occur within 21 rounds, and 200 rounds run through them nine times.
        for (int frame = 0; frame < i % 7; ++frame) game.application->step();
        if (i % 3 == 0) G::c2s->removeNeighbour("nobody");
    }
    // Stands behind the 200 others, so the count can be taken once it has been heard: fewer than
    // 201 means a lost push, more a repeated one.
    game.hear({{"action", "greeting"}, {"data", Value::object()}});
    EXPECT_EQ(pushes + 1, heard);
}

TEST(Link, SendsWhatWaitsBeforeItRebuildsASoundVillage) {
    const std::function<void()> causes[] = {
        [] { platform::Clock::advance(70'000); },  // the device sleeps, which no connection notices
        [] { G::main->reloadWhenAnswered(); },
    };
    for (const auto& cause : causes) {
        LinkedGame game;
        game.start();
        const int before = game.keptWood();
        // Keeps the friends request open, so that the sale is still waiting when the cause
        // strikes.
        game.server.failNext(Fault::answerLate, "get_friends_list");
        G::c2s->getFriendsList();
        game.sellWood();
        cause();
        // The village has to fall before it can be seen to stand again; without this step the next
        // condition would be true at once.
        EXPECT_TRUE(game.playUntil([] { return !G::main->standsVillage(); }, 2));
        EXPECT_TRUE(game.playUntil([] { return G::main->standsVillage(); }));
        EXPECT_EQ(before - 1, game.keptWood());
        EXPECT_EQ(before - 1, game.shownWood());
        EXPECT_EQ(0, game.questions);
    }
}

// Each village asks once more, until the answer has come; but a server that never takes it does not end every village.
TEST(Link, AsksAgainForWhatThePlayerGetsOnlyOnce) {
    const struct {
        // Up to three failures cost one question each and the request is still granted. With nine,
        // the fourth question is the last: the request is given up and the effect stays off.
        int failures, questions;
        bool isGiven;
    } cases[] = {{0, 0, true}, {1, 1, true}, {3, 3, true}, {9, 4, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.failures);
        LinkedGame game;
        game.start();
        const Value other{{"player", "somebody else"}, {"action", "enable_notifications"}};
        G::options->setDueRequests(Value::list({other}));
        for (int i = 0; i < c.failures; ++i) game.server.failNext(Fault::errorStatus, "enable_notifications");
        G::c2s->enableNotifications();
        // The request is stored as soon as it is made, so that it outlives a rebuild. The one of
        // the other player stays throughout, hence 2 now and 1 when this player's is done or given
        // up.
        EXPECT_EQ(2, G::options->dueRequests().size());
        EXPECT_TRUE(game.playUntil([] { return G::options->dueRequests().size() == 1; }));
        game.play(5);
        EXPECT_EQ(c.questions, game.questions);
        EXPECT_EQ(c.isGiven, G::isEffectActive("allow_notifications"));
    }
}

TEST(Link, StartsInSpiteOfLostAnswers) {
    const std::pair<Fault, const char*> losses[] = {
        {Fault::answerLost, "session_init"}, {Fault::webPage, "session_init"},    {Fault::answerLost, "login"},
        {Fault::answerLost, "get_state"},    {Fault::brokenMessage, "get_state"}, {Fault::answerLost, "test.amf.md5"}};
    for (const auto& [fault, action] : losses) {
        SCOPED_TRACE(action);
        LinkedGame game;
        // Set before start(), since these requests belong to the start itself.
        game.server.failNext(fault, action);
        game.start();
        EXPECT_TRUE(G::isGameInitialized());
        EXPECT_EQ(1, game.questions);
    }
}

TEST(Link, ForgetsWhatAnEarlierSessionGave) {
    LinkedGame game;
    game.server.failNext(Fault::answerLost, "get_state");
    // Stops between two steps: the session is open, but the lost answer has left the game without
    // a player state. A gift that arrives now has to wait, and must vanish when the question leads
    // to a new session.
    game.playUntil([] { return !G::c2s->sessionId().empty(); });
    ASSERT_FALSE(G::playerStateInit);
    std::string gifts;
    G::dispatcher->dispatchMgr->registerCallback("test", "ship",
                                                 unowned([&](const Value& item) { gifts += item.toText(); }));
    const Value gift{{"type", "ship"}, {"item_index", 1}};
    G::dispatcher->dispatchEvent("update_transactions", {{"transactions", Value::list({gift})}});
    game.start();
    EXPECT_EQ(1, game.questions);
    EXPECT_EQ("", gifts);
}

TEST(Link, RebuildsTheVillageByItselfOnlyOnce) {
    LinkedGame game;
    game.start();
    int reloads = 0;
    G::c2s->gameWillReload.add(unowned([&] { ++reloads; }));
    game.application->sendToBackground();
    game.server.stop();
    // The server is still down, so the rebuild that the return sets off cannot succeed. A second
    // one must not follow by itself; the player is asked, and the server starts before the answer.
    game.application->returnToForeground();
    game.beforeAnswer = [&] { game.server.start(); };
    game.play(5);
    EXPECT_EQ(1, game.questions);
    EXPECT_EQ(1, reloads);
    EXPECT_TRUE(G::isGameInitialized());
}

// Gifts come before there is a village, and a state whose map nobody can build.
TEST(Link, TakesNothingThatItCannotUseYet) {
    LinkedGame game;
    game.server.change("AP-GP-tester", {{"map_size", Value::list({36, -1})}});
    game.beforeAnswer = [&] { game.server.change("AP-GP-tester", {{"map_size", Value::list({36, 40})}}); };
    game.open();
    EXPECT_EQ(1, game.questions);
    // The answer brought a usable map of 40 rows, whose last index is 39.
    EXPECT_EQ(39, G::cfg->MAX_ROW);

    std::string gifts;
    G::dispatcher->dispatchMgr->registerCallback("test", "ship",
                                                 unowned([&](const Value& item) { gifts += item.toText(); }));
    // The state is there but build() has not run, so both gifts are held back and then handed out
    // in the order in which they came.
    for (int item : {1, 2}) {
        const Value gift{{"type", "ship"}, {"item_index", item}};
        G::dispatcher->dispatchEvent("update_transactions", {{"transactions", Value::list({gift})}});
    }
    EXPECT_EQ("", gifts);
    game.build();
    EXPECT_EQ("12", gifts);
}

// What comes in the same reply is about a village that nobody would save any more.
TEST(Link, HearsNothingBehindTheEndOfItsSession) {
    for (const char* end : {"no_session", "multiple_logins"}) {
        SCOPED_TRACE(end);
        LinkedGame game;
        game.start();
        int endings = 0, villages = 0;
        G::c2s->gameWillReload.add(unowned([&] { ++endings; }));
        G::main->gameInitialized.add(unowned([&] { ++villages; }));
        game.beforeAnswer = [&] { EXPECT_EQ(0, villages); };

        game.server.failNext(Fault::answerLate, "get_friends_list");  // so that all wait for the next long-poll
        G::c2s->getFriendsList();
        game.play(1);
        const Value state{{"player_state", G::playerState}, {"content_url", game.server.address() + "content/"}};
        // The three messages wait for one reply. The state in the middle must not build a village,
        // and the second ending must not count again: one ending, one question, and one village
        // after the answer.
        game.server.send({{"action", end}, {"data", Value::object()}});
        game.server.send({{"action", "set_state"}, {"data", state}});
        game.server.send({{"action", end}, {"data", Value::object()}});
        EXPECT_TRUE(game.playUntil([&] { return villages == 1; }));
        game.play(5);
        EXPECT_EQ(1, game.questions);
        EXPECT_EQ(1, endings);
    }
}

TEST(Link, AsksForNoNewSessionOnceAnUpdateIsRequired) {
    for (const char* end : {"no_session", "multiple_logins"}) {
        SCOPED_TRACE(end);
        LinkedGame game;
        game.start();
        game.beforeAnswer = [] { EXPECT_TRUE(G::popwMgr->isEmpty()); };
        // The ending would lead to a new session by itself. Coming after the required update it
        // must not, so the question keeps returning and no village stands.
        for (const char* message : {"update_required", end})
            G::dispatcher->dispatchEvent(message, {{"download_url", "https://example.com"}});
        game.play(2);
        EXPECT_LT(1, game.questions) << "the same one returns after every answer";
        EXPECT_FALSE(G::main->standsVillage());
    }
}

TEST(Link, ReloadsWhileARequestIsUnderWay) {
    LinkedGame game;
    game.start();
    game.server.failNext(Fault::answerLate, "get_friends_list");
    G::c2s->getFriendsList();
    for (int times = 0; times < 2; ++times) {
        // The second call meets a reload that has just begun, with the late answer still
        // outstanding.
        G::main->reload();
    }
    EXPECT_TRUE(game.playUntil([] { return G::isGameInitialized() && G::main->isLoadingBarCompleted; }));
}

TEST(Link, HandsOnAllOfAReplyThatClosesTheLine) {
    LinkedGame game;
    game.start();
    int heard = 0;
    G::dispatcher->dispatchMgr->registerCallback("test", "greeting", unowned([&](const Value&) {
                                                     // The first greeting closes the line while the
                                                     // second is still in the same reply. If the handing
                                                     // on stopped with it, the count would stay at 1.
                                                     ++heard;
                                                     G::c2s->disableSending();
                                                 }));
    game.server.failNext(Fault::answerLate, "get_friends_list");  // so that both wait for the next long-poll
    G::c2s->getFriendsList();
    game.play(1);
    for (int times = 0; times < 2; ++times) game.server.send({{"action", "greeting"}, {"data", Value::object()}});
    EXPECT_TRUE(game.playUntil([&] { return heard == 2; }));
}
