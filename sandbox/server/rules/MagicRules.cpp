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
};

}  // namespace fern::sandbox
