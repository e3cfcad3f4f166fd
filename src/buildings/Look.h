#pragma once

#include <string>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// What something on the map shows.
struct Look {
    std::string symbol;  // the name of its clip
    std::string animation = "1";

    Ref<lumencore::Clip> clip(int repeats = -1) const;  // 0 holds the first frame

    // --- As seen through the fog: still, and out of reach of touches

    Ref<lumencore::Clip> foggyClip() const;
    Ref<lumencore::Node> preview() const;
};

}  // namespace fern
