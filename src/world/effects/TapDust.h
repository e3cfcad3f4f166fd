#pragma once

#include "core/PerGame.h"
#include "world/effects/Burst.h"

namespace fern {

// The dust where the player sends the hero. Fast tapping does not pile it up.
class TapDust : public Burst {
public:
    TapDust(double x, double y);  // a point of the world

private:
    void end() override;

    inline static int& numActiveInstances_ = perGame(0);
};

}  // namespace fern
