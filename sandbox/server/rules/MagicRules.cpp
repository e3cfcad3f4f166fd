#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/Work.h"

namespace fern::sandbox {

extern const Rules magicRules = {
    {"boost", "boost_action", doBoostedWork},
    {"state_change", "state_change",
     [](Request& request) {
         request.player.charge(request.content.row("c_state_change", request.data["state_change"])["resource_cost"],
                               int(request.data["data"].size()));
     }},
    {"couldron", "use_recipe",
     [](Request& request) {
         request.player.stash("c_inventory_potions", "c_recipe", request.data["id"], -1);
         const Value effect = request.content.row("c_recipe", request.data["id"])["effect"];
         if (effect.isList()) request.say("apply_effect", {{"effect", effect}});
     }},
    {"couldron", "cancel_one_shot_kill",
     [](Request& request) { eraseItem(request.player.list("global_effects"), "one_shot_kill"); }},
};

}  // namespace fern::sandbox
