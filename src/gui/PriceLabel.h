#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

// Prices as texts for labels and buttons: the icon of the currency, then the amount.
namespace fern {

std::string priceLabel(std::string_view resourceId, int amount);
std::string priceLabel(const Value& cost);  // a list of [resource id, amount]

}  // namespace fern
