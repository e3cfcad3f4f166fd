#pragma once

#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the camera and the arrow that show where something is.
class CameraTip : public Object {
public:
    explicit CameraTip(const std::vector<std::string>&) {}

    bool isFeasable() const { return false; }
    void play() {}
};

}  // namespace fern
