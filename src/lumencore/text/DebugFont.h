#pragma once

#include "lumencore/text/Font.h"

namespace fern::lumencore {

// A font of pixels for debugging. Its letters are drawn here, so that it is there when no file is.
void loadDebugFont(Device& device, Font& font);

}  // namespace fern::lumencore
