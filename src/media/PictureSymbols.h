#pragma once

#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

// Makes the pictures and clips that the package holds for the display list known under their names.
void registerPictures();

// Decodes the pictures of some of them beside the game. For as long as the answer is kept, they show at once.
Ref<Object> preparePictures(const std::vector<std::string>& names);

}  // namespace fern
