#include "core/Config.h"
#include "economy/Player.h"
#include "platform/device/Device.h"
#include "social/PartnerManager.h"
#include "social/TeaseManager.h"
#include "tests/social/SocialFixture.h"
#include "world/map/MapBuilder.h"

using namespace fern;

namespace {

using Session = SocialFixture;

struct TestExtension : FacebookUtils {
    using FacebookUtils::sendStatus;
    bool isSupported() const override { return true; }
};

}  // namespace

TEST_F(Session, TheNativeLogInHandsOnItsTokenAndLogsNoSecret) {
    const auto extension = make<TestExtension>();
    const auto status = [&](std::string_view level, const char* code) {
        extension->sendStatus(level, code);
        village.pass(0.1);
    };
    FacebookUtils::install(extension);
    G::facebook = make<Facebook>(G::main);
    G::facebook->initCommunication();
    status("ERROR", "1#quiet");
    status("LOGIN", "CLOSED_LOGIN_FAILED");
    EXPECT_EQ("", log->lines);

    G::facebook->attempLogin();
    status("ERROR", "190#at http://a/?access_token=secret");
    status("SOURCE", "AUTOLOGIN");
    status("LOGGED", "secret");
    network->answer("init secret", R"({"user": {"id": "7"}})");
    EXPECT_EQ("AP-GP-7", G::facebook->partnerId);
    network->answer("requests", "null", {{"request", {{"accessToken", "secret"}}}});
    EXPECT_NE(std::string::npos, log->lines.find(R"("code":"190")"));
    EXPECT_EQ(std::string::npos, log->lines.find("secret"));

    G::facebook->handleMappingResponse({{"status", "collides"}});
    village.pass(0.1);
    EXPECT_FALSE(G::facebook->isLoggedIn());
    EXPECT_NE(std::string::npos, platform::Device::instance().dialogText().find("by itself"));
}

TEST_F(Session, OnlyPlainIdsEnterPaths) {
    G::facebook->initCommunication();
    network->answer("init ", R"({"user": {"id": "7"}})");
    network->answer("requests",
                    R"({"requests": [{"request_id": "1_7"}, {"request_id": ""}, {"request_id": "me/feed"}]})");
    std::string pictures;
    const Callback<const Value&> note =
        unowned([&](const Value& user) { pictures += user.has("pic_square") ? "y" : "n"; });
    for (const char* id : {"7", "me?x=1", "8"}) G::facebook->getUserData(id, note);
    EXPECT_EQ("delete /1_7;/8;", network->waiting());
    network->answer("/8", R"({"id": "8"})");
    G::facebook->getUserData("8", note);
    EXPECT_EQ("ynyy", pictures);
}

TEST_F(Session, TheVillageIsBoundOnlyWithTheNewsCentre) {
    logIn();
    EXPECT_TRUE(sent("bind").empty());
    G::facebook->setNCstatus("ok");
    logIn();
    EXPECT_EQ("AP-GP-7", sent("bind").at(0)["partnerId"].text());
}

TEST_F(Session, AnotherVillageBringsItsNeighboursThoughTheNetworkFails) {
    logIn();
    G::playerState.set("server_player_id", "another");
    G::playerState.set("neighbours_info", readJson(R"([{"id": "bo"}])"));
    G::prepareManagers();
    network->answer("friends", "null");
    EXPECT_TRUE(G::partnerMgr->friends->getNeighbourById("bo"));
}

TEST_F(Session, TheTeaserWaitsForEnergyTimeAndALoggedOutPlayer) {
    const auto spend = [&](int energy) {
        G::player->add("energy", energy);
        G::player->add("energy", -energy);
        return windows->take();
    };
    const auto reload = [] {
        G::teaseMgr = make<TeaseManager>();
        G::mapBuilder->villageInited.dispatch();
    };
    G::playerState.set("server_player_id", G::cfg->getPlayerId());
    village.pass(52);  // on a clock that has only just begun, nothing is due
    reload();
    EXPECT_EQ("", spend(10));
    EXPECT_EQ("FacebookTeasePopup() ", spend(1));
    EXPECT_EQ("", spend(1));

    village.pass(52);
    logIn();
    EXPECT_EQ("", spend(1));
    G::facebook->logout();
    reload();
    EXPECT_EQ("", spend(1));
    EXPECT_EQ("FacebookTeasePopup() ", spend(10));
}
