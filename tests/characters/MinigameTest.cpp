/*
 * Plays short rounds against a single spawn point and checks the text that each round reports at
 * its end. The fixture hands entries, parameters and the point to the shared manager and starts
 * it; the manager's finish signal fills a string with outcome and progress, which the tests
 * compare after letting village time pass.
 */
#include <gtest/gtest.h>

#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/MinigameCharacter.h"
#include "characters/minigame/MinigameManager.h"
#include "characters/minigame/Spawn.h"
#include "core/G.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// One point, and foes of 4 health that stay up for 2 seconds.
class Minigame : public testing::Test {
protected:
    void begin(const char* entries, const MinigameManager::Params& params) {
        round().prepareEnemies(readJson(entries));
        round().prepareParams(params);
        round().addSpawn(point);
        round().onFinished.add(unowned(
            [this](bool won, double progress) { result = (won ? "won " : "lost ") + Value(progress).toText(); }));
        round().start();
        // The foe has to be up before a test goes on, because point->enemy() is dereferenced right
        // after begin().
        village.pass(0.2);
    }
    // This body runs before the members are destroyed, so the round lets go while the point and
    // the village still exist.
    ~Minigame() override { round().clear(); }
    static MinigameManager& round() { return *G::minigameMgr; }

    TestVillage village{{.content = readJson(R"({"c_enemy": [{"id": "foe", "symbol_id": "foe", "max_health": 4}]})")}};
    const Ref<minigame::Spawn> point = make<minigame::Spawn>(minigame::Spawn::Transform{0, 0, 1, 0, 0, 0, 0, 1});
    std::string result;
};

constexpr const char* foes = R"([["foe", 1, 2, 0, false]])";

}  // namespace

TEST_F(Minigame, EndsByItsRules) {
    // A hit of 4 gives a progress of 4 / 2 = 2 or 4 / 8 = 0.5, the fourth parameter being the
    // divisor; a divisor of 0 still reports 0. With -1 as the third, a foe left alone loses, but
    // crew left alone wins.
    const struct {
        const char* entries;
        MinigameManager::Params params;
        bool hitsTheFirst;
        const char* result;
    } cases[] = {
        {foes, {3, 4, 1, 2, 10}, true, "won 2"},
        {foes, {9, 4, 4, 8, 2}, true, "lost 0.5"},  // just the required health is not enough
        {foes, {9, 4, 3, 8, 2}, true, "won 0.5"},
        {foes, {1, 4, -1, 8, 10}, false, "lost 0"},
        {R"([["crew", 1, 2, 0, true]])", {1, 4, -1, 8, 10}, true, "lost 0"},
        {R"([["crew", 1, 2, 0, true]])", {1, 4, -1, 8, 10}, false, "won 0"},
        {R"([["foe", 0, 2, 0, false]])", {1, 4, 0, 0, 1}, false, "lost 0"},
    };
    for (const auto& c : cases) {
        begin(c.entries, c.params);
        if (c.hitsTheFirst) point->enemy()->hit(4);
        village.pass(11);
        // Emptying the string keeps one case's outcome from passing for the next one's.
        EXPECT_EQ(c.result, std::exchange(result, ""));
    }
}

TEST_F(Minigame, AFreezeOutlastsAPause) {
    begin(foes, {1, 4, 0, 8, 30});
    EXPECT_FALSE(round().boostMgr->addBoost({{"id", "cake"}}));
    round().boostMgr->addBoost({{"id", "mana"}, {"duration", 8}, {"resource_cost", Value::list()}});
    round().boostMgr->activateBoost("mana");
    round().pause();
    // The 20 paused seconds must not use up the freeze of 8: after 7.5 more the round still runs,
    // after 11.5 it is over.
    village.pass(20);
    round().resume();
    village.pass(7.5);
    EXPECT_EQ("", result);
    village.pass(4);
    EXPECT_EQ("lost 0", result);
}
