#include "buildings/plants/CropField.h"
#include "economy/EnergyUtil.h"
#include "economy/village/RespawnManager.h"
#include "link/ClientToServer.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"
#include "social/visits/ActionMarker.h"
#include "social/visits/VisitMacro.h"
#include "tests/buildings/Garden.h"
#include "tests/social/SocialFixture.h"

using namespace fern;

namespace {

struct Visits : Garden {
    Visits() {
        village.setTable("c_sprite", {{{"id", "fx_tooltip_friends_help"}}, {{"id", "tooltip_gold"}}});
        village.setTable("c_parameters", {{{"id", "player_start_position"}, {"value", Value::list({2, 2})}},
                                          {{"id", "pez_regeneration_timeout"}, {"value", 100}}});
    }

    static Ref<FriendData> neighbour(const char* id, int level, int energy) {
        G::partnerMgr->friends->addNeighbour(id);
        const Ref<FriendData> data = G::partnerMgr->getFriendData(id);
        data->level = level;
        data->energy = energy;
        data->lastEnergyReplenishTime = start;
        return data;
    }
    void travelTo(const char* id) {
        G::visitMgr->changeVillage(id);
        village.pass(0.6);
        G::visitMgr->completeFriendVillageLoading();
    }
    static Ref<VisitMacro> showHelp(const char* tiles, const std::string& visitor = "ada") {
        G::visitMgr->visitMacrosRawData = Value::list({{{"player_id", visitor}, {"macros", readJson(tiles)}}});
        G::visitMgr->initVisitMacros();
        G::visitMgr->showMacroMarkers();
        return G::visitMgr->sortedMacros.empty() ? nullptr : G::visitMgr->sortedMacros.front();
    }
    // The columns that the requests of this name have named.
    std::string sent(std::string_view action) const {
        std::string words;
        for (const Value& request : village.requests())
            if (request["action"].text() == action) words += "(" + request["data"]["column"].toText() + ")";
        return words;
    }
};

}  // namespace

TEST_F(Visits, TheRoundLeadsByLevelToThoseWhoCanBeHelped) {
    neighbour("low", 3, 1);
    neighbour("high", 9, 5);
    neighbour("helped", 6, 0);
    for (const auto& [at, next] : {std::pair("vek-quorvel", "high"),
                                   {"high", "low"},
                                   {"helped", "low"},
                                   {"low", "vek-quorvel"},
                                   {"stranger", ""}}) {
        G::visitMgr->visiteeId = at;
        EXPECT_EQ(next, G::visitMgr->getNextFriendToVisit()) << at;
    }
}

TEST_F(Visits, GreetOnlyAfterMoreThanADay) {
    const auto windows = AskedWindows::install();
    G::visitMgr->friendsVisits = {{"recent", start - 86000}, {"old", start - 86401}};
    for (const char* id : {"recent", "old", "new", "old"}) travelTo(id);
    EXPECT_EQ("FriendVisitPopup(old,false) FriendVisitPopup(new,true) ", windows->take());
    EXPECT_GE(G::visitMgr->friendsVisits["recent"], start);
}

TEST_F(Visits, OneJourneyAtATimeAndNoneAfterAReload) {
    G::visitMgr->changeVillage("ada");
    G::visitMgr->changeVillage("bob");
    G::visitMgr->returnHome();
    village.pass(0.6);
    EXPECT_EQ("ada", G::visitMgr->visiteeId);
    EXPECT_EQ("()", sent("visit_friend"));

    G::visitMgr->completeFriendVillageLoading();
    G::visitMgr->returnHome();
    G::c2s->gameWillReload.dispatch();
    village.pass(1);
    EXPECT_EQ("", sent("get_map"));
    EXPECT_FALSE(G::visitMgr->loadingVillage);
}

// Whoever came back now would get the number of an enemy who is set aside.
TEST_F(Visits, NobodyComesBackOnceThePlayerSetsOut) {
    G::visitMgr->changeVillage("ada");
    G::respawnMgr->respawn("spies", 1, {{"type", "spy"}});
    const Value meta = Value::object();
    G::respawnMgr->flushBackendQueue(meta);
    EXPECT_EQ("{}", writeJson(meta));
}

TEST_F(Visits, TheCountdownAsksForTheEnergyOfTheVillageOnScreen) {
    travelTo("ada");
    G::energyUtil->setEnergyInfo({{"energy", 0}, {"replenish_time_left", 1}});
    const std::size_t before = village.requests().size();
    village.pass(1.2);
    ASSERT_GT(village.requests().size(), before);
    EXPECT_EQ("ada", village.requests().back()["data"]["id"].text());
}

TEST_F(Visits, AReplayLeavesToTheHeroWhatHeWorksOn) {
    EXPECT_FALSE(showHelp(R"([{"x": 99, "y": 1}, {}])"));
    const auto oak = put("growable", "oak", {{"chopped", 0}}, 3, 3), grass = put("growable", "grass", {}, 6, 6);
    const auto macro = showHelp(R"([{"x": 3, "y": 3}, {"x": 3, "y": 3}, {"x": 6, "y": 6}, {"x": 5, "y": 1}])");
    macro->actionMarker->accepted.dispatch();
    village.pass(3.6);
    grass->onClick();  // while the marker is on its way there
    village.pass(6);
    EXPECT_EQ("(3)(3)(5)", sent("get_friend_action_reward"));
    EXPECT_FALSE(oak->destroyed());
    EXPECT_FALSE(macro->actionMarker);
}

TEST_F(Visits, HelpThatIsAllLeftToTheHeroIsDeletedAllTheSame) {
    put("growable", "grass", {}, 6, 6)->onClick();
    showHelp(R"([{"x": 6, "y": 6}])")->actionMarker->accepted.dispatch();
    EXPECT_EQ("()", sent("delete_visit_macros"));
}

TEST_F(Visits, SettingOutFinishesOnlyHelpThatWasAccepted) {
    const auto wheat = put("cropfield", "wheat", {{"plant_time", 1}}, 4, 4);
    showHelp(R"([{"x": 3, "y": 3}, {"x": 4, "y": 4}])")->finishAtOnce();
    EXPECT_EQ("", sent("get_friend_action_reward"));

    G::visitMgr->sortedMacros.front()->actionMarker->accepted.dispatch();
    village.pass(2);
    G::visitMgr->changeVillage("ada");
    EXPECT_EQ(CropField::EMPTY, stateOf(wheat));
    village.pass(5);
    EXPECT_EQ("(3)(4)", sent("get_friend_action_reward"));
}

TEST_F(Visits, AMarkerThatWasStoppedIsNotBuiltWhenItsPictureComes) {
    const auto network = make<WaitingNetwork>();
    SocialNetwork::install(network);
    const Ref<FriendData> visitor = neighbour("AP-GP-7", 1, 5);
    const Ref<ActionMarker> marker = showHelp(R"([{"x": 3, "y": 3}])", visitor->id)->actionMarker;
    const Ref<ActionMarker> next = showHelp(R"([{"x": 3, "y": 3}])", visitor->id)->actionMarker;
    EXPECT_EQ(nullptr, next->container->node->parent());
    network->answer("/7", R"({"id": "7", "first_name": "Ada"})");
    SocialNetwork::install(nullptr);
    EXPECT_NE(nullptr, next->container->node->parent());
    EXPECT_EQ(nullptr, marker->container->node->parent());
    EXPECT_EQ(0, marker->container->numChildren());
}

TEST_F(Visits, OneVisitorAsksAtATime) {
    G::visitMgr->visitMacrosRawData = readJson(
        R"([{"player_id": "ada", "macros": [{"x": 3, "y": 3}]}, {"player_id": "bob", "macros": [{"x": 4, "y": 4}]}])");
    G::visitMgr->initVisitMacros();
    G::visitMgr->showMacroMarkers();
    std::string log;
    for (const Ref<VisitMacro>& macro : G::visitMgr->sortedMacros) {
        macro->actionMarker->onRevealed.add(unowned([&, id = macro->friendPartnerId] { log += id + " asks. "; }));
        macro->actionMarker->onHidden.add(unowned([&, id = macro->friendPartnerId] { log += id + " is quiet. "; }));
        macro->actionMarker->container->getChildAt(0)->getChildAt(0)->node->dispatch("touchTap");
    }
    EXPECT_EQ("ada asks. ada is quiet. bob asks. ", log);
}
