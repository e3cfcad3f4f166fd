/*
 * Writes prices as text and keeps a button's price in step with its packet's offers. A cost of
 * [["a", 5], ["b", 20]] becomes "%i{currency_a} 5 %i{currency_b} 20".
 */
#include "gui/PriceLabel.h"

#include "economy/packets/Packet.h"
#include "gui/widgets/GUIButton.h"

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

void showPriceOn(const Ref<GUIButton>& button, std::string_view words, Packet& packet, bool usePrimaryCost) {
    // The words are copied, since their view may end before the next offer; the packet is only
    // referenced.
    const Callback<> show = bind(button, [button = button.get(), words = std::string(words), &packet, usePrimaryCost] {
        if (!button->isDisposed()) button->setText(words + packet.getPriceLabel(usePrimaryCost));
    });
    packet.offerUpdated.add(show);
    show();
}

}  // namespace fern
