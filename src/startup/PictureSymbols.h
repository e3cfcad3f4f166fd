#pragma once

namespace fern {

// Makes the pictures and clips that the package holds for the display list known under their names.
void registerPictures();

}  // namespace fern
