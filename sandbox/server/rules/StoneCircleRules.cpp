#include "sandbox/server/Request.h"

namespace fern::sandbox {

extern const Rules stoneCircleRules = {
    {"gacha", "request_reward",
     [](Request& request) {
         const Value prize{{"type", "gold"}, {"amount", 50}};
         request.player.give(Value::list({prize}), request.content);
         request.say("gacha_reward", {{"rewards", Value::list({prize})}});
     }},
    {"gacha", "complete_gacha_collection",
     [](Request& request) {
         request.drop(request.content.row("c_gacha_collections", request.data["collection_id"])["rewards"],
                      "gacha_collection");
     }},
};

}  // namespace fern::sandbox
