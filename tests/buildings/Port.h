/*
 * Adds a trading harbour and its tables to the town and lets a test play both the player, who
 * opens the port or visits a friend, and the server, whose messages are dispatched locally. A test
 * calls open before it uses building or harbour, because that call fills both; harbour is the
 * behaviour of the same building, so the two change together. Moments are reckoned from the
 * current clock, which keeps the helpers usable after time has passed.
 */
#pragma once

#include "buildings/harbour/TradingBuilding.h"
#include "link/Dispatcher.h"
#include "social/VisitManager.h"
#include "tests/buildings/Town.h"

namespace fern {

// The town with a harbour. Its ship is away for 100 seconds, the last 20 of them in sight, and stays for 200.
struct Port : Town {
    Port() {
        const Value tables = readJson(R"({
            "clips": [{"id": "ship"}, {"id": "crate"}, {"id": "tooltip_blue_box"}],
            "c_parameters": [{"id": "trading_items_max_ask_count", "value": 1},
                             {"id": "trading_item_include_level", "value": 2}],
            "c_resources": [{"id": "gold"}, {"id": "xp"}, {"id": "premium"},
                            {"id": "wood", "sell_price": 4, "code": "runes"}, {"id": "food", "sell_price": 6}],
            "c_state_change": [{"id": "complete_work", "target_time_offset": 0, "resource_cost": [["premium", 1]]}],
            "c_buildings": [{"id": "port", "symbol_id": "port", "building_type": "c_trading_buildings", "cost": "ten"}],
            "c_trading_items": [{"id": "logs", "item": "wood", "level": [1, 99], "xp": 3},
                                {"id": "meals", "item": "food", "level": [1, 99], "xp": 5}],
            "c_trading_buildings": [{
                "id": "port", "merchant_multiplier": 1, "package_multiplier": 1, "return_duration": 100, "load_time": 200,
                "anim_params": ["ship", ["1", [0, 8]], ["1", [0, 0]], ["1", [0, 4]], [0, 0], "crate"],
                "state_after_finish": ["moving", ["loading", 20]], "popup_params": ["waves"],
                "finish_reward": [[0, "premium"], [0, "gold"], [0, "xp"], [0, "anchor"], [0, "food"]]}]})");
        for (const auto [table, rows] : tables.members())
            village.setTable(table, {rows.items().begin(), rows.items().end()});
    }

    static std::int64_t now() { return G::timeMgr->getCurrentTime(); }
    static Value crates() { return readJson(R"([[1, "wood", 10, false, true], [2, "food", 20, false, false]])"); }
    // A port is loaded on the default tile, so an earlier one has to go first. The saved data
    // holds two pairs, the moment of arrival and the crates, each behind an empty string. With
    // arrivesIn at 15 the ship is due 15 seconds from now, within the 20 it spends in sight.
    void open(int arrivesIn) {
        if (building) building->destroy();
        building =
            load("port", "moving", Value::list({Value::list({"", now() + arrivesIn}), Value::list({"", crates()})}));
        harbour = as<TradingBuilding>(building);
    }
    static void visit() {
        G::visitMgr->visiteeId = "ann";
        G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    }
    static void hear(const char* message, const Value& data) { G::dispatcher->dispatchMgr->dispatch(message, data); }
    // The 100 seconds match return_duration in the table above.
    static void hearNextTrip() {
        hear("trading_building_update", {{"items", crates()}, {"start_loading", now() + 100}});
    }

    Ref<Building> building;
    Ref<TradingBuilding> harbour;
};

}  // namespace fern
