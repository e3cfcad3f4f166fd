#pragma once

#include <string_view>

namespace fern {

// How items are named in reports to the publisher.
struct OrboStatisticsEvents {
    // What stands before the id of an item of this table or building type. Empty: such items are not reported.
    static std::string_view prefixOf(std::string_view itemType);
    // Drops from these sources are reported as gifts, or as earned.
    static bool isGiftSource(std::string_view source) { return source == "daily_reward" || source == "friends"; }
    static bool isEarnSource(std::string_view source) { return source == "trophy_tree" || source == "finish_quest"; }
};

}  // namespace fern
