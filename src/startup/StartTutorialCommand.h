#pragma once

namespace fern {

// Starts the tutorial where the player state says.
struct StartTutorialCommand {
    static void execute();
};

}  // namespace fern
