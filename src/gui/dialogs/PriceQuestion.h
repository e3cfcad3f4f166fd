#pragma once

#include <string_view>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

struct PriceQuestion {
    int titleText = 3562;
    int text = 7291;  // with a place for the price
};

// Calls `pay` after a "yes".
void askWithPrice(const Value& cost, const Callback<>& pay, PriceQuestion question = {});

// For a button that a finger may meet by a slip, such as one where a free one was before. Whoever cannot pay is not
// asked, and learns it from `pay`.
void askBeforePaying(const Value& cost, const Callback<>& pay, PriceQuestion question = {});
void askBeforePaying(std::string_view resourceId, int amount, const Callback<>& pay);

}  // namespace fern
