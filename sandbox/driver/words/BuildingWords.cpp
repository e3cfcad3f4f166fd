/*
 * Lets a script ask which sign hangs over a building, going by the first building on the map with
 * the given id.
 */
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
    const auto [id, wanted] = sidesOf(detail);
    const auto& sign = firstBuilding(id)->hudIndicator;
    // A hidden sign counts as an empty name, which is why "bakery=" matches a building that shows
    // none.
    return (sign->visible() ? sign->getName() : "") == wanted;
}

}  // namespace

extern const Words buildingWords = {
    .states = {{"sign", showsSign}},
};

}  // namespace fern::sandbox
