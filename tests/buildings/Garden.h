/*
 * Gives the tests of plants and decorations a small village with its own tables, a fixed clock and
 * known amounts of gold and energy. A test puts objects on the map as if they had been saved,
 * works on them by clicking and letting the hero finish, then reads their state or the requests
 * sent. Managers are reached through G, which the village member sets up, so that member has to
 * exist before anything here is used.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"
#include "world/map/Tile.h"
#include "world/tasks/QueueManager.h"
#include "world/WorldObjectKind.h"

namespace fern {

// A meadow of 6 x 6 tiles from 1, 1, with the hero at 2, 2, and a little of everything that can be planted.
struct Garden : testing::Test {
    // In seconds; saved times such as a plant_time are written relative to it.
    static constexpr std::int64_t start = 1'000'000;

    Garden() {
        // The village is a member and therefore complete before this body runs, so the managers
        // can be used here.
        G::timeMgr->init(start);
        G::player->setCharacteristic("energy", 20);
        G::player->setCharacteristic("gold", 25);
    }

    static Ref<WorldObject> put(const char* type, const char* id, const Value& state = {}, int column = 3,
                                int row = 3) {
        // Goes the way of a loaded map rather than of a purchase. The type must be one that is
        // registered, and an object put without a place lands on 3, 3.
        return WorldObjectKind::find(type)->createFromSaved(column, row, {{"id", id}, {"state", state}});
    }
    // Only for objects that have a state machine.
    static const std::string& stateOf(const Ref<WorldObject>& object) { return object->dfa->getCurrentState(); }

    void work(const Ref<WorldObject>& object) {
        // The click merely starts or queues the work; finishWork lets it run to its end, so
        // callers can check the outcome right away.
        object->onClick();
        village.finishWork();
    }
    // What the server has heard, one word a request; of a visitor's, what it did.
    std::string asked() const {
        std::string words;
        // The requests add up from the start of the test, so a later check names the earlier ones
        // again. A space follows every word, the last one included.
        for (const Value& request : village.requests())
            words += (request["type"] == "friend" ? request["data"] : request)["action"].toText() + " ";
        return words;
    }

    TestVillage village{given()};

private:
    // Static, since it runs while the fixture is still being built. The prices matter to the
    // tests: ten is 10 gold, so the 25 gold of the constructor pay for two such things and leave
    // 5.
    static TestVillage::Given given() {
        Value map = Value::list();
        // Counts through the square from 1, 1 to 6, 6: i = 7 gives 2, 2, where the hero starts.
        for (int i = 0; i < 36; ++i) map.push({{"key", Value::list({1 + i / 6, 1 + i % 6})}, {"value", {}}});
        return {.content = readJson(R"({
            "c_parameters": [{"id": "player_start_position", "value": [2, 2]}],
            "c_resources": [{"id": "gold", "type": "basic"}, {"id": "energy", "type": "basic"}],
            "c_friend_settlement_actions": [{"id": "clean_territory"}, {"id": "fertilize_crop"}],
            "c_purchase_packets": [{"code": "ten", "cost": [["gold", 10]]}, {"code": "rune", "cost": [["premium", 1]]}],
            "c_special_offers": [{"id": "sale", "type": "discount", "targets": [["id", "ten"]], "once": true}],
            "c_crops": [{"id": "empty", "cost": "ten"},
                        {"id": "wheat", "cost": "ten", "sprout_time": 2, "grow_time": 6, "wither_time": 8}],
            "c_fruit_tree": [
                {"id": "apple", "symbol_id": "apple", "cost": "ten", "water_steps": 3, "water_cooldown": 10,
                 "grow_time": 100, "water_cost": [["gold", 1]]},
                {"id": "fig", "symbol_id": "fig", "water_steps": 3, "water_cost": [["gold", 1]]},
                {"id": "lemon", "symbol_id": "lemon", "cost": "rune", "water_steps": 3, "water_cooldown": 10,
                 "grow_time": 100}],
            "c_growable": [
                {"id": "oak", "symbol_id": "oak", "sprout_symbol": "grass", "max_steps": 3, "quest_step": 2,
                 "animation": "cut"},
                {"id": "grass", "symbol_id": "grass", "max_steps": 1}],
            "c_decorations": [
                {"id": "bench", "symbol_id": "bench", "cost": "ten", "behaviour": ["unheard_of"],
                 "sequential_type": "unheard_of"},
                {"id": "box", "symbol_id": "box", "behaviour": ["gift_box"]},
                {"id": "path", "symbol_id": "path", "sequential_type": "path"},
                {"id": "fence", "symbol_id": "fence", "sequential_type": "fence"},
                {"id": "gate", "symbol_id": "gate", "sequential_type": "gate"},
                {"id": "river", "symbol_id": "river", "sequential_type": "river"},
                {"id": "bridge", "symbol_id": "bridge", "sequential_type": "bridge"}]})"),
                .playerState = {{"game_map", map}}};
    }
};

}  // namespace fern
