#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the dust where the player sends the hero.
class TapDust : public Object {
public:
    TapDust(double, double) {}  // a point of the world
};

}  // namespace fern
