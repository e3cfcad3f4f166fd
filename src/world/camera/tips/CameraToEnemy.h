#pragma once

#include "world/camera/tips/CameraTip.h"

namespace fern {

class Enemy;

// The way to an enemy of one of the types, who stands on ground that the player sees.
class CameraToEnemy : public CameraTip {
public:
    explicit CameraToEnemy(Ids types = {});

    bool isFeasable() const override { return !validEnemies_.empty(); }
    void play() override;

private:
    std::vector<WeakRef<Enemy>> validEnemies_;
};

}  // namespace fern
