#pragma once

#include <string>
#include <vector>

#include "platform/base/Callback.h"

namespace fern {

// Makes the pictures and clips that the package holds for the display list known under their names.
void registerPictures();

// Decodes the pictures of some of them beside the game, and tells when they are ready. For as long as the answer is
// kept, they show at once.
Ref<Object> preparePictures(const std::vector<std::string>& names, const Callback<>& ready = {});

}  // namespace fern
