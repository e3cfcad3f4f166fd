/*
 * Extends the garden with tables for stores, workshops, a hero's hut and a market, and with
 * helpers to place and inspect them. The constructor reads the tables from one JSON text and hands
 * them to the village, so they are in place before a test loads or buys anything. load restores a
 * building from a saved state, buy takes the path of a purchase, and as and signOf look at the
 * behaviour and the indicator of the result.
 */
#pragma once

#include "buildings/Building.h"
#include "economy/village/BuildingManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "tests/buildings/Garden.h"
#include "world/placement/BuyPlacement.h"

namespace fern {

// The garden, with a building of each type to put there. Each covers one tile.
struct Town : Garden {
    Town() {
        const Value tables = readJson(R"({
            "c_parameters": [{"id": "boost_percentage", "value": 0.25}, {"id": "craft_now_discount", "value": 0.5},
                             {"id": "minimum_price", "value": 1}],
            "c_resources": [{"id": "gold"}, {"id": "energy"}, {"id": "food"}, {"id": "premium"},
                            {"id": "wood", "code": "runes"}],
            "c_friend_settlement_actions": [{"id": "distribution_boosted"}, {"id": "collect_distribution_building"}],
            "c_purchase_packets": [{"code": "ten", "cost": [["gold", 10]]}, {"code": "runes", "cost": [["premium", 4]]}],
            "c_buildings": [
                {"id": "inn", "building_type": "c_distribution_buildings", "cost": "ten", "final_step": 2,
                 "completition_cost": [["wood", 5]], "stashable": true, "sell_price": 1},
                {"id": "mill", "building_type": "c_crafting_building", "cost": "ten", "final_step": 1,
                 "completition_cost": ["friend", 1, 2, 3], "stashable": true},
                {"id": "magic_cauldron", "building_type": "c_crafting_building", "cost": "ten", "final_step": 0},
                {"id": "hut", "building_type": "c_hero_building"},
                {"id": "market", "building_type": "market", "cost": "runes"},
                {"id": "ruin", "building_type": "unheard_of"}],
            "c_distribution_buildings": [{"id": "inn", "capacity": 20, "distribution_time": 100,
                                          "rewards": [{"type": "sword2"}, {"type": "premium"}]}],
            "c_crafting_recipe": [{"id": "plank", "indicator": "plank", "prepare_time": 60,
                                   "ingredients": [["wood", 5], ["premium", 1]]}],
            "c_hero": [{"id": "ann", "symbol_id": "ann"}],
            "c_hero_building": [{"id": "hut", "hero": "ann"}],
            "c_hero_production": [{"id": "weed", "hero": "ann", "time": 30}],
            "c_collection": [{"id": "shells", "completion_time": 20}]})");
        // The rows are edited in place, so this has to come before the tables are handed over
        // below.
        for (Value row : tables["c_buildings"].items()) row.set("symbol_id", row["id"]);
        for (const auto [table, rows] : tables.members())
            village.setTable(table, {rows.items().begin(), rows.items().end()});
        // The workshop test's sums start from these 10: a plank bought entirely with premium costs
        // 11, just out of reach.
        G::player->setCharacteristic("premium", 10);
    }

    // Buildings that exist at the same time need different columns, since they share a row and
    // cover a tile each. The state is a saved one, so the building may end up in another: an inn
    // saved as stocked long ago comes back ready to collect.
    static Ref<Building> load(const char* id, std::string_view state = "idle", const Value& data = {}, int column = 3) {
        return refCast<Building>(put("building", id, {{"state_id", state}, {"data", data}}, column));
    }
    static Ref<Building> buy(const char* id) {
        const auto building = make<Building>(id, false);
        // Column 4, row 4 lies off the row that load uses, so a bought building does not meet a
        // loaded one.
        building->onBought({4, 4}, BuyPlacementTypes::BUILDING);
        return building;
    }
    template<class Behaviour>
    static Ref<Behaviour> as(const Ref<Building>& building) {
        return refCast<Behaviour>(building->buildingBehaviour);
    }
    // An empty string means that no sign is visible, even if the indicator has a name.
    static std::string signOf(const Ref<Building>& building) {
        return building->hudIndicator->visible() ? building->hudIndicator->getName() : "";
    }
};

}  // namespace fern
