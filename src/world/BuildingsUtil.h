#pragma once

#include <string_view>

#include "buildings/Building.h"

namespace fern {

// Placeholder: finding buildings on the map.
class BuildingsUtil : public Object {
public:
    Ref<Building> getBuilding(std::string_view, bool = true) const { return {}; }
    Ref<Building> getHeroBuildingByBuildingId(std::string_view) const { return {}; }
};

}  // namespace fern
