/*
 * Gives names to the exact strings by which the game recognises resources, building states, map
 * objects, effects and commands. Code compares or sends the values, so a constant can be renamed
 * freely, but a changed value no longer matches what the server or the content uses. Comparisons
 * are sensitive to case and cover the whole word. The structs only group the names and need no
 * instances.
 */
#pragma once

#include <string_view>

// The words that the game shares with its server and its content.
namespace fern {

// Static constexpr members are implicitly inline, so many sources can include them without
// clashing definitions. The views point at literals, which live as long as the program.
struct GameEnum {
    // --- Characteristics of the player
    static constexpr std::string_view GOLD = "gold";
    static constexpr std::string_view PREMIUM = "premium";
    // Also the id of a boost: `BoostManager` looks up this word, `WAND` and `MAGIC_SWORD` in its
    // table, so a resource and a boost can share one word.
    static constexpr std::string_view HEART = "heart";
    static constexpr std::string_view FOOD = "food";
    static constexpr std::string_view WOOD = "wood";
    // The word differs from the name: searching the content for "wand" will not find what this
    // constant matches.
    static constexpr std::string_view WAND = "mana";
    // Not to be mixed up with `MAGIC_SWORD`, which is a separate word and the one that the boosts
    // use.
    static constexpr std::string_view SWORD = "sword2";
    static constexpr std::string_view MAGIC_SWORD = "magic_sword";
    static constexpr std::string_view BONE = "bone";
    static constexpr std::string_view ANCHOR = "anchor";
    static constexpr std::string_view CLICK_REWARD_TOKEN = "click_reward_token";
    // The value carries a suffix that the name lacks, so "happiness" alone does not match.
    static constexpr std::string_view HAPPINESS = "happiness_proper";
    static constexpr std::string_view XP = "xp";
    static constexpr std::string_view LEVEL = "level";
    static constexpr std::string_view XP_FOR_NEXT_LEVEL = "xp_for_next_level";
    static constexpr std::string_view CURRENT_LEVEL_XP_NEEDED = "current_level_xp_needed";
    static constexpr std::string_view ENERGY = "energy";
    static constexpr std::string_view MAX_ENERGY = "max_energy";
    static constexpr std::string_view ENERGY_REPLENISH_TIME = "energy_replenish_time";

    // --- Ids, types, states and actions
    static constexpr std::string_view CAULDRON = "magic_cauldron";
    // This word is also the beginning of the next one. A test for a prefix would take both states
    // for the same, so compare the whole text.
    static constexpr std::string_view BUILDING_NOT_BUILDED = "not_builded";
    static constexpr std::string_view BUILDING_NOT_BUILDED_WITH_FRIENDS = "not_builded_with_friends";
    static constexpr std::string_view INGAME_SPECIAL = "ingame_special";
    static constexpr std::string_view INVENTORY = "inventory";
    // The three states from here on are separate words, so a building's state equals at most one
    // of them.
    static constexpr std::string_view BUILDING_IDLE_STATE = "idle";
    static constexpr std::string_view BUILDING_WORKING_STATE = "working";
    static constexpr std::string_view BUILDING_READY_TO_COLLECT_STATE = "ready_to_collect";
    static constexpr std::string_view MARKET = "market";
    static constexpr std::string_view MENHIR = "menhir";
    static constexpr std::string_view DOGHOUSE = "doghouse";
    static constexpr std::string_view NEIGHBOURS = "neighbours";
    // `Config::convertToPortalPartner` passes this id through without the partner prefix. If the
    // value changed, the tutor would be treated like an ordinary friend.
    static constexpr std::string_view TUTOR_ID = "vek-quorvel";
    static constexpr std::string_view GROWABLE_CLEARED = "growable_cleared";
    static constexpr std::string_view ENEMY_HIT = "enemy_hit";
    static constexpr std::string_view ENEMY_FORMATION_HIT = "enemy_formation_hit";
    // An id of its own, not derived from `MARKET`; changing one leaves the other as it is.
    static constexpr std::string_view MARKET_EXPANSION_ID = "exp_18";
    static constexpr std::string_view ARROW_SHOW_PATH = "tooltip_arrow_tutorial";
};

// The classes of map objects, by which `ObjectManager` lists them.
struct ObjectType {
    // These are written in capitalised words, unlike the lower case with underscores elsewhere
    // here.
    static constexpr std::string_view SQUIRREL_BOX = "SquirrelBox";
    static constexpr std::string_view BUILDING = "Building";
    // The value is longer than the name: "Crop" alone matches nothing.
    static constexpr std::string_view CROP = "CropField";
    static constexpr std::string_view FRUIT_TREE = "FruitTree";
    static constexpr std::string_view GROWABLE = "Growable";
    static constexpr std::string_view DECORATION = "Decoration";
};

// What may stand in `G::globalEffects`.
struct GlobalEffects {
    // `G::isEffectActive` takes such a word and looks for an equal entry in the list, so a
    // misspelt one just counts as inactive.
    static constexpr std::string_view ONE_SHOT_KILL = "one_shot_kill";
    static constexpr std::string_view ENERGY_DISCOUNT = "energy_discount";
    static constexpr std::string_view ALLOW_NOTIFICATIONS = "allow_notifications";
    // Name and value order their words differently, so search for the value when following this
    // effect through data.
    static constexpr std::string_view NOTIFICATION_REWARD = "notification_allow_premium";
    static constexpr std::string_view FACEBOOK_TEASE_REWARD = "facebook_tease_reward";
};

// Work on map objects, named as the request that reports it.
struct WorldObjectCommandEnum {
    static constexpr std::string_view COLLECT_SQUIRREL_EXTRA_REWARD = "collect_squirrel_extra_reward";
    static constexpr std::string_view FREE_SQUIRRELS = "free_squirrels";
    static constexpr std::string_view BUILD_PROGRESS = "build_progress";
    // Differs from `VISIT_FRIEND` below, which is a command of its own with another word.
    static constexpr std::string_view FRIEND_VISIT_COMMAND = "friend_settlement_action";
    static constexpr std::string_view CLEAN_TERRITORY = "clean_territory";
    static constexpr std::string_view WATER_GROWABLE = "water_growable";
    static constexpr std::string_view COLLECT_DISTRIBUTION_BUILDING = "collect_distribution_building";
    // Breaks the pattern of its neighbours, where the verb comes first, so the word cannot be
    // guessed from the name.
    static constexpr std::string_view BOOST_DISTRIBUTION_BUILDING = "distribution_boosted";
    static constexpr std::string_view COLLECT_COLLECTOR = "collect_collector";
    static constexpr std::string_view HARVEST_CROP = "harvest_crop";
    static constexpr std::string_view REVIVE_CROP = "revive_crop";
    static constexpr std::string_view FERTILIZE_CROP = "fertilize_crop";
    static constexpr std::string_view CLEAN_WITHERED_CROP = "clean_withered_crop";
    static constexpr std::string_view VISIT_FRIEND = "visit_friend";
    static constexpr std::string_view COLLECT_HERO_PRODUCTION_REWARDS = "collect_hero_production_rewards";
    static constexpr std::string_view WATER_TREE = "water_tree";
    static constexpr std::string_view HARVEST_TREE = "harvest_tree";
    static constexpr std::string_view COLLECT_MOUND = "collect_mound";
    static constexpr std::string_view RELEASE_DOG = "release_dog";
    // This word is contained in that of `COLLECT_HERO_PRODUCTION_REWARDS`, so a search for part of
    // a text would hit both commands.
    static constexpr std::string_view HERO_PRODUCTION = "hero_production";
    static constexpr std::string_view COLLECT_CRAFTING = "collect_crafting";
    static constexpr std::string_view COLLECT_FISHING = "collect_fishing";
    static constexpr std::string_view DECORATION_ACTION = "decoration_action";
};

}  // namespace fern
