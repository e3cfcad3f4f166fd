#pragma once

#include <string>

#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

// Puts a small scene on the stage in place of the game, to try the platform by itself. Throws for an unknown name.
void openStage(const std::string& name, Playground& playground);

}  // namespace fern::sandbox
