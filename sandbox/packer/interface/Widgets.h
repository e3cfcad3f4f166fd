#pragma once

#include <string>

#include "platform/base/Value.h"
#include "sandbox/packer/paint/Drawing.h"

namespace fern::packer {

// Draws a piece of the interface from its description: {"is": "button", "colour": "#6fae3a"}. Its
// upper left corner lies on the origin. The kinds are listed in the table at the end of the source.
Drawing drawWidget(const Value& description, Point size);

// Letters as an outline, centred on the origin: half-way in width, on the base line in height.
Path lettering(const std::string& text, const std::string& family, double size);

}  // namespace fern::packer
