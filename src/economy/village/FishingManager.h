#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: fishing ponds.
class FishingManager : public Object {
public:
    bool isFishingLocked() const { return false; }
    void pondActivationConfirmed(int, int) {}
    void pondActivationDenied(int) {}
    void clean() {}
};

}  // namespace fern
