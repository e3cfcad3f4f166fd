#pragma once

#include <string_view>

#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

// Placeholder: texts that rise over the map and fade.
class GUIFloatingText : public Object {
public:
    GUIFloatingText(std::string_view, const Value&, std::string_view, Point) {}
};

}  // namespace fern
