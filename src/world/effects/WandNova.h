#pragma once

#include "world/effects/Burst.h"

namespace fern {

// The burst of magic on an object that the wand changes.
class WandNova : public Burst {
public:
    WandNova(double x, double y);  // a point of the world
};

}  // namespace fern
