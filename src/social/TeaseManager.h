#pragma once

#include <cstdint>
#include <string>

#include "platform/base/Object.h"

namespace fern {

// Invites a player who has spent some energy without the social network to connect, now and then, until they have taken
// the reward for it. Every village that is built from a fresh player state has a new one.
class TeaseManager : public Object {
public:
    TeaseManager();

    void fbConnected();

private:
    void init();
    void countWhenUnlocked();
    void onStatusChanged(const std::string& name, int change);
    void invite();

    int energyUseNeeded_ = 0;
    int popupTimeout_ = 0;
    std::int64_t energyUsed_ = 0;
};

}  // namespace fern
