/*
 * Moves the sprites on a player's map and pays out those that are tapped. Both commands find the
 * sprite by its uid in the player's list; what it gives is read from its content row.
 */
#include "platform/base/Chance.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

void positionSprite(Request& request) {
    const Value placement = findRow(request.player.list("sprites"), "uid", request.data["uid"])["placement_behaviour"];
    // The copy is there to shed const. It still refers to the placement in the player's list, so
    // setting the coordinates moves the stored sprite.
    if (placement.isObject())
        Value(placement).set("coord", Value::list({request.data["abscissa"], request.data["ordinate"]}));
}

// Coordinates in the map metric go out as x and y, others as column and row. Without coordinates
// the drop gets no place.
Value placeOf(const Value& placement) {
    const Value coord = placement["coord"];
    if (!coord.isList()) return {};
    if (placement["metric"] == "map") return {{"x", coord[0]}, {"y", coord[1]}};
    return {{"column", coord[0]}, {"row", coord[1]}};
}

Value rewardsOf(const Value& sprite) {
    const Value offers = sprite["offers"];
    if (offers.size() == 0) return sprite["rewards"];
    // One offer is picked by chance, and its amount is the time it runs.
    const Value offer = offers[Chance::below(offers.size())];
    return Value::list(
        {{{"type", Value::list({offer[0], Tables::SPECIAL_OFFERS, offer[1]})}, {"amount", sprite["offer_time"]}}});
}

// A sprite may be tapped again while it goes.
void useSprite(Request& request) {
    const Value sprite = findRow(request.player.list("sprites"), "uid", request.data["uid"]);
    if (sprite.isNothing()) return;
    // Erased before the payout, so another tap on the same uid finds no sprite and earns nothing.
    eraseRow(request.player.list("sprites"), "uid", request.data["uid"]);

    const Value row = request.content.row(Tables::SPRITE, sprite["id"]);
    if (row["behaviour"]["name"] == "random_offer_chest")
        request.player.add(request.content.parameter("chest_unlock_resource_name").text(),
                           -request.content.parameter("chest_unlock_resource_amount").toInt());
    request.drop(rewardsOf(row), "sprite_action", placeOf(sprite["placement_behaviour"]));
}

}  // namespace

extern const Rules spriteRules = {
    {"sprite", "position_sprite", positionSprite},
    {"sprite", "sprite_action", useSprite},
};

}  // namespace fern::sandbox
