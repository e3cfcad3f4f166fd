#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

class AbstractPlacementBehaviour;
class WorldObject;

// What the kinds of map objects that the shop sells have in common. Rows are those of their content.
struct Purchase {
    static bool canAfford(const Value& row);
    static bool costsPremium(const Value& row);
    static Value priceOf(const Value& row);  // a cost list, as the shop shows it now

    // The price has risen since the player chose it: the shop shows the new one.
    static void offerAnew(std::string_view id);

    // With this command, unless the store has sold it: then it comes from the stash.
    static Ref<AbstractPlacementBehaviour> placementFor(std::string_view id, std::string_view command);
    // One has landed. Puts the next into the player's hand, or leaves the build mode.
    static void goOnAfter(const WorldObject& bought, std::string_view command);
};

}  // namespace fern
