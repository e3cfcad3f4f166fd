#pragma once

#include <string_view>

#include "platform/run/Tween.h"

namespace fern {

// The icon of a resource that flies from the panels to a place on the map. It lives for its flight.
struct AnimatedResource {
    // Sources; every other name is an element of the top panel, such as "food".
    static constexpr std::string_view STASH_BTN = "stash_button";
    static constexpr std::string_view WAND_BTN = "wand_button";
    static constexpr std::string_view SHOP_BTN = "shop_button";

    // To a point of the world; `more` changes on the way, such as {{"alpha", 0}}.
    static void fly(std::string_view resourceId, std::string_view source, Point to, platform::Tween::Targets more = {});
};

}  // namespace fern
