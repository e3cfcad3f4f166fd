#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: one thing for sale.
class Packet : public Object {
public:
    std::string chargeStat, orboChargeStat;

    bool charge() { return false; }
    void destroy() {}
};

}  // namespace fern
