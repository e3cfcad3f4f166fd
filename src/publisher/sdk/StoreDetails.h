#pragma once

#include <string>

namespace fern {

struct TProductDetails {
    std::string productId;
    std::string price;  // as the store writes it, for the player
    std::string title;
    std::string description;
    unsigned cost = 0;
};

// A purchase that is paid and not yet consumed.
struct TPurchaseDetails {
    std::string productId;
    std::string token;  // the receipt: for the game server only, never for a log
};

}  // namespace fern
