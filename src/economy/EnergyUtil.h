#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: energy and its refills.
class EnergyUtil : public Object {
public:
    inline static std::string secondSlotId;
    inline static std::string thirdSlotId;

    void setEnergyInfo(const Value&) {}
};

}  // namespace fern
