/*
 * A fixed list of sound ids, built at compile time from literals, so it needs no set-up before it
 * is read. It holds the ids alone: volume, variants and weights come from the content's table of
 * sounds, where SoundEffectManager looks them up by id. Standing here does not make a sound
 * playable, since playEffect() goes by the lists that prepare() has read and not by this array.
 */
#pragma once

#include <string_view>

namespace fern {

// The sounds that the game itself may ask for, and so every content has to bring. Content may name further ones.
struct SoundEnum {
    // The array takes its length from its entries, so an added id needs no count to be changed.
    // Ids are matched letter by letter, so an odd spelling has to be the same in the content and
    // in every call; playEffect() answers an id it does not know with an idle channel and no
    // message. The sounds that getPlayerSound() names for a hero's actions are all among these, so
    // renaming one of them means changing it there too.
    static constexpr std::string_view all[] = {"mouse_over",
                                               "button_click",
                                               "open_window",
                                               "close_window",
                                               "cancel_button_click",
                                               "buy_in_shop",
                                               "level_up",
                                               "fly_balloon",
                                               "return_balloon",
                                               "get_reward_from_balloon",
                                               "finish_quest",
                                               "show_popup",
                                               "dig_tree_root_or_stone",
                                               "item_drop",
                                               "fell_tree",
                                               "restock_building",
                                               "receive_gold_from_building",
                                               "watering_tree",
                                               "plant_fruit_tree_or_crop",
                                               "get_from_tree_or_crop",
                                               "gold_up",
                                               "exp_up",
                                               "wood_up",
                                               "anything_up",
                                               "bark_dog",
                                               "build_building",
                                               "put_foundation",
                                               "hero_joy",
                                               "squirrels_joy",
                                               "magic_wand",
                                               "remove_weed_from_crop",
                                               "cook_in_magic_couldron",
                                               "block",
                                               "dog_dig_hole",
                                               "open_box",
                                               "open_box_door",
                                               "close_box_door",
                                               "attack_opponent",
                                               "receive_blow_from_opponent",
                                               "escape_from_map",
                                               "finish_build",
                                               "gacha_spin",
                                               "minigame_hit"};
};

}  // namespace fern
