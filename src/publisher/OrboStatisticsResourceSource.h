#pragma once

#include <string_view>
#include <utility>

namespace fern {

// What the publisher's analytics call the reasons for which the player gains and spends.
//
// Placeholder: all but the reasons of work.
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

    static constexpr std::string_view ofCommand(std::string_view commandType) {
        for (const auto& entry : COMMAND_NAME_TO_ORBO_STATISTIC)
            if (entry.first == commandType) return entry.second;
        return {};
    }
};

}  // namespace fern
