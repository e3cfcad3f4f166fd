#pragma once

#include <string>

#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

// All animations of a clip side by side, as an artist wants to see them.
Ref<Object> openClipStage(const std::string& clip, Playground& playground);

}  // namespace fern::sandbox
