#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// Figures on the map

void positionSprite(Request& request) {
    const Value placement = findRow(request.player.list("sprites"), "uid", request.data["uid"])["placement_behaviour"];
    if (placement.isObject())
        Value(placement).set("coord", Value::list({request.data["abscissa"], request.data["ordinate"]}));
}

void useSprite(Request& request) {
    const Value sprite = findRow(request.player.list("sprites"), "uid", request.data["uid"]);
    eraseRow(request.player.list("sprites"), "uid", request.data["uid"]);
    request.drop(sprite["rewards"], "sprite_action");
}

}  // namespace

extern const Rules spriteRules = {
    {"sprite", "position_sprite", positionSprite},
    {"sprite", "sprite_action", useSprite},
};

}  // namespace fern::sandbox
