#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: a running offer.
class SpecialOffer : public Object {
public:
    double getValue() const { return 1; }
    bool containsOffer(std::string_view) const { return false; }
    void offerUsed() {}
};

}  // namespace fern
