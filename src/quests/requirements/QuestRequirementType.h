/*
 * Names the action types by which reports and listeners find each other in
 * QuestRequirementDispatcher. The constants are compile-time views of literals, so they can serve
 * as map keys without being copied. They are compared by their characters, so a type read from
 * content at run time matches the constant of the same spelling. A new type has to be added to
 * getAllTypes as well.
 */
#pragma once

#include <span>
#include <string_view>

namespace fern {

// The kinds of actions that quests, achievements and locks can count, as content spells them.
struct QuestRequirementType {
    // The text is the contract with content: changing it cuts off the records that use the old
    // spelling, while the constant's own name can change freely.
    static constexpr std::string_view CLEAN_TERRITORY = "clean_territory";
    static constexpr std::string_view BUILD_BUILDING = "build_building";
    static constexpr std::string_view FINISH_BUILDING = "finish_building";
    static constexpr std::string_view BUY_DECORATION = "buy_decoration";
    static constexpr std::string_view PLANT_CROP = "plant_crop";
    static constexpr std::string_view PLANT_TREE = "plant_tree";
    static constexpr std::string_view HARVEST_CROP = "harvest_crop";
    static constexpr std::string_view HARVEST_TREE = "harvest_tree";
    static constexpr std::string_view WATER_TREE = "water_tree";
    static constexpr std::string_view WATER_GROWABLE = "water_growable";
    static constexpr std::string_view MOVE_OBJECT = "move_object";
    static constexpr std::string_view HIDE_IN_STASH = "hide_in_stash";
    static constexpr std::string_view PLACE_FROM_STASH = "place_from_stash";
    static constexpr std::string_view RESTOCK_DISTRIBUTION = "restock_distribution";
    static constexpr std::string_view COLLECT_FROM_DISTRIBUTION = "collect_from_distribution";
    static constexpr std::string_view COLLECT_FROM_COLLECTOR = "collect_from_collector";
    static constexpr std::string_view PREPARE_RECIPE = "prepare_recipe";
    static constexpr std::string_view COMPLETE_COLLECTION = "complete_collection";
    static constexpr std::string_view DEFEAT_ENEMY = "defeat_enemy";
    static constexpr std::string_view DEFEAT_FORMATION = "defeat_formation";
    // Reported through updateHeroProductionReqs with the hero's id as the object. Listeners that
    // also need the production use registerHeroFunction instead.
    static constexpr std::string_view SEND_HERO_TO_WORK = "send_hero_to_work";
    static constexpr std::string_view WAND_ACTION = "wand_action";
    static constexpr std::string_view UNLOCK_EXPANSION = "unlock_expansion";
    static constexpr std::string_view GET_RESOURCE = "get_resource";
    static constexpr std::string_view SPEND_RESOURCE = "spend_resource";
    // The object reported with this type is compared with a quest's id by the triggers that wait
    // for an "end".
    static constexpr std::string_view QUESTS_FINISHED = "quests_finished";
    // The counterpart for triggers that wait for a "start".
    static constexpr std::string_view QUESTS_STARTED = "quests_started";
    static constexpr std::string_view DO_ACTION = "do_action";
    static constexpr std::string_view SPECIAL_ACTION = "special_action";
    // Here the text is not the constant's name in lower case, so search content for "group", not
    // for "group_action".
    static constexpr std::string_view GROUP_ACTION = "group";
    static constexpr std::string_view TIME_PASSED = "time_passed";
    static constexpr std::string_view WAND_CROP = "wand_crop";
    static constexpr std::string_view OPEN_URL = "open_url";
    static constexpr std::string_view CUSTOM_ACTION = "custom_action";
    static constexpr std::string_view CRAFT_ITEM = "craft_item";
    static constexpr std::string_view USE_BOOST = "use_boost";
    static constexpr std::string_view USE_STATE_CHANGE = "use_state_change";
    static constexpr std::string_view SELL_FROM_STASH = "sell_from_stash";
    static constexpr std::string_view CATCH_FISH = "catch_fish";
    static constexpr std::string_view USE_POTION = "use_potion";
    static constexpr std::string_view BUY_PACKAGE = "buy_package";
    static constexpr std::string_view BOOST_BUILDING = "boost_building";
    static constexpr std::string_view REVIVE_CROP = "revive_crop";
    static constexpr std::string_view FERTILIZE_CROP = "fertilize_crop";

    // Holds each constant above once. The dispatcher accepts no type outside this list.
    static std::span<const std::string_view> getAllTypes();
};

}  // namespace fern
