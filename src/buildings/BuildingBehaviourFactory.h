#pragma once

#include "buildings/IBuildingBehaviour.h"

namespace fern {

// Chooses the behaviour of a completed building by its row.
struct BuildingBehaviourFactory {
    static bool checkType(const Value& row);  // false, and a content error, when there is no behaviour for it
    static Ref<IBuildingBehaviour> getBuildingBehaviour(const Building& owner);  // throws for such a one
};

}  // namespace fern
