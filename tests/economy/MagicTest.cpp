/*
 * Checks the two kinds of magic that can be used on plants: changes of state, which the wand picks
 * by itself, and boosts, which are chosen for an action. The tables are written into the village
 * first, and the tests then compare what the managers offer for a target with its state, its id
 * and the gold at hand.
 */
#include "economy/magic/BoostManager.h"
#include "economy/magic/StateChangeManager.h"
#include "tests/buildings/Garden.h"

using namespace fern;

namespace {

struct Magic : Garden {
    Magic() {
        // "ripen" needs a sprout, "nudge" takes any state and shifts the time by 3, and "rye_only"
        // never fits wheat. The wand tries "ripen" before "nudge", as its parameter lists them in
        // that order.
        setTable("c_state_change", R"([
            {"id": "ripen", "target_type": "cropfield", "initial_states": ["sprout"], "target_state": "grown",
             "resource_cost": [["gold", 20]]},
            {"id": "nudge", "target_type": "cropfield", "target_state": "undefined", "target_time_offset": 3,
             "resource_cost": [["gold", 1]]},
            {"id": "rye_only", "target_type": "cropfield", "target_ids": ["rye"]}])");
        setTable("c_parameters",
                 R"([{"id": "wand_mode_default_changes", "value": [["cropfield", ["ripen", "nudge"]]]}])");
        setTable("c_boost", R"([
            {"id": "axe", "target_type": "growable", "target_action": "chop", "action_count": -3},
            {"id": "saw", "target_type": "growable", "target_action": "chop", "action_count": 2},
            {"id": "dear", "target_type": "growable", "target_action": "chop", "resource_cost": [["gold", 99]]},
            {"id": "can", "target_type": "growable", "target_action": "water"}])");
    }

    void setTable(const char* name, const char* rows) { village.setTable(name, readJson(rows).edit()); }
    static std::string idsOf(const Value& rows) {
        std::string ids;
        for (const Value& row : rows.items()) ids += row["id"].toText() + " ";
        return ids;
    }
};

}  // namespace

TEST_F(Magic, TheWandTakesTheFirstChangeThatFitsIfItCanBePaid) {
    // Planted just now, the wheat is not yet a sprout, so only "nudge" fits. Its shift of 3 then
    // makes it one.
    const auto wheat = put("cropfield", "wheat", {{"plant_time", start}});
    EXPECT_EQ("nudge ", idsOf(G::scMgr->getAvailableStateChanges({wheat})));
    EXPECT_EQ("nudge", G::scMgr->getDefaultStateChange(*wheat));
    G::scMgr->changeTargetsState({wheat}, "nudge");
    EXPECT_EQ("sprout", stateOf(wheat));
    EXPECT_EQ(R"({"data":[[3,3]],"state_change":"nudge"})", writeJson(village.requests().back()["data"]));

    EXPECT_EQ("ripen", G::scMgr->getDefaultStateChange(*wheat));
    G::player->setCharacteristic("gold", 19);
    // With 19 gold "ripen" at 20 is out of reach, and the wand gives an empty id instead of
    // falling back on "nudge" for 1.
    EXPECT_EQ("", G::scMgr->getDefaultStateChange(*wheat));
    // A change that cannot be paid leaves the field alone and sends no second request.
    G::scMgr->changeTargetsState({wheat}, "ripen");
    EXPECT_EQ("sprout", stateOf(wheat));
    EXPECT_EQ("state_change ", asked());
}

TEST_F(Magic, BoostsFitTheActionThePurseAndTheStepsLeft) {
    const auto oak = put("growable", "oak", {{"chopped", 0}});
    EXPECT_EQ("axe saw ", idsOf(G::boostMgr->getAvailableBoosts({oak}, "chop")));
    // With one step left, "saw" with its 2 is too much, while "axe" with a negative count still
    // fits.
    EXPECT_EQ("axe ", idsOf(G::boostMgr->getAvailableBoosts({oak}, "chop", 1)));
    // Targets of different types cannot share a boost, and mixing them is an error rather than an
    // empty list.
    EXPECT_THROW(G::boostMgr->getAvailableBoosts({oak, put("decoration", "bench", {}, 5, 5)}, "chop"), Error);
}
