#include "buildings/Building.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

Ref<Building> firstBuilding(std::string_view id) {
    for (const Ref<WorldObject>& object : objectsOnMap())
        if (const auto building = refCast<Building>(object); building && building->id == id) return building;
    throw Error("No \"" + std::string(id) + "\" stands on the map.");
}

// "bakery=tooltip_bread", or "bakery=" for none
bool showsSign(Playground&, std::string_view detail) {
    const std::size_t equals = detail.find('=');
    if (equals == detail.npos) throw Error("Ask for ID=SIGN.");
    const auto& sign = firstBuilding(detail.substr(0, equals))->hudIndicator;
    return (sign->visible() ? sign->getName() : "") == detail.substr(equals + 1);
}

}  // namespace

extern const Words buildingWords = {
    .states = {{"sign", showsSign}},
};

}  // namespace fern::sandbox
