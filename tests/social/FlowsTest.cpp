/*
 * Checks asking for help, inviting friends and posting stories through the social network, with
 * and without a login. A flow starts with a call on G::facebook, may wait for a network query, and
 * then offers people in a picker. The test answers each query by hand, fills in the picker and
 * confirms it, and finally looks at what was sent to the game server. Pickers are kept in the
 * order they were opened, and one that was given up reads "disposed".
 */
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "social/news/RequestItemId.h"
#include "tests/social/SocialFixture.h"

using namespace fern;

using Flows = SocialFixture;

// Without a login the picker opens at once, with no query to answer.
TEST_F(Flows, AnAskWithoutTheNetworkGoesToNeighboursOnceInAWhile) {
    G::timeMgr->init(1'000'000);
    G::player->changePlayerNick("Jo Ann");
    G::facebook->setRequestTimeLimit(24);
    G::facebook->askResource("oak_wood");
    TestPicker& picker = *windows->pickers.at(0);
    // In the request id the underscore of the table name is written as a star, while the one in
    // the item stays.
    EXPECT_EQ("item@c*resources@oak_wood ada AP-GP-11", picker.offered);
    picker.neighbours = {"ada"};
    picker.ok();

    const Value ask = sent("send_request").at(0);
    EXPECT_EQ(R"(["ada"])", writeJson(ask["receiversIDs"]));
    EXPECT_EQ("add*resource@c_resources@oak_wood", ask["callbackItemID"].text());
    EXPECT_EQ("Jo%20Ann", ask["userName"].text());
    village.pass(10);
    G::facebook->askResource("oak_wood");
    // Ada was asked only 10 seconds ago, within the limit, so she is no longer offered.
    EXPECT_EQ("item@c*resources@oak_wood AP-GP-11", windows->pickers.at(1)->offered);
}

TEST_F(Flows, AnAskHearsOnlyItsOwnQuery) {
    logIn();
    G::facebook->askResource("oak_wood");
    // A second ask while the first still waits for its friends is given up, and the first one goes
    // on.
    G::facebook->askResource("oak_wood");
    EXPECT_EQ("disposed", windows->pickers.at(1)->offered);
    G::facebook->getUserData("5", {});
    // This empty answer belongs to another query. It must not be taken for the friend list, or the
    // first picker would close.
    network->answer("/5", "null");
    network->answer("friends", R"({"friends": [{"uid": "11"}]})");
    EXPECT_EQ("item@c*resources@oak_wood ada 11", windows->pickers.at(0)->offered);

    // Both rounds must reach the network again, which shows that a failed query does not block the
    // next ask.
    for (const std::size_t attempt : {2, 3}) {
        G::facebook->askResource("oak_wood");
        network->answer("friends", "null");
        EXPECT_EQ("disposed", windows->pickers.at(attempt)->offered);
    }
}

TEST_F(Flows, NobodyOnTheNetworkHasALongName) {
    logIn();
    // Ends with the closing brace, so the text before it has to open the object.
    const std::string name = R"("first_name": ")" + std::string(60'000, 'a') + R"("})";
    Value user;
    G::facebook->getUserData("5", unowned([&](const Value& found) { user = found; }));
    network->answer("/5", R"({"id": "5", )" + name);
    EXPECT_EQ(256u, user["first_name"].text().size());

    G::facebook->askResource("oak_wood");
    network->answer("friends", R"({"friends": [{"uid": "5", )" + name + "]}");
    // Ada, the neighbour, comes first, so the network friend is at index 1.
    EXPECT_EQ(256u, windows->pickers.at(0)->users[1]["first_name"].text().size());
}

TEST_F(Flows, TheDialogDecidesWhoIsAsked) {
    // An empty, failed or cancelled dialog asks nobody, not even ada, who was picked as a
    // neighbour. In the last case only 12 and 11 survive: an index must be a plain number, which
    // rules out [], [-1] and [1x], and an id must be one too, which rules out "../4".
    const std::pair<const char*, const char*> cases[] = {
        {R"({"_": "_"})", ""},
        {R"({"error_code": 4201})", ""},
        {"null", ""},
        {R"({"request": "1"})", R"(["ada"])"},
        {R"({"to[4000000000]": "12", "to[9]": "11", "to[]": "1", "to[-1]": "2", "to[1x]": "3", "to[2]": "../4"})",
         R"(["ada","AP-GP-11","AP-GP-12"])"}};
    logIn();
    for (const auto& [result, receivers] : cases) {
        // Requests pile up over the cases, so the size before tells whether this case added one.
        const std::size_t before = sent("send_request").size();
        G::facebook->askResource("oak_wood");
        network->answer("friends", R"({"friends": []})");
        TestPicker& picker = *windows->pickers.back();
        picker.friends = "11,12";
        picker.neighbours = {"ada"};
        picker.ok();
        EXPECT_EQ(2, viewsOnScreen());
        EXPECT_EQ("11,12", network->answer("/apprequests", result)["to"].text());
        EXPECT_EQ(0, viewsOnScreen()) << result;
        const auto asks = sent("send_request");
        EXPECT_EQ(receivers, asks.size() > before ? writeJson(asks.back()["receiversIDs"]) : "") << result;
    }
}

TEST_F(Flows, AnInvitationLogsInFirstAndLeavesNoOverlayBehind) {
    G::facebook->invite();
    network->answer("login", R"({"user": {"id": "7"}})");
    network->answer("/me/invitable_friends", "null");
    EXPECT_EQ("disposed", windows->pickers.at(0)->offered);
    EXPECT_EQ(0, viewsOnScreen());

    // The player is still logged in, so this time no login has to be answered.
    G::facebook->invite();
    network->answer("/me/invitable_friends", R"([{"uid": "21"}])");
    windows->pickers.at(1)->friends = "21";
    windows->pickers.at(1)->ok();
    EXPECT_EQ("invite", network->answer("/apprequests", R"({"to[0]": "21"})")["data"].text());
    EXPECT_TRUE(sent("send_request").empty());
}

TEST_F(Flows, StoriesAndAchievementsArePosted) {
    // Reported before the login, this is neither posted nor kept for later: of the three reports
    // only one is waiting below.
    G::facebook->reportAchievement("linked");
    logIn();
    G::facebook->reportAchievement("plain");
    G::facebook->reportAchievement("linked");
    G::facebook->feed("oak_wood", {"one", 2});
    EXPECT_EQ("/me/achievements;/feed;", network->waiting());
    const Value story = network->answer("/feed", "{}");
    EXPECT_EQ("Łucja calls", story["name"].text());
    EXPECT_EQ("2 one %p{1}", story["description"].text());
}

TEST(RequestItemIds, AreRead) {
    // Stars turn into underscores in the table and the item but not in the kind, and whatever
    // follows ^ is cut off. An id with too few parts gives three empty strings, hence the two
    // spaces.
    const std::pair<const char*, const char*> cases[] = {
        {"item@c*resources@oak_wood", "item c_resources oak_wood"},
        {"add*energy@c_energy@friendenergy", "add*energy c_energy energy"},
        {"item@a@hut*knight^3^4", "hire a hut_knight"},
        {"item@wood", "  "}};
    for (const auto& [text, parts] : cases) {
        const RequestItemId id = RequestItemId::read(text);
        EXPECT_EQ(parts, id.kind + " " + id.table + " " + id.item);
    }
}
