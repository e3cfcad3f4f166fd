#pragma once

#include "world/IInteractable.h"

namespace fern {

// Placeholder: boosts of map objects.
class BoostManager : public Object {
public:
    void boostTargets(const std::vector<Ref<IInteractable>>&, std::string_view) {}
    Value getAvailableBoosts(const std::vector<Ref<IInteractable>>&, std::string_view, int) const { return {}; }
};

}  // namespace fern
