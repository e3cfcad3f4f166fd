#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: rewards that fall on the map and fly to their counters.
class DropManager : public Object {
public:
    Signal<> allDropsCollected;
    Signal<> autoPickupEnabled;
    Signal<> autoPickupDisabled;

    void dropOnHero(const Value&, std::string_view, bool = true) {}
    void dropOnCameraCentre(const Value&, std::string_view, bool = true) {}
    void dropOnTile(const Value&, int, int, std::string_view) {}
    void dropOnWorldCoords(const Value&, double, double, std::string_view, bool = true, bool = false) {}
};

}  // namespace fern
