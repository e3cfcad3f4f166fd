#pragma once

namespace fern {

// Placeholder: starts the tutorial where the player state says.
struct StartTutorialCommand {
    static void execute() {}
};

}  // namespace fern
