#pragma once

#include <vector>

#include "publisher/offers/SpecialOffer.h"

namespace fern {

// Several offers of one type, whose bonuses add up.
class MultiOffer : public BaseOffer {
public:
    void addOffer(const SpecialOffer& offer);  // throws for one of another type
    void addOffers(const std::vector<Ref<SpecialOffer>>& offers);

    double getValue() const override { return value_; }
    void offerUsed() override;

private:
    std::string type_;
    std::vector<std::string> offersIds_;
    double value_ = 1;
};

}  // namespace fern
