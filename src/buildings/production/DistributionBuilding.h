#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the work of cottages and food stores.
class DistributionBuilding : public Object {
public:
    void increaseTimer(int) {}
};

}  // namespace fern
