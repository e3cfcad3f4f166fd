/*
 * Builds the village that the economy's tests start from and reads back what became of it. Content
 * tables and the player's amounts go into village together, and held and asked then show the two
 * outcomes of a purchase: the amounts left and the requests sent. GoogleTest makes a new fixture
 * for every test, so each begins with a village built anew.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/G.h"
#include "economy/Player.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"

namespace fern {

// A player of level 3 with 100 gold, and a few things to buy.
struct Purse : testing::Test {
    static int held(std::string_view id) { return TestVillage::amountOf(id); }

    // The data of the requests with this action, as JSON.
    std::string asked(std::string_view action) const {
        // The texts are joined with nothing between them, and no matching request gives an empty
        // string. An expected text thus fixes both the number and the order of the requests.
        std::string all;
        for (const Value& request : village.requests())
            if (request["action"] == action) all += writeJson(request["data"]);
        return all;
    }

    // Several numbers hang together. 95 food of 100 leaves room for 5, the max_energy of 35 equals
    // the 30 of level 3 plus the 5 of feast, and xp stands at the 300 of level 3 with 400 needed
    // next. A hen costs an egg and an egg a hen, so a price followed through its parts comes back
    // to its start.
    TestVillage village{{.content = readJson(R"({
        "c_parameters": [{"id": "minimum_price", "value": 1}, {"id": "maximum_pez", "value": 5}],
        "c_resources": [
            {"id": "gold", "type": "basic", "code": "one_gold"}, {"id": "premium"}, {"id": "xp"}, {"id": "energy"},
            {"id": "food", "limit": 100, "img": "loaf"},
            {"id": "plank", "type": "inventory", "code": "one_plank", "alternative_cost": true},
            {"id": "nail", "type": "ingame_special", "code": "one_nail"},
            {"id": "hen", "code": "one_hen"}, {"id": "egg", "code": "one_egg"}],
        "c_purchase_packets": [
            {"code": "one_gold", "cost": [["premium", 1]]},
            {"code": "one_plank", "cost": [["premium", 10]], "alternative_cost": [["heart", 3]]},
            {"code": "one_nail", "cost": [["gold", 20]], "alternative_cost": "undefined"},
            {"code": "one_hen", "cost": [["egg", 1]]}, {"code": "one_egg", "cost": [["hen", 1]]},
            {"code": "bench", "cost": [["gold", 30], ["food", 5]], "item_table": "c_decorations"}],
        "c_special_offers": [
            {"id": "sale", "type": "discount", "category": "coupon", "targets": [["id", "one_nail"]], "once": true},
            {"id": "other", "type": "discount", "category": "coupon", "targets": []}],
        "c_special_offers_categories": [{"id": "coupon", "limit": 1}],
        "c_level": [
            {"id": "1"}, {"id": "2"}, {"id": "3", "xp_needed": 300, "max_energy": 30},
            {"id": "4", "xp_needed": 400, "max_energy": 40, "energy_bonus": 2},
            {"id": "5", "xp_needed": 450, "max_energy": 41, "energy_bonus": 3}],
        "c_energy": [{"id": "feast", "max_energy_bonus": 5}],
        "c_buildings": [{"id": "mill", "building_type": "c_crafting_building", "img": "sails"}],
        "c_decorations": [{"id": "bench"}],
        "c_fishing": [{"id": "carp", "rewards": [{"type": "food", "amount": 2}, {"type": "gold", "amount": 1}]}],
        "c_recipe": [{"id": "rain", "img": "flask"}],
        "c_roulette": [{"label": "luck", "elements": [["gold"], [["bench", "c_inventory_decorations"]]]}]})"),
                         .playerState = readJson(R"({"characteristics": [
        {"name": "gold", "amount": 100}, {"name": "food", "amount": 95}, {"name": "level", "amount": 3},
        {"name": "xp", "amount": 300}, {"name": "xp_for_next_level", "amount": 400},
        {"name": "energy", "amount": 10}, {"name": "max_energy", "amount": 35}]})")}};
};

}  // namespace fern
