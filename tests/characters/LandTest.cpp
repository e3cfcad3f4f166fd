/*
 * Covers land that is bought, fought for and finally unlocked. Buying the east puts a formation of
 * guards there whose health comes from the server; blows lower it, time restores it, and the
 * number of figures shown follows it. Winning the fight does not open the land: that takes the
 * server's word, played here by freeEast, which also clears the way to the land behind.
 */
#include "characters/land/SingleExpansion.h"
#include "media/Layers.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/VisitManager.h"
#include "tests/characters/Valley.h"
#include "world/map/Tile.h"

namespace fern {
namespace {

struct Land : Valley {
    static Ref<SingleExpansion> land(const char* id) { return G::mapBuilder->expansions->getExpansion(id); }
    static Ref<EnemiesFormation> buyEast() {
        G::mapBuilder->boughtExpansion("east", {{"expansion_hp", 6}});
        return land("east")->enemyFormation;
    }
    static void serverSays(int health, std::int64_t changed = start) {
        G::mapBuilder->updateExpansionState("east", {{"hp", health}, {"last_update_timestamp", changed}});
    }
};

TEST_F(Land, TiersFollowTheServersHealthWithinItsRange) {
    const auto guards = buyEast();
    const struct {
        // Told values are clamped to the range 0 to 6, so 99 becomes 6 and -4 becomes 0. Health 5
        // and 6 show four figures, 4 shows two, and from 3 down there is one. The order goes down,
        // up and down again, so lost figures must also return.
        int told, health;
        std::size_t figures;
    } cases[] = {{5, 5, 4}, {4, 4, 2}, {1, 1, 1}, {99, 6, 4}, {3, 3, 1}, {-4, 0, 1}};
    for (const auto& each : cases) {
        serverSays(each.told);
        EXPECT_EQ(each.health, guards->fightComponent->healthLeft()) << each.told;
        EXPECT_EQ(each.figures, guards->figures().size()) << each.told;
    }
}

TEST_F(Land, IsFoughtWithNoMoreStepsThanItHasHealthAndRecovers) {
    const auto guards = buyEast();
    // Two taps more than the 6 health; they must neither cost a sword nor send a request.
    for (int taps = 0; taps < 8; ++taps) guards->performAction();
    EXPECT_EQ(-6, village.gainOf("sword2", [&] { village.finishWork(); }));
    EXPECT_EQ(6, timesAsked("attack_enemy_formation"));
    EXPECT_TRUE(guards->figures().empty());
    EXPECT_FALSE(land("east")->isUnlocked()) << "that is the server's to say";

    village.pass(10);
    EXPECT_EQ(1, guards->fightComponent->healthLeft());
    EXPECT_EQ(1u, guards->figures().size());
    // A point returns after 10 seconds, so a change dated 10 seconds back is due now and 3 becomes
    // 4 almost at once.
    serverSays(3, G::timeMgr->getCurrentTime() - 10);  // due this very second
    village.pass(0.1);
    EXPECT_EQ(4, guards->fightComponent->healthLeft());
}

TEST_F(Land, UnlockingTakesGuardsAndWorkAwayAndOpensTheLandBehind) {
    // Counted before the purchase, so guards left behind after the unlocking would spoil the sum
    // below.
    const int nodes = G::layers->object->numChildren();
    EXPECT_EQ("neighbours_locked", land("far")->getLockObj()["type"].text());
    const auto guards = buyEast();
    guards->performAction();
    guards->performAction();

    freeEast();
    village.finishWork();
    EXPECT_EQ(0, timesAsked("attack_enemy_formation"));
    EXPECT_EQ(nodes - 2, G::layers->object->numChildren()) << "the land and its mist";
    EXPECT_EQ(R"([["east",0,0,0]])", writeJson(G::playerState["bought_expansions"]));
    EXPECT_FALSE(G::getTile(5, 2)->isFogged());
    EXPECT_TRUE(land("far")->getLockObj().isNothing());
    EXPECT_EQ(0, land("far")->getNode()->numRenderables()) << "its fog has lifted";
}

TEST_F(Land, CountsForQuestsAlsoWhenItIsFreedAsThePlayerLeaves) {
    std::string freed;
    G::questMgr = make<QuestManager>();
    G::questMgr->init();
    G::questReqDispatcher->registerFunctionOnDispatch(QuestRequirementType::UNLOCK_EXPANSION,
                                                      unowned([&](const std::string& id, int) { freed += id + " "; }));
    buyEast();
    // With another village loading, the quest is still told, while the map about to be replaced is
    // left as it is.
    G::visitMgr->loadingVillage = true;
    freeEast();
    EXPECT_EQ("east ", freed);
    EXPECT_FALSE(land("east")->isUnlocked()) << "the map on screen is about to go";
}

TEST_F(Land, ShowsAVisitorNoGuards) {
    buyEast();
    rebuildIn(GameState::FRIEND_VISIT_MODE);
    EXPECT_FALSE(land("east")->enemyFormation);
    EXPECT_EQ(1, land("east")->getNode()->numRenderables());
    // Back home the guards return at full health, hence four figures.
    rebuildIn(GameState::NORMAL_MODE);
    EXPECT_EQ(4u, land("east")->enemyFormation->figures().size());
    EXPECT_EQ(0, land("east")->getNode()->numRenderables());
}

TEST_F(Land, IsFoughtFromDryGround) {
    // The middle row is preferred. Flooding the tile just returned forces the next choice, and
    // after all three no edge is left to fight from, so no work is queued.
    for (const int row : {1, 2, 0}) {
        const Ref<Tile> edge = land("east")->getWalkableEdgeTile();
        ASSERT_EQ(G::getTile(2, row), edge);
        edge->collides = true;  // water
    }
    const auto guards = buyEast();
    guards->performAction();
    EXPECT_TRUE(G::queueMgr->isIdle());
}

}  // namespace
}  // namespace fern
