#pragma once

#include "lumencore/scene/Node.h"

namespace fern {

// The ring of posts and flags around a piece of land of 6 x 6 tiles.
struct ExpansionMarker {
    static void drawAround(const Ref<lumencore::Node>& landNode);  // until that node says "destroy"
};

}  // namespace fern
