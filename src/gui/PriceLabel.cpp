#include "gui/PriceLabel.h"

namespace fern {

std::string priceLabel(std::string_view resourceId, int amount) {
    return "%i{currency_" + std::string(resourceId) + "} " + std::to_string(amount);
}

std::string priceLabel(const Value& cost) {
    std::string label;
    for (const Value& entry : cost.items()) {
        if (!label.empty()) label += ' ';
        label += priceLabel(entry[0].text(), entry[1].toInt());
    }
    return label;
}

}  // namespace fern
