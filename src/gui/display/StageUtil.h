#pragma once

#include "core/PerGame.h"

namespace fern {

// The size of the stage in pixels, as the camera has last seen it; 0 before there is a camera.
struct StageUtil {
    inline static double& stageWidth = perGame(0.0);
    inline static double& stageHeight = perGame(0.0);
};

}  // namespace fern
