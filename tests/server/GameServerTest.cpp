/*
 * Drives a real GameServer over HTTP with a small content pack and checks both its answers and the
 * state it keeps. The fixture writes the content into a temporary folder, starts the server there
 * and opens a session whose id goes into every envelope made by post. Tests send actions through
 * ask, then mostly read the booked state straight from the server object. Starting balances that
 * the tests rely on are 500 gold, 50 wood and 25 premium. Calling start again on the same folder
 * is how a test shows that something was saved and not merely held in memory.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <httplib.h>
#include <thread>

#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/server/GameServer.h"
#include "sandbox/server/Rows.h"

using namespace fern;
using namespace fern::sandbox;

namespace {

Value table(const char* id, std::vector<Value> rows) { return {{"id", id}, {"items", Value::list(std::move(rows))}}; }

Value gold(int amount) { return Value::list({{{"type", "gold"}, {"amount", amount}}}); }

// A village of 4 x 4 tiles of which the left half is free, and a hut of 2 x 1 tiles for 20 gold.
Value smallContent() {
    // Columns are the outer loop, so the tiles come as (0,0), (0,1), (0,2) and so on. Tests that
    // index game_map directly, such as map[1] for column 0 and row 1, depend on this order.
    Value village = Value::list();
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row)
            village.push({{"key", Value::list({column, row})}, {"value", {{"objects", Value::list()}}}});
    // Tests calculate with these numbers. The expansion frees 2 x 4 = 8 tiles, the hut costs 20
    // gold and sells for 5, and one order of logs costs 2 premium. The mask has one inner list for
    // each column, so the hut covers its anchor and the tile in the next column.
    const Value tables = Value::list(
        {table("parameters", {{{"id", "start_village"}, {"value", village}}}),
         table("c_expansions", {{{"id", "base"}, {"anchor_point", Value::list({0, 0})}, {"width", 2}, {"height", 4}}}),
         table("c_level", {{{"id", "1"}, {"max_energy", 10}}, {{"id", "2"}, {"xp_needed", 50}, {"max_energy", 12}}}),
         table("c_buildings", {readJson(R"({"id": "hut", "cost": "hut_cost", "sell_price": 5, "final_step": 1,
             "completition_cost": ["friend", 1, 2, 3]})")}),
         table("c_object_mask", {{{"object_id", "hut"}, {"mask", Value::list({Value::list({2}), Value::list({1})})}}}),
         table("c_purchase_packets", {{{"code", "skip"}, {"cost", Value::list()}},
                                      {{"code", "hut_cost"}, {"cost", Value::list({Value::list({"gold", 20})})}},
                                      {{"code", "logs"},
                                       {"cost", Value::list({Value::list({"premium", 2})})},
                                       {"item_table", "c_resources"},
                                       {"item_id", "wood"}}}),
         table("c_quest", {readJson(R"({"id": "logs", "requirements": [
             {"type": "get_resource", "object": "timber", "amount": 5, "parameter": "group"},
             {"type": "get_resource", "object": "wood", "amount": 5, "parameter": "specific_friend", "skip_cost": "skip"},
             {"type": "spend_resource", "object": "gold", "amount": 9}]})"),
                           readJson(R"({"id": "builders", "requirements": [
             {"type": "build_building", "object": "INACTIVE", "amount": 2, "parameter": "any"},
             {"type": "finish_building", "object": "INACTIVE", "amount": 2, "parameter": "any"},
             {"type": "finish_building", "object": "hut", "amount": 2, "parameter": "specific"},
             {"type": "do_action", "object": "name_village", "amount": 1}]})"),
                           readJson(R"({"id": "boosts", "requirements": [
             {"type": "use_boost", "object": "sword", "amount": 3, "parameter": "specific"}]})")}),
         table("c_boost", {{{"id", "sword"}, {"target_action", "attack_enemy"}}}),
         table("c_group", {{{"name", "timber"}, {"members", Value::list({"wood"})}}}),
         table("c_achievement_group", {{{"id", "woods"}, {"achievements", Value::list({"few", "many"})}}}),
         table("c_achievement", {{{"id", "few"},
                                  {"lock", readJson(R"([{"type": "get_resource", "object": "wood", "amount": 2},
                                      {"type": "spend_resource", "object": "premium", "amount": 9}])")},
                                  {"rewards", gold(7)}},
                                 {{"id", "many"},
                                  {"lock",
                                   readJson(R"([{"type": "get_resource", "object": "wood", "amount": 20}])")}}}),
         table("c_resources", {{{"id", "wood"}}}),
         table("c_iap_shop", {{{"id", "hut"}, {"type", "c_buildings"}, {"googleplay_product_id", "hut"}}}),
         table("c_daily_rewards",
               {{{"order", 1},
                 {"daily_rewards", {{"len", 3}, {"rewards", Value::list({gold(1), gold(2), gold(3)})}}},
                 {"weekly_rewards", {{"rewards", Value::list({gold(10), gold(20)})}}},
                 {"reward", gold(100)},
                 {"day_restore_cost", Value::list({Value::list({"gold", 5})})}}})});
    return {{"data", {{"content", {{"tables", tables}}}}}};
}

class GameServerTest : public testing::Test {
protected:
    GameServerTest() {
        // A folder left by an earlier process with the same id would bring old saves into the
        // test, so it goes before anything is written.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "content");
        const Bytes content = writeAmf3(smallContent());
        // Both streams are temporaries that close at the end of their statement, so the files are
        // complete when start makes the server read them.
        std::ofstream(folder / "content/small.amf", std::ios::binary)
            .write(reinterpret_cast<const char*>(content.data()), std::streamsize(content.size()));
        std::ofstream(folder / "content/content.config") << "revision,7";
        start();
    }
    ~GameServerTest() override { std::filesystem::remove_all(folder); }

    void start() {
        // The old server must be gone before the new one starts, because a second server on the
        // same players folder is refused. Each start also opens a new session, as later requests
        // need its id.
        server.reset();
        server = std::make_unique<GameServer>(ServerSettings{folder / "content", folder / "players"});
        server->start();
        client = connect();
        session = ask("", "session_init")["session_id"].toText();
    }
    std::unique_ptr<httplib::Client> connect() {
        // The address ends with a slash, which the client's base address must not have. Keeping
        // the connection alive matters to the tests of pushes, where it makes a difference whether
        // a request comes on the same connection or on another.
        auto connection = std::make_unique<httplib::Client>(server->address().substr(0, server->address().size() - 1));
        connection->set_keep_alive(true);
        connection->set_tcp_nodelay(true);
        return connection;
    }

    std::string post(httplib::Client& connection, const char* type, const char* action, const Value& data) {
        const Value envelope{{"id", player}, {"sid", session}, {"type", type}, {"action", action}, {"data", data}};
        const auto result = connection.Post("/", writeJson(envelope), "application/x-www-form-urlencoded");
        // A failed transfer gives "no answer", which keeps it apart from an answer with an empty
        // body. The test of saves that cannot be written expects the empty one.
        return result ? result->body : "no answer";
    }
    // The arguments of the last message of the answer.
    Value ask(const char* type, const char* action, const Value& data = Value::object()) {
        const std::string answer = post(*client, type, action, data);
        Value last;
        // An answer holds one JSON message on each line. Lines of at most one character are
        // skipped, and without any message the result is a default Value.
        std::istringstream lines(answer);
        for (std::string line; std::getline(lines, line);)
            if (line.size() > 1) last = readJson(line)["data"];
        return last;
    }
    int amount(std::string_view name) {
        // Asks the server object and not the client, so it shows what is booked even where the
        // answer says nothing about it.
        return findRow(server->state(player)["characteristics"], "name", name)["amount"].toInt(-1);
    }
    // The id of what stands on the tile, with a mark when the tile is occupied.
    std::string tile(int column, int row) {
        // Gives "hut#" for the anchor of a hut, "#" for the other tile it covers, an empty string
        // for a free tile and "fog" for a tile the map does not list.
        const Value state = server->state(player);
        for (const Value& saved : state["game_map"].items())
            if (saved["key"][0] == column && saved["key"][1] == row)
                return saved["value"]["objects"][0]["id"].toText() + (saved["value"]["occupied"].isTrue() ? "#" : "");
        return "fog";
    }

    // The process id keeps test processes that run at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("fern-server-" + std::to_string(getpid()));
    const std::string player = "AP-GP-tester";
    // Members are destroyed in reverse order, so the client closes its connection before the
    // server goes.
    std::unique_ptr<GameServer> server;
    std::unique_ptr<httplib::Client> client;
    std::string session;
};

}  // namespace

TEST_F(GameServerTest, BringsANewPlayerToTheVillage) {
    ask("", "login");
    const std::string answer = post(*client, "player", "get_state", Value::object());
    // The time must come before the state in the same answer. ask would not show this, as it
    // returns only the last message.
    EXPECT_LT(answer.find("set_time"), answer.find("set_state"));
    const Value state = ask("player", "get_state");
    EXPECT_EQ(4, state["player_state"]["map_size"][1].toInt());
    EXPECT_EQ(8u, state["player_state"]["game_map"].size());
    EXPECT_EQ("small", state["player_state"]["content_version"]["version"].text());
    EXPECT_EQ(7, state["player_state"]["content_version"]["revision"].toInt());

    // Cutting one character less than the whole address keeps its final slash, so the path starts
    // with one as the client needs.
    const std::string path = state["content_url"].toText().substr(server->address().size() - 1) + "small.amf";
    const std::string content = client->Get(path)->body;
    const std::string checksum = client->Get(path + ".md5")->body;
    EXPECT_EQ(checksum, md5Hex({reinterpret_cast<const std::uint8_t*>(content.data()), content.size()}));
    // The encoded slash must not lead out of the content folder to the players next to it.
    EXPECT_EQ(404, client->Get("/content/..%2Fplayers")->status);
}

TEST_F(GameServerTest, KeepsWhatItHasAnswered) {
    const Value hut{{"objectId", "hut"}, {"anchorColumn", 0}, {"anchorRow", 1}};
    // The hut covers (0,1) and (1,1) and takes the gold from 500 to 480.
    ask("player", "place_building", hut);
    EXPECT_EQ("hut#", tile(0, 1));
    EXPECT_EQ("#", tile(1, 1));
    EXPECT_EQ(480, amount("gold"));

    const Value where{{"sourceX", 0}, {"sourceY", 1}, {"destinationX", 0}, {"destinationY", 3}};
    ask("player", "move_tile", where);
    const Value logs{{"packet_code", "logs"}, {"amount", 3}, {"is_primary_cost", true}};
    // Three logs cost 3 x 2 = 6 premium, from 25 to 19, and bring the wood from 50 to 53. Both are
    // checked only after the restart, as is the move.
    const Value drop = ask("buy", "buy_packets", {{"packets", Value::list({logs})}, {"send_drops", true}});
    EXPECT_EQ("wood", drop["drops"][0]["type"].text());

    server.reset();
    start();
    EXPECT_EQ("", tile(0, 1));
    EXPECT_EQ("hut#", tile(0, 3));
    EXPECT_EQ(53, amount("wood"));
    EXPECT_EQ(19, amount("premium"));

    ask("building", "sell", {{"column", 0}, {"row", 3}, {"id", "hut"}, {"type", "building"}});
    // Selling must also free the second tile, which has no object of its own. The price of 5 makes
    // 480 into 485.
    EXPECT_EQ("", tile(1, 3));
    EXPECT_EQ(485, amount("gold"));
}

TEST_F(GameServerTest, KeepsWhoIsHiredInABuilding) {
    const auto hutState = [&] {
        const Value map = server->state(player)["game_map"];
        return writeJson(map[0]["value"]["objects"][0]["state"]);
    };
    // The neighbours are written straight into the state, as this test is about hiring and not
    // about invitations.
    server->change(player, readJson(R"({"neighbours_info": [{"id": "ann"}, {"id": "bob"}]})"));
    ask("player", "place_building", {{"objectId", "hut"}, {"anchorColumn", 0}, {"anchorRow", 0}});
    const Value site{{"id", "hut"}, {"column", 0}, {"row", 0}};
    ask("player", "build_progress", site);
    // The second "ann" must not take another place. That leaves one of the three free, and the
    // premium request fills it with an id that is no neighbour.
    for (const char* id : {"ann", "bob", "ann"})
        ask("building", "hire_friend", {{"column", 0}, {"row", 0}, {"friend_id", id}});
    ask("building", "employee_premium_complete", site);
    EXPECT_EQ(R"({"state_id":"not_builded_with_friends","data":["ann","bob","vek-quorvel"]})", hutState());

    ask("building", "complete_building", site);
    EXPECT_EQ(R"({"state_id":"idle","data":[]})", hutState());
    // While the hut is idle its data list is empty, yet the server still knows who works there:
    // losing ann reopens the hut with the other two in their old order.
    ask("friend", "remove_neighbour", {{"friend_id", "ann"}});
    EXPECT_EQ(R"({"state_id":"not_builded_with_friends","data":["bob","vek-quorvel"]})", hutState());
    ask("building", "sell", {{"column", 0}, {"row", 0}, {"id", "hut"}, {"type", "building"}});
    EXPECT_EQ("[]", writeJson(server->state(player)["neighbours_info"][1]["hired_in_buildings"]));
}

TEST_F(GameServerTest, BooksNothingThatItCannotKeep) {
    ask("player", "set_nick", {{"nick", "Fern"}});
    // A directory under the name of the file that a save writes first makes the save fail without
    // any change to access rights.
    const std::filesystem::path obstacle = folder / "players/AP-GP-tester.json.new";
    std::filesystem::create_directory(obstacle);
    EXPECT_EQ("", post(*client, "player", "set_nick", {{"nick", "Moss"}}));
    // The refused nick must not stay in memory either, or the player would see a change that is
    // lost at the next start.
    EXPECT_EQ("Fern", server->state(player)["nick"].text());
    std::filesystem::remove(obstacle);
    // Once the obstacle is gone the next save works, so one failure does not stop the server from
    // booking.
    ask("player", "set_nick", {{"nick", "Reed"}});
    EXPECT_EQ("Reed", server->state(player)["nick"].text());
}

TEST_F(GameServerTest, PaysForEveryDay) {
    // The gold column is the running total from 500. Days 0 to 2 pay 1, 2 and 3, and day 3 pays
    // the first week's 10. The first restore costs 5 and pays 3 for the third day, 20 for the
    // second week and 100 for the whole chain: 519 - 5 + 3 + 20 + 100 = 637. The one on day 22
    // costs 5 and pays 2 and 3, so the total stays at 639, and the week's 10 follows. Asking twice
    // on one day pays once.
    struct {
        int day;
        const char* request;
        int gold;
    } const visits[] = {
        {0, "request_daily_rewards", 501},  {0, "request_daily_rewards", 501},
        {1, "request_daily_rewards", 503},  {2, "request_daily_rewards", 506},
        {3, "request_daily_rewards", 516},                                       // the week
        {5, "request_daily_rewards", 517},                                       // a missed day between two weeks
        {6, "request_daily_rewards", 519},  {16, "request_daily_rewards", 519},  // the chain is broken
        {16, "restore_chain", 637},  // a day bought, and the last week reached
        {16, "restore_chain", 637},         {17, "request_daily_rewards", 638},
        {19, "request_daily_rewards", 638}, {19, "reset_chain", 639},
        {21, "request_daily_rewards", 639}, {22, "restore_chain", 639},  // answered after midnight: one day bought
        {22, "request_daily_rewards", 649},
    };
    for (const auto& visit : visits) {
        // The timezone is in hours, so 24 for each day moves the player's date on without touching
        // the clock.
        ask("daily_rewards", visit.request, {{"timezone", 24 * visit.day}});
        EXPECT_EQ(visit.gold, amount("gold")) << visit.day;
    }
}

// A day goes by while an answer is late, and another request waits for it.
TEST_F(GameServerTest, CountsWhatHasWaitedFromWhenItWasAskedFor) {
    const auto goldOfTheDay = [&] {
        ask("daily_rewards", "request_daily_rewards", {{"timezone", 0}});
        return amount("gold");
    };
    EXPECT_EQ(501, goldOfTheDay());
    platform::Clock::drive();
    platform::Clock::advance(86'400'000);
    // The clock is a day ahead, but no long pull has been answered since the last request, so this
    // one still belongs to the old day and pays nothing.
    EXPECT_EQ(501, goldOfTheDay());
    const auto listen = [&] {
        // The push is sent first so that the long pull has something to bring back at once and
        // does not wait.
        server->send({{"action", "fraud"}, {"data", Value::object()}});
        ask("", "long_pull");
    };
    listen();
    EXPECT_EQ(503, goldOfTheDay());

    listen();
    // A request with a foreign session id comes between the long pull and the jump of the clock.
    // It must not count as one that others wait for, so the next request falls on the new day and
    // pays 3.
    const std::string newest = std::exchange(session, "of another device");
    ask("daily_rewards", "request_daily_rewards", {{"timezone", 0}});
    session = newest;
    platform::Clock::advance(86'400'000);
    EXPECT_EQ(506, goldOfTheDay());
}

TEST_F(GameServerTest, AnswersOnlyTheNewestSession) {
    const std::string old = session;
    // A second session_init for the same player ends the first session: its id now gets
    // multiple_logins where the new one gets logged_in.
    session = ask("", "session_init")["session_id"].toText();
    EXPECT_NE(std::string::npos, post(*client, "", "login", Value::object()).find("logged_in"));
    session = old;
    EXPECT_NE(std::string::npos, post(*client, "", "login", Value::object()).find("multiple_logins"));
    // Broken JSON gets a plain 400 and no game message.
    EXPECT_EQ(400, client->Post("/", "{\"id\":", "text/plain")->status);
}

TEST_F(GameServerTest, KeepsPushesUntilTheyAreRead) {
    const Value gift{{"action", "drop"},
                     {"data", {{"drops", Value::list({{{"type", "wood"}, {"amount", 1}}})}, {"source", "gift"}}}};
    server->send(gift);
    // The wood is booked when the push is sent, before any client has read it: 50 + 1.
    EXPECT_EQ(51, amount("wood"));
    EXPECT_EQ("gift", ask("", "long_pull")["source"].text());

    // Read: it does not come again. Unread, because the player does something on another connection: it does.
    server->send(gift);
    EXPECT_EQ("gift", ask("", "long_pull")["source"].text());
    // This request on the same connection shows that the gift has arrived, so the next pull brings
    // only the newer push.
    ask("player", "game_loaded");
    server->send({{"action", "fraud"}, {"data", Value::object()}});
    EXPECT_EQ(std::string::npos, post(*client, "", "long_pull", Value::object()).find("gift"));
    // The new connection says nothing about whether the last answer arrived on the old one, so the
    // push comes a second time.
    client = connect();
    ask("player", "game_loaded");
    EXPECT_NE(std::string::npos, post(*client, "", "long_pull", Value::object()).find("fraud"));

    // Nothing goes to a client that has gone.
    const std::unique_ptr<httplib::Client> gone = connect();
    std::thread waiting([&] { post(*gone, "", "long_pull", Value::object()); });
    // Gives the long pull time to reach the server and wait there before its connection is cut.
    // The thread is joined before the gift is sent, so no pull is left that could still take it.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    gone->stop();
    waiting.join();
    server->send(gift);
    EXPECT_EQ("gift", ask("", "long_pull")["source"].text());
}

TEST_F(GameServerTest, DoesNotStartWhereItWouldLoseSaves) {
    // std::stoi stops at the slash that ends the address, so only the port is read.
    const int takenPort = std::stoi(server->address().substr(server->address().rfind(':') + 1));
    const struct {
        ServerSettings settings;
        const char* reason;
    } cases[] = {
        {{.content = folder, .players = folder / "others"}, "holds no content"},
        {{.content = folder / "content", .players = folder / "players"}, "Another game server"},
        {{.content = folder / "content", .players = folder / "content/small.amf"}, "cannot keep its players"},
        {{.content = folder / "content", .players = folder / "others", .port = takenPort}, "cannot use port"},
    };
    // The fixture's own server keeps running here and holds both the players folder and the port
    // that the second and fourth cases ask for. If a server did start, said would stay empty and
    // the check would fail.
    for (const auto& [settings, reason] : cases) {
        std::string said;
        try {
            GameServer(settings).start();
        } catch (const std::exception& error) {
            said = error.what();
        }
        EXPECT_NE(said.find(reason), said.npos) << said;
    }
}

TEST_F(GameServerTest, SetsEveryDamagedSaveAsideAndSaysSo) {
    const std::filesystem::path file = folder / "players" / (player + ".json");
    for (const char* number : {"1", "2"}) {
        // The server is stopped before its file is cut to 40 bytes, so it cannot write the save
        // again in between. The restart then begins a new player with 500 gold, whose save is the
        // one damaged in the second round.
        server.reset();
        std::filesystem::resize_file(file, 40);
        start();
        EXPECT_EQ(500, amount("gold"));
        // The number goes up, so the second damaged save does not overwrite the first.
        const std::string aside = file.string() + ".damaged-" + number;
        EXPECT_EQ(40u, std::filesystem::file_size(aside));
        const std::vector<std::string> complaints = server->takeComplaints();
        ASSERT_EQ(1u, complaints.size());
        EXPECT_NE(complaints[0].find(aside), std::string::npos);
    }
}

TEST_F(GameServerTest, CountsQuestsAndAchievementsFromWhatItBooks) {
    const auto buy = [&](const char* code, int times) {
        const Value order{{"packet_code", code}, {"amount", times}, {"is_primary_cost", true}};
        ask("buy", "buy_packets", {{"packets", Value::list({order})}});
    };
    // Lists each goal's id and the counts it still needs, in the order of its requirements.
    const auto missing = [&](const char* list) {
        std::string counts;
        const Value state = server->state(player);
        for (const Value& goal : state[list].items()) {
            counts += goal["id"].toText() + " ";
            for (const Value& requirement : goal["status"].items()) counts += requirement["count"].toText() + " ";
        }
        return counts;
    };
    ask("quest", "start_quest", {{"id", "logs"}});
    ask("achievement", "register_new_achievement_group", {{"achievements_table", Value::list({"woods"})}});
    buy("logs", 3);
    // Wood belongs to the timber group, so 3 logs take that count from 5 to 2. The second
    // requirement wants wood from a certain friend and stays at 5.
    EXPECT_EQ("logs 2 5 9 ", missing("active_quests"));
    // The achievement needed 2 wood and stops at 0 although 3 came; 6 premium spent leave 3 of 9.
    EXPECT_EQ("few 0 3 ", missing("active_achievements"));
    buy("skip", 1);
    ask("quest", "spend_quest_resources", {{"name", "gold"}, {"amount", 9}, {"questId", "logs"}});
    // Paying the skip packet sets the friend requirement to 0, while the gold handed over for the
    // quest leaves -1 and not 0.
    EXPECT_EQ("logs 2 0 -1 ", missing("active_quests"));

    ask("achievement", "achievement_done", {{"achievement_id", "few"}, {"achievement_group", "woods"}});
    // Finishing "few" empties its counts and brings in "many", which starts at its full 20: the
    // wood bought earlier does not count for it.
    EXPECT_EQ("few many 20 ", missing("active_achievements"));
    const int before = amount("gold");
    // Only the first claim pays its 7 gold. The second finds "few" already claimed, and "many" is
    // not finished.
    for (const char* id : {"few", "few", "many"}) ask("achievement", "claim_achievement_rewards", {{"id", id}});
    EXPECT_EQ(before + 7, amount("gold"));
    EXPECT_EQ("many 20 ", missing("active_achievements"));
}

// One building by its name is counted by the game, in the village.
TEST_F(GameServerTest, CountsAnyBuildingAndANewName) {
    const Value site{{"id", "hut"}, {"column", 0}, {"row", 0}};
    ask("quest", "start_quest", {{"id", "builders"}});
    ask("player", "place_building", {{"objectId", "hut"}, {"anchorColumn", 0}, {"anchorRow", 0}});
    ask("player", "build_progress", site);
    ask("building", "complete_building", site);
    ask("player", "set_nick", {{"nick", "Fern"}});
    std::string missing;
    const Value status = server->state(player)["active_quests"][0]["status"];
    for (const Value& requirement : status.items()) missing += requirement["count"].toText();
    // One hut placed and completed takes both "any" counts from 2 to 1, the hut by name stays at
    // 2, and the new nick settles the village's name.
    EXPECT_EQ("1120", missing);
}

TEST_F(GameServerTest, CountsABoostOnce) {
    ask("quest", "start_quest", {{"id", "boosts"}});
    ask("boost", "boost_action", {{"boost", "sword"}, {"data", Value::list()}});
    // One use of the boost takes the count from 3 to 2, whatever its empty data list says about
    // targets.
    EXPECT_EQ(2, server->state(player)["active_quests"][0]["status"][0]["count"].toInt());
}

TEST_F(GameServerTest, ChargesAStepThatABoostHasOvertaken) {
    const int before = amount("energy");
    // No oak stands on that tile in the content, and the step still costs its energy.
    ask("player", "clean_territory", {{"id", "oak"}, {"column", 1}, {"row", 1}});
    EXPECT_EQ(before - 1, amount("energy"));
}

TEST_F(GameServerTest, BooksAnActOfTwoRequestsWholeOrNotAtAll) {
    const int before = amount("energy");
    ask("energy", "add_energy", {{"amount", 5}});
    // Asking for the state between the two requests drops the half that waits, so the second
    // request has nothing to book.
    ask("player", "get_state");
    ask("energy", "remove_stashed_energy", {{"name", "soup"}});
    EXPECT_EQ(before, amount("energy"));
    ask("energy", "add_energy", {{"amount", 5}});
    ask("player", "game_loaded");
    // game_loaded does not disturb the waiting half. The first removal completes the act and the
    // second finds nothing left, so 5 is added once.
    for (int i = 0; i < 2; ++i) ask("energy", "remove_stashed_energy", {{"name", "soup"}});
    EXPECT_EQ(before + 5, amount("energy"));
}

// The game places it, and sends no other request than for a piece of the stash.
TEST_F(GameServerTest, WhatTheStoreSellsForTheMapIsNewUntilItIsPutAway) {
    const Value hut{
        {"basic_stash_type", "c_inventory_buildings"}, {"specific_type", ""}, {"id", "hut"}, {"type", "building"}};
    std::string states;
    for (const int row : {0, 1}) {
        // Each purchase has its own receipt, so that the second is not taken for a repeat of the
        // first.
        const std::string receipt = "fern.hut#" + std::to_string(row) + "@0";
        const std::string answer =
            post(*client, "payments", "paid_for_item", {{"product_id", "hut"}, {"receipt-data", receipt}});
        EXPECT_EQ(std::string::npos, answer.find("drop"));
        // Only the second hut passes through take_from_stash before it is placed, and this alone
        // makes it idle where the first still has to be built.
        if (row == 1) ask("stash", "take_from_stash", {{"object_id", "hut"}});
        ask("player", "place_from_stash",
            {{"objectId", "hut"}, {"anchorColumn", 0}, {"anchorRow", row}, {"stashedObject", hut}});
        const Value map = server->state(player)["game_map"];
        states += map[row]["value"]["objects"][0]["state"]["state_id"].toText() + " ";
    }
    EXPECT_EQ("not_builded idle ", states);
    EXPECT_EQ(0u, server->state(player)["stash"].size());
    // Neither placing may charge the 20 gold that a hut costs in the village.
    EXPECT_EQ(500, amount("gold"));
}

TEST_F(GameServerTest, WhoHasNoFreePlaceGetsANeighbourWithoutOne) {
    const std::string guest = "AP-GP-guest", form = "application/x-www-form-urlencoded";
    // The guest needs a session of its own, because the news centre tells by its token who accepts
    // the invitation.
    const Value opened =
        readJson(client->Post("/", writeJson({{"id", guest}, {"action", "session_init"}}), form)->body)["data"];
    ask("news_center", "send_request",
        {{"receiversIDs", Value::list({guest})}, {"itemID", "inviteNeighbour@a@" + player}});
    client->Post("/news", "action=computeRequest&requestID=1&token=" + opened["nc_token"].toText(), form);
    // Each of the two must list the other, with no building that hired them.
    for (const std::string& id : {player, guest})
        EXPECT_EQ(R"([{"id":")" + (id == guest ? player : guest) + R"(","energy":5,"hired_in_buildings":[]}])",
                  writeJson(server->state(id)["neighbours_info"]));
}

TEST_F(GameServerTest, CountsForANewQuestWhatIsStillFalling) {
    const Value order{{"packet_code", "logs"}, {"amount", 1}, {"is_primary_cost", true}};
    // This purchase is over before the quest starts and does not count. The next one sends its
    // drops, which are still on their way, and takes the group count from 5 to 4.
    ask("buy", "buy_packets", {{"packets", Value::list({order})}, {"send_drops", false}});
    ask("buy", "buy_packets", {{"packets", Value::list({order})}, {"send_drops", true}});
    ask("quest", "start_quest", {{"id", "logs"}});
    EXPECT_EQ(4, server->state(player)["active_quests"][0]["status"][0]["count"].toInt());
}

TEST_F(GameServerTest, TheNewsCentreKnowsItsPlayersByTheirTokens) {
    const std::string token = ask("news_center", "get_token")["nc_token"].toText();
    const auto statusFor = [&](const std::string& given) {
        return client->Post("/news", "action=requestsList&token=" + given, "application/x-www-form-urlencoded")->status;
    };
    EXPECT_EQ(200, statusFor(token));
    EXPECT_EQ(403, statusFor(""));
    // The player's id is known to others, so it must not do in place of the token.
    EXPECT_EQ(403, statusFor(player));
}

TEST_F(GameServerTest, HasTheFacesOfTheNetworksUsers) {
    // The picture is added while the server runs and is found without a restart. The size in the
    // query does not change the bytes sent.
    std::ofstream(folder / "content/face_7.png") << "a face";
    EXPECT_EQ("a face", client->Get("/graph/7/picture?width=128&height=128")->body);
    EXPECT_EQ(404, client->Get("/graph/8/picture")->status);
}
