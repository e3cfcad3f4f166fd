/*
 * Gives the content tables one spelling that all code can share, as constants over string
 * literals. The views compare by content, also at compile time, and stay valid for the whole run.
 * KindNames joins some of them into rows that link a kind on the map, its content table and its
 * inventory table. A changed value here therefore changes those lookups too, and has to agree with
 * the names in the content and in saved data.
 */
#pragma once

#include <string_view>

namespace fern {

// The names of the content tables.
struct Tables {
    static constexpr std::string_view ACHIEVEMENT = "c_achievement";
    static constexpr std::string_view ACHIEVEMENT_GROUP = "c_achievement_group";
    static constexpr std::string_view BOOST = "c_boost";
    // KindNames pairs it with the map type "building" and with STASH_BUILDINGS.
    static constexpr std::string_view BUILDINGS = "c_buildings";
    static constexpr std::string_view CHAPTER = "c_chapter";
    static constexpr std::string_view COLLECTION = "c_collection";
    // The value has no "popup" in it, so a search for the constant's words misses the table.
    static constexpr std::string_view COLLECTION_POPUP_POSITIONS = "c_collection_positions";
    static constexpr std::string_view COLLECTOR = "c_collector";
    static constexpr std::string_view COLLECTOR_SHOP = "c_collector_shop";
    static constexpr std::string_view CRAFTING_BUILDING = "c_crafting_building";
    static constexpr std::string_view CRAFTING_RECIPE = "c_crafting_recipe";
    static constexpr std::string_view CREW = "c_crew";
    // Called "cropfield" among the placeable kinds but "plant" among the free gifts. Both rows put
    // it away in STASH_PLANTS.
    static constexpr std::string_view CROPS = "c_crops";
    static constexpr std::string_view CROPS_SHOP = "c_crops_shop";
    static constexpr std::string_view CUSTOM_ACTION = "c_custom_action";
    static constexpr std::string_view DAILY_EVENTS = "c_daily_events";
    static constexpr std::string_view DAILY_REWARDS = "c_daily_rewards";
    // Has the same type and inventory names in both lists of KindNames.
    static constexpr std::string_view DECORATIONS = "c_decorations";
    static constexpr std::string_view DECORATION_SHOP = "c_decoration_shop";
    static constexpr std::string_view DIALOGS = "c_dialogs";
    static constexpr std::string_view DISCOUNT = "c_discount";
    static constexpr std::string_view DISTRIBUTION_BUILDING = "c_distribution_buildings";
    static constexpr std::string_view DISTRIBUTION_SHOP = "c_distribution_shop";
    // One of the names without the "c_" prefix, so the prefix cannot serve to tell whether a
    // string names a table.
    static constexpr std::string_view DOGHOUSE = "doghouse";
    static constexpr std::string_view ENEMY = "c_enemy";
    // Listed among the free gifts but not among the placeable kinds, so KindNames::ofTable returns
    // empty names for it.
    static constexpr std::string_view ENERGY = "c_energy";
    static constexpr std::string_view ENERGY_SLOTS = "c_energy_slots";
    static constexpr std::string_view EXPANSIONS = "c_expansions";
    static constexpr std::string_view FEED_CONTENT = "c_feed_content";
    static constexpr std::string_view FISHING = "c_fishing";
    static constexpr std::string_view FOGED_OBJECTS = "c_foged_object";
    static constexpr std::string_view FREE_GIFTS = "c_free_gifts";
    static constexpr std::string_view FRIEND_SETTLEMENT_ACTIONS = "c_friend_settlement_actions";
    static constexpr std::string_view FRIEND_SLOTS = "c_friend_slots";
    // The map type is the same word without the prefix, "fruit_tree". That does not hold for every
    // kind: "c_crops" goes with "cropfield".
    static constexpr std::string_view FRUIT_TREE = "c_fruit_tree";
    static constexpr std::string_view FRUIT_TREE_SHOP = "c_fruit_tree_shop";
    static constexpr std::string_view GACHA_COLLECTIONS = "c_gacha_collections";
    static constexpr std::string_view GACHA_IMAGES = "c_gacha_images";
    static constexpr std::string_view GROUPS = "c_group";
    // KindNames::ofTable finds its row, while ofGift returns empty names for it on purpose.
    static constexpr std::string_view GROWABLE = "c_growable";
    static constexpr std::string_view HAPPINESS = "c_happiness";
    static constexpr std::string_view HERO = "c_hero";
    // Constant and value are spelled differently: HEROS here, "heroes" in the table's name.
    static constexpr std::string_view HEROS_SHOP = "c_heroes_shop";
    static constexpr std::string_view HERO_BUILDING = "c_hero_building";
    static constexpr std::string_view HERO_PRODUCTION = "c_hero_production";
    static constexpr std::string_view IAP_SHOP = "c_iap_shop";
    static constexpr std::string_view INDICATOR_ANIMATION = "c_indicator_animation";
    static constexpr std::string_view LANGUAGES = "c_languages";
    static constexpr std::string_view LEVEL = "c_level";
    static constexpr std::string_view LOCKS = "c_locks";
    static constexpr std::string_view MEMORY_PARAMETERS = "c_memory_parameters";
    static constexpr std::string_view MILESTONES = "c_milestone";
    static constexpr std::string_view MINIGAME_RANKS = "c_minigame_ranks";
    static constexpr std::string_view NEWS = "c_news";
    static constexpr std::string_view NOTIFICATION = "c_notification";
    static constexpr std::string_view OBJECT_MASK = "c_object_mask";
    // Differs from the next name only by the prefix, so mixing up the two still gives a valid
    // table name.
    static constexpr std::string_view PARAMETERS = "c_parameters";
    static constexpr std::string_view PARAMETERS_OF_MAP = "parameters";  // the village of a new player
    static constexpr std::string_view PREMIUM_POPUP = "c_premium_popup";
    static constexpr std::string_view PRODUCTION_SHOP = "c_production_shop";
    static constexpr std::string_view PURCHASE_PACKETS = "c_purchase_packets";
    static constexpr std::string_view QUESTS = "c_quest";
    static constexpr std::string_view RANKING_REWARDS = "c_ranking_rewards";
    static constexpr std::string_view RECIPE = "c_recipe";
    static constexpr std::string_view RESOURCES = "c_resources";
    static constexpr std::string_view RESOURCES_MULTI = "c_resources_multi";
    // The value says energy, not resource. It is a different table from ENERGY, "c_energy", and
    // from RESOURCES, "c_resources".
    static constexpr std::string_view RESOURCE_SHOP = "c_energy_shop";
    static constexpr std::string_view RESPAWNERS = "c_respawners";
    static constexpr std::string_view REWARD_PACKETS = "c_rewards";
    static constexpr std::string_view ROULETTE = "c_roulette";
    static constexpr std::string_view SHARE_REWARDS = "c_share_rewards";
    static constexpr std::string_view SHOP_TABLES = "c_shop_tables";
    static constexpr std::string_view SOUND = "c_sound";
    static constexpr std::string_view SPECIAL_OFFERS = "c_special_offers";
    static constexpr std::string_view SPECIAL_OFFERS_CATEGORIES = "c_special_offers_categories";
    static constexpr std::string_view SPECIAL_SHOP = "c_special_shop";
    static constexpr std::string_view SPRITE = "c_sprite";
    // What the constants call a stash is an inventory in the values. STASH_FIRST_PAGE_RESOURCES is
    // the exception.
    static constexpr std::string_view STASH_BUILDINGS = "c_inventory_buildings";
    static constexpr std::string_view STASH_DECORATIONS = "c_inventory_decorations";
    // Belongs to ENERGY in the free gifts only, so a search of the placeable kinds by this
    // inventory finds nothing.
    static constexpr std::string_view STASH_ENERGY = "c_inventory_energy";
    static constexpr std::string_view STASH_FIRST_PAGE_RESOURCES = "stash_first_page_resources";
    static constexpr std::string_view STASH_GIFTS = "c_inventory_gifts";
    // Shared by crops, fruit trees and growables, so it does not identify a kind by itself. A
    // plain search would stop at the first row, "cropfield". KindNames::ofHolding therefore goes
    // by the specific type here: with "c_fruit_tree" it returns the row of "fruit_tree".
    static constexpr std::string_view STASH_PLANTS = "c_inventory_plants";
    static constexpr std::string_view STASH_POTIONS = "c_inventory_potions";
    static constexpr std::string_view STASH_RESOURCES = "c_inventory_resources";
    static constexpr std::string_view STASH_TABLES = "c_inventory_tables";
    static constexpr std::string_view STATE_CHANGE = "c_state_change";
    static constexpr std::string_view STONEHENGE = "stonehenge";
    static constexpr std::string_view TOP_PANEL_POPUP = "c_top_panel_popups";
    static constexpr std::string_view TRADING_BUILDINGS = "c_trading_buildings";
    static constexpr std::string_view TRADING_ITEMS = "c_trading_items";
    static constexpr std::string_view TROPHY_TREE = "trophy_tree";
    static constexpr std::string_view TUTORIAL_PARAMS = "c_tutorial_params";
    static constexpr std::string_view TUTORIAL_QUEST = "c_tutorial_quest";
    static constexpr std::string_view TUTORIAL_STEP = "c_tutorial_step";
    static constexpr std::string_view URL = "c_url";
};

}  // namespace fern
