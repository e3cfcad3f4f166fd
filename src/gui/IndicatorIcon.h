/*
 * Lets callers pick a sign by its occasion, while the text behind the name picks the clip and its
 * animation row. Some names share one text, so a lookup by that text cannot tell their occasions
 * apart, and a change to the row shows in all of them.
 */
#pragma once

// The clips of the signs that float over objects; also the ids of their rows in the table of indicator animations.
namespace fern::IndicatorIcon {

inline constexpr char BALLOON[] = "tooltip_send_balloon";
inline constexpr char COOK[] = "tooltip_cook";
inline constexpr char GET_REWARDS_BALOON[] = "tooltip_get_rewards_balloon";
inline constexpr char GET_REWARDS_FOOD[] = "tooltip_food";
inline constexpr char GET_REWARDS_GOLD[] = "tooltip_gold";
inline constexpr char GET_REWARDS_RUNE[] = "tooltip_rune";
inline constexpr char GET_REWARDS_SWORDS[] = "tooltip_sword";
inline constexpr char PLANT[] = "tooltip_crop_plant";
// Same text as GET_REWARDS_FOOD and FOOD; a look of its own would take a new id with its own clip
// and row.
inline constexpr char HARVEST[] = "tooltip_food";
inline constexpr char CLEAN[] = "tooltip_clean";
inline constexpr char REVIVE[] = "tooltip_revive";
inline constexpr char FERTILIZE[] = "tooltip_fertilize";
inline constexpr char WATER[] = "tooltip_water";
// Shares clip and row with GET_REWARDS_GOLD.
inline constexpr char GOLD[] = "tooltip_gold";
inline constexpr char FOOD[] = "tooltip_food";
inline constexpr char RESTOCK_FOOD[] = "tooltip_restock";
inline constexpr char SPEED_UP[] = "tooltip_speed_up";
inline constexpr char DOG_SLEEP[] = "tooltip_bone";
inline constexpr char SEND_TO_WORK[] = "tooltip_send_to_work";
inline constexpr char MAGNIFIER[] = "tooltip_magnifier";
inline constexpr char SCISSORS[] = "tooltip_scissors";
inline constexpr char FISHING_ROD[] = "tooltip_fishing_rod";
inline constexpr char BLUE_BOX[] = "tooltip_blue_box";

}  // namespace fern::IndicatorIcon
