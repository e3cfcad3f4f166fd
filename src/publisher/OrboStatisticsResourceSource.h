#pragma once

#include <string_view>
#include <utility>

namespace fern {

// What the publisher's analytics call the reasons for which the player gains and spends.
// Those of work and of drops stand here; other callers name theirs. `ResourceReports` knows which are published.
struct OrboStatisticsResourceSource {
    static constexpr std::pair<std::string_view, std::string_view> COMMAND_NAME_TO_ORBO_STATISTIC[] = {
        {"free_squirrels", "spent_release_squirrel"},
        {"clean_territory", "spent_remove"},
        {"collect_distribution_building", "spent_collect"},
        {"collect_hero_production_rewards", "spent_collect"},
        {"harvest_crop", "spent_collect"},
        {"harvest_tree", "spent_collect"},
        {"collect_crafting", "spent_collect"},
        {"collect_mound", "spent_collect"},
        {"decoration_action", "spent_collect"},
        {"attack_enemy", "spent_fight"},
        {"build_progress", "spent_build"},
        {"water_tree", "spent_water_tree"},
        {"water_growable", "spent_water_tree"},
    };
    static constexpr std::pair<std::string_view, std::string_view> DROP_SOURCE_TO_ORBO_STATISTIC[] = {
        {"finish_quest", "earned_quest_complete"},
        {"level_up", "earned_levelup"},
        {"clean_territory", "earned_remove"},
        {"attack_enemy", "earned_fight"},
        {"collect_mound", "earned_dog_work"},
        {"friend_settlement_action", "earned_visit_friends"},
        {"visit_friend", "earned_visit_friends"},
        {"collect_distribution_building", "earned_collect"},
        {"hero_production", "earned_collect"},
        {"multiclick_reward", "earned_collect"},
        {"harvest_crop", "earned_harvest_crop"},
        {"harvest_tree", "earned_harvest_tree"},
        {"water_tree", "earned_water_tree"},
        {"build_progress", "earned_build"},
        {"free_squirrels", "earned_release_squirrel"},
        {"friends", "earned_request"},
        {"daily_reward", "earned_daily_reward"},
        {"package_buy", "bought_money"},
        {"rune_deal", "bought_money"},
        {"gold_deal", "bought_money"},
        {"gacha_collection", "earned_gacha"},
        {"collect_collections_rewards", "earned_collection"},
        {"finish_achievement", "earned_achievement"},
        {"trophy_tree", "earned_trophy_tree"},
        {"facebook_tease_reward", "earned_facebook_login"},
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
    static constexpr std::string_view codeOf(std::string_view reason, const auto& codes) {
        for (const auto& entry : codes)
            if (entry.first == reason) return entry.second;
        return {};
    }
};

}  // namespace fern
