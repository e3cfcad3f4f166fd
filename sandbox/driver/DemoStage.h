#pragma once

#include <string>

#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

// Puts a small scene on the stage in place of the game, to try what the game stands on by itself. It lasts as long as
// the answer is kept. Throws for an unknown name.
Ref<Object> openStage(const std::string& name, Playground& playground);

}  // namespace fern::sandbox
