/*
 * Tests the talk between game and server at several stages: requests as they arrive at an HTTP
 * stub, the dispatcher that passes messages to registered callbacks, the forms that sift a
 * message's data, and the handlers that act on it. The tests of requests share a fixture that
 * opens a session at once, so the first post is its session_init. The others need no stub: they
 * call a form or dispatch an event directly. What a test leaves in globals can reach the next one,
 * so error handlers are put back at the end.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/log/ErrbitUtil.h"
#include "link/AppActivationMonitor.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "link/MessageForms.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "publisher/store/OrboInAppPurchase.h"
#include "tests/support/HttpStub.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// What reaches the server, in the order in which it was sent.
class ProtocolTest : public testing::Test {
protected:
    ProtocolTest() {
        // The session id contains quotation marks, so it can only come back unharmed in later
        // requests if it is unescaped on reading and escaped again on writing.
        stub.serve("/", "{\"action\":\"session_inited\",\"data\":{\"session_id\":\"session \\\"2\\\"\"}}\r\n");
        // The address has to point at the stub before the connection is opened below.
        BuildConfig::serverAddress = stub.address();
        G::c2s = c2s = make<ClientToServer>();
        c2s->initCommunication(make<AppActivationMonitor>());
    }

    // Lets a second pass and then returns every post since the fixture was built, not just the new
    // ones. Tests that ignore the result call it to let pending requests and answers through.
    std::vector<Value> envelopes() {
        village.pass(1);
        std::vector<Value> all;
        for (const HttpStub::Post& post : stub.posts()) all.push_back(readJson(post.body));
        return all;
    }

    // Declared first and therefore destroyed last, so it outlives the client that posts to it.
    HttpStub stub;
    TestVillage village;
    Ref<ClientToServer> c2s;
};

}  // namespace

TEST_F(ProtocolTest, RequestsWaitTheirTurnAndTakeTheNewSession) {
    c2s->getMap();
    c2s->requestEnergyInfo();
    c2s->requestEnergyInfo("AP-GP-friend");

    // The three requests were made before any time was allowed to pass, but they have to arrive in
    // the order of the calls and behind the session_init.
    const std::vector<Value> sent = envelopes();
    ASSERT_EQ(4u, sent.size());
    EXPECT_EQ("session_init", sent[0]["action"].text());
    EXPECT_EQ("", sent[0]["type"].text());
    EXPECT_FALSE(sent[0].has("meta"));
    EXPECT_EQ("", sent[0]["sid"].text());
    EXPECT_EQ("get_map", sent[1]["action"].text());
    // Without an argument the request carries empty data; with one, the argument becomes the id.
    EXPECT_EQ(0u, sent[2]["data"].size());
    EXPECT_EQ("AP-GP-friend", sent[3]["data"]["id"].text());
    // Starts at 1 because the session_init at 0 goes out before there is a session and carries no
    // meta.
    for (std::size_t i = 1; i < sent.size(); ++i) {
        EXPECT_EQ("session \"2\"", sent[i]["sid"].text());
        EXPECT_EQ(1u, sent[i]["meta"].size());
        EXPECT_TRUE(sent[i]["meta"].has("device_name"));
    }
}

TEST_F(ProtocolTest, ReceiptsGoToTheGameServerOnly) {
    c2s->paidForItem({{"product_id", "gold_1"}, {"quantity", 1}, {"store", "XPromo"}, {"receipt-data", "secret"}});
    EXPECT_EQ("secret", envelopes().back()["data"]["receipt-data"].text());
    // The notice has to mention the product. Without that check, a notice that knew nothing of the
    // purchase would pass as one that keeps the receipt out.
    const std::string notice = ErrbitUtil::notice(0, "", {});
    EXPECT_NE(std::string::npos, notice.find("gold_1"));
    EXPECT_EQ(std::string::npos, notice.find("secret"));
}

TEST_F(ProtocolTest, RequestsWaitWhileTheLineIsClosed) {
    envelopes();
    c2s->disableSending();
    c2s->getMap();
    // The one post is still the session_init; get_map is held back.
    EXPECT_EQ(1u, envelopes().size());
    // Drops the waiting get_map. The reconnect then adds one session_init and makes two posts; a
    // request that was kept would make it three.
    c2s->forgetRequests();
    c2s->resetAndReconnect({});
    EXPECT_EQ(2u, envelopes().size());  // a game that is rebuilt has nothing to say of the old one
}

TEST_F(ProtocolTest, NeedsASessionAndAStateToGoOn) {
    envelopes();
    // An empty answer, a message that opens no session and an error: after each of them the client
    // has to go on trying to reconnect.
    for (const char* answer : {"", "{\"action\":\"set_cookie\"}\r\n", "{\"error\":\"Log in first.\"}"}) {
        stub.serve("/", answer);
        c2s->resetAndReconnect({});
        envelopes();
        EXPECT_TRUE(c2s->isReconnecting()) << answer;
    }

    stub.serve("/", "{\"action\":\"session_inited\",\"data\":{\"session_id\":\"3\"}}\r\n");
    c2s->resetAndReconnect({});
    envelopes();
    EXPECT_FALSE(c2s->isReconnecting());
    stub.serve("/", "");
    // A session alone isn't enough. With no player state yet, an empty answer to the login has to
    // send the client back to reconnecting, though it was connected a moment ago.
    G::playerStateInit = false;
    c2s->login();
    envelopes();
    EXPECT_TRUE(c2s->isReconnecting());
}

// Whatever stands between game and server may answer at once.
TEST_F(ProtocolTest, PausesBetweenTwoPolls) {
    // Gets the session_init out of the way, so that one post is already there when the clock is
    // read.
    envelopes();
    c2s->createHangingRequest();
    const double start = platform::Clock::preciseNow();
    while (stub.posts().size() < 6) village.pass(0.02);
    // Five more posts have to follow the session_init. Even if the first goes out at once, four
    // gaps remain to fill 1900 ms, which is 475 ms each on average.
    EXPECT_LT(start + 1900, platform::Clock::preciseNow());
}

// A report that requests have overtaken is told by those that wait behind it. They may be answered within the same
// frame.
TEST_F(ProtocolTest, WhoeverHandlesAnAnswerSeesWhetherRequestsWait) {
    std::string seen;
    const Callback<> answered = unowned([&] { seen += c2s->isIdle() ? "none " : "some "; });
    c2s->resetAndReconnect(answered);
    envelopes();
    // The second time get_map is queued behind the session_init, so the callback must find the
    // client busy and add "some ". The first time nothing waits, which gives "none ".
    c2s->resetAndReconnect(answered);
    c2s->getMap();
    envelopes();
    EXPECT_EQ("none some ", seen);
}

TEST(Dispatcher, CallsThoseWhoWait) {
    TestVillage village;
    DispatchManager& waiting = *G::dispatcher->dispatchMgr;
    std::string calls;
    // Makes a listener that writes its name and the data it was given, so "a" called with 1 adds
    // a1. The name is captured by value, since it is a parameter that is gone when the listener
    // runs.
    const auto note = [&](const char* name) {
        return DispatchManager::Listener(unowned([&calls, name](const Value& data) { calls += name + data.toText(); }));
    };
    const auto first = note("a");
    waiting.registerCallback("window", "greeting", first);
    // The same listener under the same owner counts once: a1 appears a single time below.
    waiting.registerCallback("window", "greeting", first);
    waiting.registerOnce("card", "greeting", note("b"));
    // May change the registrations while they are called.
    waiting.registerCallback("ship", "greeting", unowned([&](const Value&) {
                                 // Runs in the middle of the first event, after a and b. It
                                 // removes c, which was still to be called, and adds d, which has
                                 // to wait for the next event. Hence the first event writes a1b1
                                 // and no more.
                                 waiting.unregisterAll("window");
                                 waiting.unregisterAll("ship");
                                 waiting.registerCallback("window", "greeting", note("d"));
                             }));
    waiting.registerCallback("window", "greeting", note("c"));

    G::dispatcher->dispatchEvent("greeting", "1");
    EXPECT_EQ("a1b1", calls);
    G::dispatcher->dispatchEvent("greeting", 2);
    // Of all the listeners only d is left: a and c went with the window, the ship removed itself,
    // and b was registered for one call.
    EXPECT_EQ("a1b1d2", calls);

    waiting.unregisterAll("window");
    // Empties the list of reports, so that the next check sees just what the unheard greeting
    // causes.
    village.takeReports();
    G::dispatcher->dispatchEvent("greeting", 3);
    EXPECT_EQ(std::vector<std::string>{"badFunctionCallFromServer"}, village.takeReports());
    // Nobody listens to this one either, but it has to pass without a report.
    G::dispatcher->dispatchEvent("set_cookie", {});
    EXPECT_TRUE(village.takeReports().empty());
}

// What is wrong costs no more than it has to, and makes one line.
TEST(MessageForms, SiftWhatTheServerSays) {
    // Faults cost the smallest part that can be spared. In the friend_data case the first entry
    // lacks its user_id and is dropped whole, while the second only loses its nick, which becomes
    // null. That makes two faults, but the line describes the first and adds the count.
    const struct {
        // left is what remains of the data, and nullptr means that the message is refused. The
        // text "null" is different: the data is lost, but the message is still usable. An empty
        // fault means that nothing was wrong.
        const char *message, *data, *left, *fault;
    } cases[] = {
        {"attack_minigame", R"({"minigame_rank_points":"12"})", R"({"minigame_rank_points":"12"})", ""},
        {"attack_minigame", R"({"minigame_rank_points":-1})", nullptr,
         "data.minigame_rank_points is -1, but has to be a number from 0 to 1000000000"},
        {"attack_minigame", "7", nullptr, "data is 7, but has to be an object"},
        {"set_friend_info", R"({"friend_data":[{"level":3},{"user_id":5,"level":"undefined","nick":[]}]})",
         R"({"friend_data":[{"user_id":5,"level":"undefined","nick":null}]})",
         "data.friend_data[0].user_id is missing, but has to be a text of at most 256 bytes (2 faults in all)"},
        {"code_response", R"({"status":"success","more":[[1e300]]})", R"({"status":"success","more":null})",
         "data.more[0][0] is 1e+300, but has to be of a sensible size"},
        {"code_response", "true", "null", "data is true, but has to be an object"},
        {"no_session", "1e300", "1e+300", ""},
        {"level_up", R"({"rewards":[{"type":["sale","c_special_offers",-0.5]}]})", R"({"rewards":[]})",
         "data.rewards[0].type is a list of 3, but has to be without a number below 0"},
        {"add_shop_item", R"({"table":"c_boost","record":{"id":"axe","action_count":-3}})",
         R"({"table":"c_boost","record":{"id":"axe","action_count":-3}})", ""},
        {"add_shop_item", R"({"table":"c_parameters","record":{"id":"dog_cost","value":[["food","-4"]]}})", nullptr,
         "data.record is an object, but has to be a row without a price or reward below 0"},
        {"set_volatile_content", R"({"content":[{"table":"c_sound","key":"music","value":{"count":1000000}}]})",
         R"({"content":[]})", "data.content[0].value.count is 1000000, but has to be a number from 0 to 200"},
        {"set_volatile_content", R"({"content":[{"table":"c_parameters","key":"minimum_price","value":{"value":-1}}]})",
         R"({"content":[]})", "data.content[0] is an object, but has to be a row without a price or reward below 0"},
        {"set_content", R"({"content":{"tables":[{"id":"c_url","items":[{},7]},{"id":"c_news","items":[]}]}})",
         R"({"content":{"tables":[{"id":"c_news","items":[]}]}})",
         "data.content.tables[0].items[1] is 7, but has to be an object"},
    };
    for (const auto& [message, json, left, fault] : cases) {
        SCOPED_TRACE(json);
        Value data = readJson(json);
        // Sifting changes data in place, which is why it is written out again afterwards for the
        // comparison.
        const Form::Verdict verdict = MessageForm::find(message)->form.sift(data);
        EXPECT_EQ(left ? left : "refused", verdict.isUsable ? writeJson(data) : "refused");
        EXPECT_EQ(fault, verdict.fault);
    }
}

TEST(MessageForms, AdmitAllTheHelpOfAFriendWhoComesEveryDay) {
    Value data = readJson(R"({"all_macros": [{"player_id": "ann", "macros": []}]})");
    // The push goes through a temporary Value and has to reach the list inside data, so this
    // counts on copies sharing their contents.
    for (int i = 0; i < 1000; ++i) Value(data["all_macros"][0]["macros"]).push({{"x", i}, {"y", 1}});
    EXPECT_EQ("", MessageForm::find("set_visit_macros")->form.sift(data).fault);
}

// Nothing that the server names has to exist, and members may be missing. A message that makes no sense ends alone.
TEST(MessageHandlers, SurviveAnything) {
    TestVillage village;
    // Handlers may throw on such data. The empty handler takes those errors without a word; it is
    // removed at the end so that later tests don't inherit it.
    setUncaughtErrorHandler([](const UncaughtError&) {});
    // Nothing at all, an object without members, a list, and a place off the map. The row of
    // 4000000000 is also beyond a signed 32-bit number, which ends at 2147483647.
    const Value oddities[] = {{}, Value::object(), Value::list({1}), {{"column", -1}, {"row", 4000000000}}};
    for (const char* message : {"drop",
                                "level_up",
                                "set_energy_info",
                                "hero_production_completed",
                                "collection_traded_in",
                                "set_friend_statistics",
                                "place_squirrel_box",
                                "pond_activation_confirmed",
                                "pond_activation_denied",
                                "respawning",
                                "load_map",
                                "init_enemies",
                                "spawn_enemies",
                                "set_spawned_enemies",
                                "expansion_info",
                                "dog_dig_hole",
                                "dog_go_home",
                                "apply_effect",
                                "handle_deco_behaviour",
                                "sprite_info",
                                "growable_placed",
                                "set_friend_info",
                                "set_visit_macros",
                                "event_rankig_page",
                                "proposed_players",
                                "show_boards",
                                "handle_notification_reward",
                                "add_notifications",
                                "payment_status",
                                "filter_update",
                                "map_statistics",
                                "add_shop_item",
                                "set_volatile_content",
                                "update_transactions",
                                "start_hero_production",
                                "confirm_cheat"})
        for (const Value& oddity : oddities) G::dispatcher->dispatchEvent(message, oddity);
    // Lets work that the handlers have put off run while errors are still caught.
    village.pass(1);
    setUncaughtErrorHandler(nullptr);
}

// A time, a length and so many bytes.
TEST(MessageHandlers, TakeOnlyWholeKeys) {
    TestVillage village;
    setUncaughtErrorHandler([](const UncaughtError&) {});
    // The length is written with its highest byte first, so {0, 0, 0, 9} means 9. The cases depend
    // on their order: the key stays in G::cfg, and a refused message is recognised by the key of
    // the case before it.
    struct {
        std::uint8_t length[4];
        const char* key;
    } const cases[] = {{{0, 0, 0, 3}, "AAAA"},
                       {{0, 0, 0, 9}, "AAAA"},  // keeps the last one
                       {{255, 255, 255, 255}, "AAAA"},
                       {{0, 0, 0, 8}, "AAAAAAAAAAA="}};
    for (const auto& [length, key] : cases) {
        // Of the 16 bytes, 4 go to the time and 4 to the length, which leaves 8 for the key. A
        // length of 3 fits and gives 4 characters of base64, 8 just fits and gives 12, while 9
        // asks for one byte too many.
        Bytes message(16);
        std::ranges::copy(length, message.begin() + 4);
        G::dispatcher->dispatchEvent("public_key", {{"key", Common::encodeBase64Obfuscation(message)}});
        EXPECT_EQ(key, G::cfg->PUBLIC_KEY);
    }
    setUncaughtErrorHandler(nullptr);
}

TEST(MessageHandlers, OpenOnlyWebPages) {
    TestVillage village;
    platform::Device::instance().facts.present = false;  // asks nothing first
    // Compares with whatever was opened before, since an earlier test may have left an address
    // here.
    const std::string before = platform::lastOpenedAddress();
    G::dispatcher->dispatchEvent("update_required", {{"download_url", "mailto:somebody@example.com"}});
    EXPECT_EQ(before, platform::lastOpenedAddress());
    G::dispatcher->dispatchEvent("update_required", {{"download_url", "https://example.com/fern"}});
    EXPECT_EQ("https://example.com/fern", platform::lastOpenedAddress());
}

TEST(MessageHandlers, SettleAPurchaseOnlyByAVerdict) {
    // Each outcome leaves one mark, so the text shows both which method was called and in what
    // order.
    struct Store : OrboInAppPurchase {
        void didVerifyReceipt(std::string_view, std::string_view) override { verdicts += "+"; }
        void didNotVerifyReceipt(std::string_view) override { verdicts += "-"; }
        void couldNotCheckReceipt(std::string_view) override { verdicts += "?"; }
        std::string verdicts;
    };
    TestVillage village;
    const auto store = make<Store>();
    G::iapMgr = store;
    // Only "success" confirms a purchase, and "refused" and "failed" turn it down. An empty status
    // and "unknown_product" say nothing about the receipt, so they must end in
    // couldNotCheckReceipt().
    for (const char* status : {"success", "", "unknown_product", "refused", "failed"})
        G::dispatcher->dispatchEvent("payment_status", {{"status", status}});
    // The backslash parts the two question marks: followed by a minus they would form a trigraph,
    // which some compilers replace or warn about.
    EXPECT_EQ("+?\?--", store->verdicts);
}
