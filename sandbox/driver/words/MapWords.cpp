/*
 * Tells a script what state an object on the map is in and whether some content is in view.
 */
#include "core/G.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"
#include "world/map/Tile.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

// "wheat=grown"
bool isInState(Playground&, std::string_view detail) {
    const auto [id, state] = sidesOf(detail);
    // The first object with this id decides: with two fields of wheat, the later one is not looked
    // at.
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (const auto& object = tile->collider; object && object->getId() == id) return object->isIn(state);
    return false;
}

bool isInView(Playground&, std::string_view contentId) { return placeOnMap(contentId).has_value(); }

}  // namespace

extern const Words mapWords = {
    .states =
        {
            {"state", isInState},
            {"in-view", isInView},
        },
};

}  // namespace fern::sandbox
