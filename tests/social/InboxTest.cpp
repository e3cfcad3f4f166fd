/*
 * Checks the inbox of gifts and requests, which is polled from a news centre over HTTP, here a
 * local stub. Calls to the centre need a token, so those made earlier wait until setNCstatus()
 * reports "ok" with one. After that, letting the village's time run sends the posts and reads the
 * list. The tests look at the entries that are kept and at the order and text of the posts.
 */
#include "core/BuildConfig.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "tests/social/SocialFixture.h"
#include "tests/support/HttpStub.h"

using namespace fern;

namespace {

struct Inbox : SocialFixture {
    // The stub is a member and already has its address when this body runs.
    Inbox() { BuildConfig::newsCenterURL = centre.address() + "/news"; }

    // The ids in the inbox after a poll that was answered so.
    std::string poll(const std::string& answer) {
        // The answer must be in place before time passes, since the poll happens during those 61
        // seconds.
        centre.serve("/news", answer);
        village.pass(61);
        std::string ids;
        const Value inbox = G::facebook->getGameCenterData();
        for (const auto [kind, entries] : inbox.members())
            for (const Value& entry : entries.items()) ids += entry["type"].toText() + entry["id"].toText() + " ";
        return ids;
    }

    HttpStub centre;
};

}  // namespace

TEST_F(Inbox, TakesOnlyALongerList) {
    G::facebook->setNCstatus("ok", "t");
    // An unreadable answer does not count as data, whereas the empty list after it does.
    EXPECT_EQ("", poll("<html>"));
    EXPECT_FALSE(G::facebook->hasGameCenterData());
    EXPECT_EQ("", poll(R"({"data": []})"));
    EXPECT_TRUE(G::facebook->hasGameCenterData());
    // The flag may be a number or a string: 0 makes a gift and 1 a request. An entry with 2 and
    // the bare 4 are dropped.
    EXPECT_EQ(
        "request2 gift1 ",
        poll(R"({"data": [{"id": 1, "isRequest": 0}, {"id": 2, "isRequest": "1"}, {"id": 3, "isRequest": "2"}, 4]})"));
    // Two new entries are no more than the two already held, so the old ones stay.
    EXPECT_EQ("request2 gift1 ", poll(R"({"data": [{"id": 5, "isRequest": 0}, {"id": 6, "isRequest": 0}]})"));
    // Answering takes gift 1 out at once, and the poll without a list must not bring it back.
    G::facebook->askResponse("1");
    EXPECT_EQ("request2 ", poll("{}"));
}

// Anybody may send a letter, with a form of their own.
TEST_F(Inbox, ASendersNameIsReadAndNeverLong) {
    G::facebook->setNCstatus("ok", "t");
    // Decodes to "Łu " and is followed by 300 single letters, 303 units in all, so the cut to 256
    // is certain to apply.
    std::string name = "%u0141u%20";
    for (int i = 0; i < 300; ++i) name += "%u03BA";
    poll(R"({"data": [{"id": 1, "isRequest": 0, "userName": ")" + name + R"("}]})");
    const std::string shown = G::facebook->getGameCenterData()["gifts"][0]["userName"].toText();
    EXPECT_TRUE(shown.starts_with("Łu κ"));
    // Length is counted in UTF-16 units, not bytes; each of these Greek letters takes two bytes in
    // UTF-8.
    EXPECT_EQ(256u, utf16Length(shown));
}

TEST_F(Inbox, WhatWaitsForTheCentreIsAllSentWithTheNewToken) {
    bool isInvited = false;
    G::facebook->setPlayerNick("Łu");
    G::facebook->askResponse("1");
    G::facebook->deleteRequest("2");
    G::facebook->inviteById("ada", unowned([&] { isInvited = true; }));
    // Both parts must be false: the invitation has not gone out, and a token has been asked for.
    EXPECT_FALSE(isInvited || sent("get_token").empty());
    G::facebook->setNCstatus("ok", "new");
    village.pass(1);

    std::string posts;
    for (const auto& post : centre.posts()) posts += post.body + "\n";
    EXPECT_TRUE(isInvited);
    for (const char* part :
         {"action=computeRequest&requestID=1&userName=%25u0141u&token=new\n",
          "action=deleteRequest&requestID=2&token=new\n", "&lockitParamsIDs%5B%5D=2&", "&receiversIDs%5B%5D=ada&"})
        EXPECT_NE(std::string::npos, posts.find(part)) << part << " in\n" << posts;
    EXPECT_TRUE(centre.posts().back().body.starts_with("action=requestsList")) << "or it would hold what was answered";
}

TEST_F(Inbox, AListThatIsUnderWayWhenThePlayerAnswersIsAskedForAgain) {
    G::facebook->setNCstatus("ok", "t");
    G::facebook->askResponse("1");
    village.pass(1);
    // These are the list already under way, the answer to 1, and the list once more, since the
    // first could still contain what was answered.
    EXPECT_EQ(3u, centre.posts().size());
    EXPECT_TRUE(centre.posts().back().body.starts_with("action=requestsList"));
}

TEST_F(Inbox, ThePlayerHearsWhenTheCentreStaysAway) {
    G::facebook->askResponse("1");
    // The failure also throws away the waiting answer, so a token that arrives later does not send
    // it.
    G::facebook->setNCstatus("down");
    village.pass(1);
    EXPECT_TRUE(platform::Device::instance().isDialogOpen());
    G::facebook->setNCstatus("ok", "new");
    village.pass(1);
    EXPECT_EQ(1u, centre.posts().size());  // the inbox, and no accept
}
