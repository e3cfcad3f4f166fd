#pragma once

#include <string_view>

#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: the confetti over what has just been finished.
class Celebration : public Object {
public:
    static void start(const Ref<lumencore::Node>&, int, int, std::string_view = {}) {}
};

}  // namespace fern
