#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

// Prices as texts for labels and buttons: the icon of the currency, then the amount.
namespace fern {

class GUIButton;
class Packet;

std::string priceLabel(std::string_view resourceId, int amount);
std::string priceLabel(const Value& cost);  // a list of [resource id, amount]

// The button says what the packet costs, behind these words; also when offers change.
void showPriceOn(const Ref<GUIButton>& button, std::string_view words, Packet& packet, bool usePrimaryCost = true);

}  // namespace fern
