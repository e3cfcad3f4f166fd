#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: the village built from its map, and its land expansions.
class MapBuilder : public Object {
public:
    Signal<> villageInited;

    void initStartVillageData() {}
    void initExpansions() {}
    bool isExpansionBought(std::string_view) const { return false; }
    void boughtExpansion(std::string_view, const Value&) {}
    void unlockExpansion(std::string_view, const Value&) {}
    void updateExpansionState(std::string_view, const Value&) {}
};

}  // namespace fern
