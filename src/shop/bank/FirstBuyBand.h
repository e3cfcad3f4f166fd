#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The bank's offer for a player who has never paid: what the pack holds, and its price. All of it is the button.
class FirstBuyBand : public GUIContainer {
public:
    FirstBuyBand(std::string_view priceLabel, const Callback<>& tapped);

private:
    void addContents(std::string_view priceLabel);
    void addTape(int side, int text);
};

}  // namespace fern
