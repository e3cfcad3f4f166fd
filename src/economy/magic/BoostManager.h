#pragma once

#include "world/IInteractable.h"

namespace fern {

// Placeholder: boosts of map objects.
class BoostManager : public Object {
public:
    void boostTargets(const std::vector<Ref<IInteractable>>&, std::string_view) {}
};

}  // namespace fern
