#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "publisher/offers/SpecialOffer.h"

namespace fern {

// Placeholder: special offers.
class SpecialOffersManager : public Object {
public:
    Signal<const std::string&> offerFinished;
    Signal<const std::string&> offerAdded;

    void init() {}
    std::vector<Ref<Object>> getAllActiveOffersFromCategory(std::string_view) const { return {}; }
    Ref<SpecialOffer> getDiscountOffer(std::string_view, std::string_view) const { return make<SpecialOffer>(); }
};

}  // namespace fern
