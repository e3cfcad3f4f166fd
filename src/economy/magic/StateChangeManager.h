#pragma once

#include "platform/base/Object.h"

#include "world/WorldObject.h"

namespace fern {

// Placeholder: what the magic wand changes.
class StateChangeManager : public Object {
public:
    std::string getDefaultStateChange(WorldObject&) { return {}; }
    Value getAvailableStateChanges(const std::vector<Ref<WorldObject>>&) const { return {}; }
    void changeTargetsState(const std::vector<Ref<WorldObject>>&, std::string_view) {}
};

}  // namespace fern
