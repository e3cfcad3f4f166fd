#include "sandbox/server/Request.h"

namespace fern::sandbox {

extern const Rules rankingRules = {
    {"event_ranking", "claim_rewards",
     [](Request& request) {
         Value statistic = request.player.state()["event_statistic"];
         const Value owed = statistic[5];
         if (owed.size() == 0) return;
         statistic.setAt(5, Value::list());
         request.drop(owed[0], "trophy_tree");
     }},
};

}  // namespace fern::sandbox
