/*
 * Translates the game's reasons for gains and costs into analytics codes, with one constant table
 * for work commands, one for drop sources and a common search. The same reason can stand in both:
 * HARVEST_CROP is spent_collect as a command but earned_harvest_crop as a source. ResourceReports
 * compares these codes as text, so a code respelled here must be respelled there too.
 */
#pragma once

#include <string_view>
#include <utility>

#include "core/GameEnum.h"

namespace fern {

// What the publisher's analytics call the reasons for which the player gains and spends.
// Those of work and of drops stand here; other callers name theirs. `ResourceReports` knows which are published.
struct OrboStatisticsResourceSource {
    using Work = WorldObjectCommandEnum;

    // Of these codes only spent_build has a published name in ResourceReports. The others find
    // none there and lead to no detailed report.
    static constexpr std::pair<std::string_view, std::string_view> COMMAND_NAME_TO_ORBO_STATISTIC[] = {
        {Work::FREE_SQUIRRELS, "spent_release_squirrel"},
        {Work::CLEAN_TERRITORY, "spent_remove"},
        {Work::COLLECT_DISTRIBUTION_BUILDING, "spent_collect"},
        {Work::COLLECT_HERO_PRODUCTION_REWARDS, "spent_collect"},
        {Work::HARVEST_CROP, "spent_collect"},
        {Work::HARVEST_TREE, "spent_collect"},
        {Work::COLLECT_CRAFTING, "spent_collect"},
        {Work::COLLECT_MOUND, "spent_collect"},
        {Work::DECORATION_ACTION, "spent_collect"},
        {"attack_enemy", "spent_fight"},
        {Work::BUILD_PROGRESS, "spent_build"},
        {Work::WATER_TREE, "spent_water_tree"},
        {Work::WATER_GROWABLE, "spent_water_tree"},
    };
    // Several sources may share a code: all three kinds of deal and package become bought_money,
    // which ResourceReports publishes for runes as Earn_Bought.
    static constexpr std::pair<std::string_view, std::string_view> DROP_SOURCE_TO_ORBO_STATISTIC[] = {
        {"finish_quest", "earned_quest_complete"},
        {"level_up", "earned_levelup"},
        {Work::CLEAN_TERRITORY, "earned_remove"},
        {"attack_enemy", "earned_fight"},
        {Work::COLLECT_MOUND, "earned_dog_work"},
        {Work::FRIEND_VISIT_COMMAND, "earned_visit_friends"},
        {Work::VISIT_FRIEND, "earned_visit_friends"},
        {Work::COLLECT_DISTRIBUTION_BUILDING, "earned_collect"},
        {Work::HERO_PRODUCTION, "earned_collect"},
        {"multiclick_reward", "earned_collect"},
        {Work::HARVEST_CROP, "earned_harvest_crop"},
        {Work::HARVEST_TREE, "earned_harvest_tree"},
        {Work::WATER_TREE, "earned_water_tree"},
        {Work::BUILD_PROGRESS, "earned_build"},
        {Work::FREE_SQUIRRELS, "earned_release_squirrel"},
        {"friends", "earned_request"},
        {"daily_reward", "earned_daily_reward"},
        {"package_buy", "bought_money"},
        {"rune_deal", "bought_money"},
        {"gold_deal", "bought_money"},
        {"gacha_collection", "earned_gacha"},
        {"collect_collections_rewards", "earned_collection"},
        {"finish_achievement", "earned_achievement"},
        {"trophy_tree", "earned_trophy_tree"},
        {GlobalEffects::FACEBOOK_TEASE_REWARD, "earned_facebook_login"},
        {"tutorial_give", "earned_tutorial"},
    };

    // Empty for what has no code.
    static std::string_view ofCommand(std::string_view commandType) {
        return codeOf(commandType, COMMAND_NAME_TO_ORBO_STATISTIC);
    }
    static std::string_view ofDropSource(std::string_view source) {
        return codeOf(source, DROP_SOURCE_TO_ORBO_STATISTIC);
    }

private:
    // The tables differ in length, so the parameter takes an array of any size by reference. The
    // whole reason must match, the first match wins, and the returned view points into constant
    // text that outlives the call.
    static constexpr std::string_view codeOf(std::string_view reason, const auto& codes) {
        for (const auto& entry : codes)
            if (entry.first == reason) return entry.second;
        return {};
    }
};

}  // namespace fern
