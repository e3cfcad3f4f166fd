#pragma once

#include <string_view>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

class Packet;

// Writes what something costs at this moment: offers end, and waits grow shorter, while the player thinks.
using PriceTag = Callback<Value&>;
PriceTag priceTag(const Ref<Packet>& packet, bool usePrimaryCost = true);

struct PriceQuestion {
    int titleText = 3562;
    int text = 7291;  // with a place for the price
};

// Calls `pay` after a "yes", and asks again when the price has risen meanwhile. The question closes with the window in
// which it was asked.
void askWithPrice(const PriceTag& price, const Callback<>& pay, PriceQuestion question = {});

// For a button that a finger may meet by a slip, such as one where a free one was before. Whoever cannot pay is not
// asked, and learns it from `pay`.
void askBeforePaying(const PriceTag& price, const Callback<>& pay, PriceQuestion question = {});

}  // namespace fern
