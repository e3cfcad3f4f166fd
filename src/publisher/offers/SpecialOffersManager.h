#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: special offers.
class SpecialOffersManager : public Object {
public:
    Signal<const std::string&> offerFinished;
    Signal<const std::string&> offerAdded;

    void init() {}
    std::vector<Ref<Object>> getAllActiveOffersFromCategory(std::string_view) const { return {}; }
};

}  // namespace fern
