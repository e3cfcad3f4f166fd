#pragma once

#include <string>

#include "platform/base/Object.h"

namespace fern {

// A multiplier that applies to a price or an amount: below 1 a discount, above 1 a bonus.
class BaseOffer : public Object {
public:
    std::string getPromotionText() const;  // "+50%", "-20%"
    int getPercentBonusValue() const;

    virtual double getValue() const = 0;
    virtual void offerUsed() = 0;  // ends what can be used only once
};

}  // namespace fern
