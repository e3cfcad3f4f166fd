#pragma once

#include "sandbox/server/Request.h"

namespace fern::sandbox {

// What all steps of the heroes' work have in common. A rule for one of them adds only what becomes of its target, and
// serves the boosted step as well:
//
//     void harvestCrop(Request& request) {
//         Work work(request, "harvest_crop");
//         if (!work.isOn("cropfield")) return;
//         work.pay();
//         work.reward(request.content.row(Tables::CROPS, work.object["id"])["rewards"]);
//         ...
//     }
class Work {
public:
    Work(Request& request, std::string_view action, const Value& hostId = {});  // with a host, for their energy

    Value object;  // what stands on the request's tile, as it is saved; nothing for a free tile

    // The object is of this saved type, and has the id that the request names.
    bool isOn(std::string_view type) const;
    // How many of the steps that are left this one does: one, or what its boost does.
    int steps(int stepsLeft) const;

    // The step's energy and a cost list on top, or the price of its boost in place of both.
    void pay(const Value& extraCost = {}, int energy = 1);
    void payBlow(const Value& costPerHit);  // whose energy takes the place of the step's
    // Books the rewards and lets them fall on the tile. One with a `chance` comes so many times in a hundred.
    void reward(const Value& rewards, int times = 1);
    static Value draw(const Value& rewards, int times = 1);  // only says which come; one of each unless told

private:
    Request& request_;
    const std::string action_;
    const Value hostId_;
    const Value boost_;  // its row, or nothing
};

// Answers "boost_action": each of its targets by the rule of the action that is boosted.
void doBoostedWork(Request& request);

}  // namespace fern::sandbox
