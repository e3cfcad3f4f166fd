#pragma once

#include <string_view>

namespace fern {

// The names of the animations that the clips of characters have.
struct HeroState {
    static constexpr const char *STAND = "stance", *PLAYER_STAND = STAND, *HERO_STAND = STAND;
    static constexpr const char *IDLE = "idle1", *ENEMY_STAND = IDLE;
    static constexpr const char* WALK = "walk";
    static constexpr const char *CHOP = "cut", *DIG = CHOP, *BUILD = CHOP, *CRUSH = CHOP, *FIGHT = CHOP;
    static constexpr const char *CROP = "crop", *COLLECT = CROP, *UNLOCK = CROP;
    static constexpr const char *JOY = "joy", *JOY2 = "joy2";

    // --- Of enemies
    static constexpr const char *ESCAPE = "escape", *STUN = "stun";
    static constexpr const char *CLOUD_FIGHT = "cloud_fight", *CLOUD_ESCAPE = "cloud_escape";

    // --- Of the dog
    static constexpr const char *WALK_UPWARDS = "walk_upwards", *WALK_DOWNWARDS = "walk_downwards";
    static constexpr const char *DOG_DIG = "dig", *STAY = "stay";

    // Whether a worker can work that way.
    static constexpr bool hasAnimation(std::string_view name) { return name == WALK || name == CHOP || name == CROP; }
};

}  // namespace fern
