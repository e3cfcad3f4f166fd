#pragma once

#include "sandbox/driver/Playground.h"

namespace fern::sandbox {

// A scene of everything that the renderer draws: a crowd of 200, outlined texts, sparks and a spotlight.
Ref<Object> openRendererStage(Playground& playground);

}  // namespace fern::sandbox
