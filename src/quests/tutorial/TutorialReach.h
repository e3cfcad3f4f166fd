#pragma once

#include <string_view>

namespace fern {

class WorldObject;

// What a finger reaches while the tutorial leads it. All that is taken from the player is taken here, and `release`
// gives it back, however the tutorial ends.
struct TutorialReach {
    static void closeMap();         // as the tutorial begins: what stands on the map, and who
    static void closeHudAndLand();  // as each step begins

    // --- What a step waits for

    static void openHudButton(std::string_view id);  // all other buttons stay closed
    static void openRibbon();
    static void openObject(WorldObject& object);
    static void setEnemiesOpen(bool open);  // holds for enemies who come later, too
    static bool areEnemiesOpen();

    static void release();
};

}  // namespace fern
