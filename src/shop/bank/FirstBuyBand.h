#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The bank's offer for a player who has never paid: what the pack holds, and its price. All of it is the button.
class FirstBuyBand : public GUIContainer {
public:
    FirstBuyBand(double width, std::string_view priceLabel, const Callback<>& tapped);

private:
    void addPennant(double left);
    void addContents(const Rectangle& area);
};

}  // namespace fern
