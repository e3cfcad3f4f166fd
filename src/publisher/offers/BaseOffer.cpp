#include "publisher/offers/BaseOffer.h"

#include <cmath>

#include "platform/base/Numbers.h"
#include "platform/base/Value.h"

namespace fern {

// To the nearest percent: 1.15 is a little less than that as a real.
int BaseOffer::getPercentBonusValue() const { return cutToInt(std::abs(std::round(getValue() * 100) - 100)); }

std::string BaseOffer::getPromotionText() const {
    return (getValue() > 1 ? "+" : "-") + std::to_string(getPercentBonusValue()) + "%";
}

}  // namespace fern
