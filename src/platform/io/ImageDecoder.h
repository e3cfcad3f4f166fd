#pragma once

#include <span>
#include <string>

#include "platform/base/Callback.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {

// PNG and JPEG. Throws an Error for anything else, and for damaged or senselessly large pictures.
Ref<Bitmap> decodeImage(std::span<const std::uint8_t> bytes);
std::vector<std::uint8_t> encodePng(const Bitmap& bitmap);

// The same later, as files and web pictures are read; an empty reference and a reason when it fails. A picture with a
// longer side than that is refused before it takes any memory.
void decodeImageLater(std::vector<std::uint8_t> bytes, Callback<const Ref<Bitmap>&, const std::string&> done,
                      int longestSide = Bitmap::maxSide);

}  // namespace fern::platform
