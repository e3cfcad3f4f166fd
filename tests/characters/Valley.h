/*
 * Supplies a small world with known content, clock and purse for tests of expansions, tasks and
 * minigames. The content and the saved map go into the village as it is constructed; the
 * constructor then sets the time and the player's means. Tests read back the requests sent to the
 * server, and can rebuild the world in another mode or unlock the neighbouring land through the
 * helpers.
 */
#pragma once

#include <algorithm>
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/tasks/QueueManager.h"

namespace fern {

// A village of 3 x 3 tiles in the map's corner, with the hero in its middle. Beside it lies "east", which is guarded by
// tiers of 2, 0, 1 and 3 points, and behind that "far".
struct Valley : testing::Test {
    static constexpr std::int64_t start = 1'000'000;

    // The village member is constructed before this body runs, so the values set here replace
    // those it began with. At a minigame_cost of 5, the 20 energy pay for four rounds.
    Valley() {
        G::timeMgr->init(start);
        G::player->setCharacteristic("energy", 20);
        G::player->setCharacteristic("sword2", 20);
    }

    int timesAsked(std::string_view action) const {
        return int(
            std::ranges::count_if(village.requests(), [&](const Value& one) { return one["action"] == action; }));
    }
    // The old village and state must be left before the mode changes and the world is built again.
    // The new one is built from the player state as it is now, not from given(), so what a test
    // has changed there carries over.
    static void rebuildIn(GameState::Mode mode) {
        G::gameMgr->destroyVillage();
        G::stateMgr->leaveVillage();
        G::stateMgr->changeState(mode);
        G::gameMgr->initGame(G::playerState["game_map"], G::playerState["bought_expansions"]);
    }
    static void freeEast() {
        // The tile at 99, 0 lies outside all three expansions. The loop adds the nine tiles of
        // "east": i = 5 gives 3 + 5 / 3 = 4 and 5 % 3 = 2.
        Value tiles = readJson("[[[99, 0], {}]]");
        for (int i = 0; i < 9; ++i) tiles.push(Value::list({Value::list({3 + i / 3, i % 3}), Value::object()}));
        G::mapBuilder->unlockExpansion("east", tiles);
    }

    TestVillage village{given()};

private:
    static TestVillage::Given given() {
        Value map = Value::list();
        // Saved tiles are key and value objects, unlike the pairs that unlockExpansion() takes.
        // The keys run from 0, 0 to 2, 2, which makes the start position 1, 1 the middle.
        for (int i = 0; i < 9; ++i) map.push({{"key", Value::list({i / 3, i % 3})}, {"value", {}}});
        // The points of the tiers are summed health: two spies of 1, nobody, one spy of 1, and a
        // cesar of 3.
        return {.content = readJson(R"({
            "c_parameters": [{"id": "player_start_position", "value": [1, 1]},
                             {"id": "minigame_cost", "value": [["energy", 5]]},
                             {"id": "minigame_win_steps", "value": [0.5, 0.75, 1]}],
            "c_resources": [{"id": "energy", "type": "basic", "img": "energy"}, {"id": "sword2", "img": "sword"}],
            "c_enemy": [{"id": "spy", "symbol_id": "tooltip_spy", "max_health": 1, "cost_per_hit": [["sword2", 1]]},
                        {"id": "cesar", "symbol_id": "tooltip_cesar", "max_health": 3, "cost_per_hit": [["sword2", 2]]}],
            "c_growable": [{"id": "bush", "symbol_id": "bush", "max_steps": 1},
                           {"id": "oak", "symbol_id": "oak", "max_steps": 1}],
            "c_respawners": [{"id": "spies", "type": "enemy"}, {"id": "bushes", "type": "growable", "object_id": "bush"},
                              {"id": "cages", "type": "inactive_dog"},
                              {"id": "mounds", "type": "mound", "object_id": "mound"}],
            "c_expansions": [
                {"id": "base", "anchor_point": [0, 0], "width": 3, "height": 3},
                {"id": "east", "anchor_point": [3, 0], "width": 3, "height": 3, "refill_time": 10,
                 "cost_per_hit": [["sword2", 1]], "tier1": [["spy", [0, 0, 1]], ["spy", [0, 1, 1]]], "tier2": [],
                 "tier3": [["spy", [1, 1, 1]]], "tier4": [["cesar", [2, 2, -1]]]},
                {"id": "far", "anchor_point": [6, 0], "width": 2, "height": 3}]})"),
                .playerState = {{"game_map", map}}};
    }
};

}  // namespace fern
