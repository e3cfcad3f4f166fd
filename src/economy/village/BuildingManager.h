#pragma once

#include "platform/base/Signal.h"

namespace fern {

class WorldObject;

// Placeholder: happiness, and how many buildings it allows.
class BuildingManager : public Object {
public:
    Signal<const Ref<WorldObject>&> doghousePlaced;
    void setListenForUpdates() {}
    void setCheckForLevelUp() {}
    void turnOffHappinessUpdates() {}
};

}  // namespace fern
