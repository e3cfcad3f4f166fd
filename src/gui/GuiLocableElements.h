/*
 * Holds text ids that code and content must spell alike, so a string changed here no longer
 * matches content that uses the old one. Compare them as std::string_view: == between two of these
 * arrays compares addresses, not letters.
 */
#pragma once

// The parts of the interface that the content can lock.
namespace fern::GuiLocableElements {

inline constexpr char SHOP_BUTTON[] = "shop_button";
inline constexpr char STASH_BUTTON[] = "stash_button";
inline constexpr char FULLSCREEN_BUTTON[] = "fullscreen_button";
inline constexpr char MOVE_BUTTON[] = "move_button";
inline constexpr char STASH_ACTION_BUTTON[] = "stash_action_button";
inline constexpr char SELL_BUTTON[] = "sell_button";
inline constexpr char FRIEND_BAR[] = "friend_bar";
inline constexpr char SYSTEM_FRIEND_SLOT[] = "system_friend_slot";
inline constexpr char GOLD_ADD_BUTTON[] = "gold_add_button";
inline constexpr char PREMIUM_ADD_BUTTON[] = "premium_add_button";
inline constexpr char MUSIC_BUTTON[] = "music_button";
inline constexpr char SOUND_EFFECT_BUTTON[] = "sound_effect_button";

}  // namespace fern::GuiLocableElements
