#pragma once

namespace fern {

// Starts the tutorial where the player state says.
struct StartTutorialCommand {
    static void execute();
    static void executeWithAvatar();  // without one it waits for the first choice
};

}  // namespace fern
