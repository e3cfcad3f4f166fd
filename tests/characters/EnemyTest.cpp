/*
 * Exercises enemies on the map and the respawning of enemies, bushes and other objects. Enemies
 * are announced as the server would describe them, then fought through queued steps whose damage
 * and cost are settled when the work is finished. Respawn orders put their outcomes in a queue
 * that results() empties, so a test can compare exactly what would be reported. Visits are played
 * by rebuilding the village in another game state.
 */
#include <set>

#include "characters/enemies/CaesarEnemy.h"
#include "characters/enemies/DefaultEnemy.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/minigame/MinigameManager.h"
#include "core/GameEnum.h"
#include "economy/village/RespawnManager.h"
#include "link/Dispatcher.h"
#include "social/VisitManager.h"
#include "startup/Main.h"
#include "tests/characters/Valley.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern {
namespace {

struct Enemies : Valley {
    static void announce(int column = 2, const char* type = "spy") {
        const Point place = G::getTile(column, 1)->transformedCenter;
        G::enemiesMgr->deserializeEnemy({{"id", G::enemiesMgr->getNextId()},
                                         {"type", type},
                                         {"x", place.x},
                                         {"y", place.y},
                                         {"current_health", 4},
                                         {"max_health", 5}});
    }
    // Takes the newest enemy from the list, so the announcement must have been accepted. While a
    // village is loading the list stays empty and back() would have nothing to return; call
    // announce alone then.
    template<class Kind = DefaultEnemy>
    static Ref<Kind> add(int column = 2, const char* type = "spy") {
        announce(column, type);
        return refCast<Kind>(G::enemiesMgr->enemies().back());
    }
    // Flushing empties the queue, so a second call without new orders gives "null".
    static std::string results() {
        const Value meta = Value::object();
        G::respawnMgr->flushBackendQueue(meta);
        return writeJson(meta["respawned"]);
    }
};

TEST_F(Enemies, KeepTheirHealthAndTheirWaitOverAVisit) {
    const auto hurt = add(), hidden = add(5);
    hurt->performAction();
    village.finishWork();

    G::enemiesMgr->storeEnemies();
    // An enemy announced from here on is not put into the current list, but it is there after the
    // return: the three counted below are hurt, hidden and this one. The enemy met during the
    // visit is destroyed.
    G::visitMgr->loadingVillage = true;
    announce();
    EXPECT_TRUE(G::enemiesMgr->enemies().empty());
    rebuildIn(GameState::FRIEND_VISIT_MODE);
    const auto friends = add();
    EXPECT_TRUE(friends->character);
    rebuildIn(GameState::NORMAL_MODE);
    EXPECT_TRUE(friends->destroyed());

    EXPECT_EQ(3u, G::enemiesMgr->enemies().size());
    EXPECT_EQ(3, hurt->fightComponent->healthLeft());
    EXPECT_FALSE(hidden->character);
    freeEast();
    EXPECT_TRUE(hidden->character);
}

TEST_F(Enemies, FallToOneShotWhileItLasts) {
    const std::string oneShot(GlobalEffects::ONE_SHOT_KILL);
    const auto enemy = add();
    G::globalEffects.push(oneShot);
    enemy->performAction();
    // The blow was queued under the effect, but the effect ends before it lands, so it takes the
    // usual 1 and health goes from 4 to 3.
    G::globalEffects.clear();
    G::effectEnded.dispatch(oneShot);
    village.finishWork();
    EXPECT_EQ(3, enemy->health());

    enemy->performAction();
    G::globalEffects.push(oneShot);
    enemy->performAction();
    EXPECT_EQ(-1, village.gainOf("energy", [&] { village.finishWork(); })) << "the second step finds nobody";
    EXPECT_TRUE(enemy->isDead());
    EXPECT_EQ(2, timesAsked("attack_enemy"));
}

TEST_F(Enemies, FallToABlowThatWasQueuedBeforeTheOneShotKillBegan) {
    const std::string oneShot(GlobalEffects::ONE_SHOT_KILL);
    const auto enemy = add();
    enemy->performAction();
    G::globalEffects.push(oneShot);
    // Tells blows already in the queue about the effect, which has to be active by then.
    G::newEffect.dispatch(oneShot);
    village.finishWork();
    EXPECT_TRUE(enemy->isDead());
}

TEST_F(Enemies, TakeWhatTheBlowDoesThatLandsFirst) {
    const auto enemy = add();
    enemy->performAction({{"id", "shining_sword"}, {"action_count", 0}, {"resource_cost", Value::list()}});
    // The entry at the head stands for a blow of 1, which would leave 3 of the 4 health. The sword
    // lands first and must kill with its own strength.
    enemy->fightComponent->multistepComponent->stepQueue.push_front(1);  // of a worker who is still on the way
    village.finishWork();
    EXPECT_TRUE(enemy->isDead());
}

TEST_F(Enemies, AreNotHurtByAStepThatCannotBePaid) {
    const auto enemy = add();
    G::player->setCharacteristic("sword2", 1);
    enemy->performAction();
    enemy->performAction();
    village.finishWork();
    EXPECT_EQ(3, enemy->health());
    EXPECT_EQ(1, timesAsked("attack_enemy"));
}

TEST_F(Enemies, ReportEveryMinigameThatHasStarted) {
    const auto king = add<CaesarEnemy>(2, "cesar");
    EXPECT_EQ(-2, village.gainOf("sword2", [&] { king->performAction(); }));
    G::minigameMgr->onFinished.dispatch(false, 0);
    EXPECT_EQ(0, timesAsked("attack_minigame"));

    G::minigameMgr->started = true;
    // A lost game reports level 0 even with a score of 0.8, whereas a win at 0.75 gives level 2
    // and removes the king.
    G::minigameMgr->onFinished.dispatch(false, 0.8);
    EXPECT_EQ(R"({"id":1,"attack_result":false,"level":0})", writeJson(village.requests().back()["data"]));
    G::minigameMgr->onFinished.dispatch(true, 0.75);
    EXPECT_EQ(R"({"id":1,"attack_result":true,"level":2})", writeJson(village.requests().back()["data"]));
    EXPECT_TRUE(G::enemiesMgr->enemies().empty());
}

TEST_F(Enemies, NeverGetTheSameTile) {
    add();
    std::set<std::pair<int, int>> places;
    // Nine tiles are open and one is taken, so the two calls yield 5 and 3 places. Places handed
    // out stay reserved although nobody stands there yet, which is why the respawn below fails;
    // destroyEnemies frees them all.
    for (const int amount : {5, 5}) {
        const Value given = G::enemiesMgr->getSpawnEnemyPositions(amount);
        for (const Value& place : given.items())
            EXPECT_TRUE(places.emplace(place["x"].toInt(), place["y"].toInt()).second);
    }
    EXPECT_EQ(8u, places.size());
    G::respawnMgr->respawn("spies", 7, {{"type", "spy"}});
    EXPECT_EQ(R"([["spies",7,false]])", results());
    G::enemiesMgr->destroyEnemies();
    EXPECT_EQ(9u, G::enemiesMgr->getSpawnEnemyPositions(20).size());
}

TEST_F(Enemies, StandInTheOpenWhileThereIsRoom) {
    G::mapBuilder->addObjectsAtTile(*G::getTile(1, 1), readJson(R"([{"type": "growable", "id": "oak"}])"));
    const Value places = G::enemiesMgr->getSpawnEnemyPositions(5);
    for (const Value& place : places.items()) {
        const TileCoords tile = TransformationUtil::getTileCoordsUnderPoint({place["x"].toReal(), place["y"].toReal()});
        // The oak at 1,1 rules out the four tiles with column and row up to 1, which leaves
        // exactly five of the nine.
        EXPECT_TRUE(tile.column > 1 || tile.row > 1) << tile.column << "," << tile.row;
    }
    EXPECT_EQ(5u, places.size());
}

TEST_F(Enemies, AndBushesComeBackWhereThereIsRoom) {
    // Leaves 2,2 as the one tile that does not collide, and so the one place a displaced bush can
    // go.
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) tile->collides = tile != G::getTile(2, 2);
    G::mapBuilder->addObjectsAtTile(*G::getTile(0, 1), readJson(R"([{"type": "growable", "id": "oak"}])"));

    const struct {
        const char *respawner, *uid, *outcome;
        // The cases build on each other. A bush at its own place succeeds, and so does a repeat,
        // as it is there already. The oak on 0,1 sends the next one to 2,2, and after that there
        // is no room. An unusable type, row 99 or an unknown respawner gives false.
        const char* type = "growable";
    } cases[] = {{"bushes", "[0,0]", "false", "cart"}, {"bushes", "[0,0]", "true"},  {"bushes", "[0,0]", "true"},
                 {"bushes", "[0,1]", "[2,2]"},         {"bushes", "[0,1]", "false"}, {"bushes", "[0,99]", "false"},
                 {"unknown", "[1,0]", "false"}};
    for (const auto& each : cases) {
        G::respawnMgr->respawn(each.respawner, readJson(each.uid), {{"type", each.type}, {"id", "bush"}});
        EXPECT_EQ(std::string("[[\"") + each.respawner + "\"," + each.uid + "," + each.outcome + "]]", results());
    }
    EXPECT_EQ("null", results());

    G::getTile(0, 1)->collider->startMovePlaced();
    G::respawnMgr->respawn("bushes", readJson("[0,1]"), {{"type", "growable"}, {"id", "bush"}});
    EXPECT_EQ(R"([["bushes",[0,1],false]])", results()) << "what was lifted from there may come back";
}

TEST_F(Enemies, AndTheDogsCageComeBackAtTheServersWord) {
    const auto order = [](const char* data) { G::dispatcher->dispatchEvent("respawning", readJson(data)); };
    order(R"({"id": "cages", "uid": [2, 2], "state": {"type": "inactive_dog", "state": "cage"}})");
    EXPECT_EQ(R"([["cages",[2,2],true]])", results());
    order(R"({"id": "cages", "uid": [2, 1], "state": {"state": "cage"}})");  // the respawner knows the type
    EXPECT_EQ(R"([["cages",[2,1],true]])", results());
    for (int i = 0; i < 2; ++i) order(R"({"id": "mounds", "uid": [1, 2], "state": {"type": "mound"}})");
    EXPECT_EQ(R"([["mounds",[1,2],true],["mounds",[1,2],true]])", results()) << "it is there already";
}

TEST_F(Enemies, ComeBackOnceThoughBothAMessageAndThePlayerStateOrderIt) {
    G::playerState.set("respawner",
                       readJson(R"([{"id": "spies", "pending": [[1, {"type": "spy"}], [2, {"type": "spy"}]]}])"));
    G::respawnMgr->suspendRespawning();
    // Spy 1 is also pending in the player state, so once respawning resumes and loading completes
    // there must be two spies, not three.
    G::respawnMgr->respawn("spies", 1, {{"type", "spy"}});
    EXPECT_TRUE(G::enemiesMgr->enemies().empty());
    G::respawnMgr->resumeRespawning();
    G::main->loadingBarCompleted.dispatch();
    EXPECT_EQ(2u, G::enemiesMgr->enemies().size());
    EXPECT_TRUE(results().starts_with(R"([["spies",2,{)")) << "the newest first";
}

}  // namespace
}  // namespace fern
