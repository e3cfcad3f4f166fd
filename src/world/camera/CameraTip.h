#pragma once

#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the camera and the arrow that show where something is.
class CameraTip : public Object {
public:
    using Ids = std::vector<std::string>;

    explicit CameraTip(const Ids&) {}

    bool isFeasable() const { return false; }
    void play() {}
};

}  // namespace fern
