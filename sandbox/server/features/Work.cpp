/*
 * Carries the shared part of a work step: finding the object, paying, and rolling rewards. A rule
 * makes a Work from its request, checks isOn, then pays and rewards; the boost named in the
 * request's data changes both the price and the number of steps. doBoostedWork runs the boosted
 * action's own rule once for each target, through a request made up for it.
 */
#include "sandbox/server/features/Work.h"

#include <algorithm>

#include "platform/base/Chance.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Offers.h"
#include "sandbox/server/features/Visits.h"

namespace fern::sandbox {

Work::Work(Request& request, std::string_view action, const Value& hostId)
    : object(request.player.objectAt(request.column(), request.row())), request_(request), action_(action),
      hostId_(hostId), boost_(request.content.row(Tables::BOOST, request.data["boost"])) {}

bool Work::isOn(std::string_view type) const {
    return object["type"].text() == type && object["id"] == request_.data["id"];
}

// A negative action_count is a number of steps, any other is how many to leave over. With 5 steps
// left, no boost gives 1, a count of -3 gives 3, 0 gives all 5 and 2 gives 3. The clamp keeps the
// result from passing what is left.
int Work::steps(int stepsLeft) const {
    const int count = boost_["action_count"].toInt(-1);
    return std::clamp(count < 0 ? -count : stepsLeft - count, 0, std::max(stepsLeft, 0));
}

// Of the energy only the first point is told by the cost: the game has reported the others by a request of their own.
void Work::pay(const Value& extraCost, int energy) {
    if (request_.isFree) return;
    bookFirst(request_, "use_extra_energy", [](Request& extra) {
        extra.player.refillEnergy(extra.now);
        extra.player.add("energy", -std::max(0, extra.data["amount"].toInt()));
    });
    Player& player = request_.player;
    // The boost's price list may name energy itself, so the sum starts from 0.
    if (boost_.isObject()) energy = 0;
    for (const Value& part : (boost_.isObject() ? boost_["resource_cost"] : extraCost).items())
        if (part[0] == "energy")
            energy += part[1].toInt();
        else
            player.add(part[0].text(), -std::int64_t(part[1].toInt()));

    // Other resources are paid by the player even on a visit; only the energy comes from the
    // host's entry.
    if (hostId_.isText()) return spendHelpEnergy(request_, hostId_);
    player.refillEnergy(request_.now);  // the next point is counted from now when energy was full
    // A cost of 3 takes 1 here. With no energy left nothing is taken, and the caller goes on all
    // the same.
    if (energy > 0 && player.amount("energy") > 0) player.add("energy", -1);
}

void Work::payBlow(const Value& costPerHit) {
    // A cost of 2 energy is passed with a base of 0 and so sums to 2, not 3. A list without energy
    // keeps the usual 1.
    const bool namesEnergy =
        std::ranges::any_of(costPerHit.items(), [](const Value& part) { return part[0] == "energy"; });
    pay(costPerHit, namesEnergy ? 0 : 1);
}

void Work::reward(const Value& rewards, int times) {
    const Value won = draw(rewards, times);
    addOfferedDrops(request_, won);
    request_.drop(won, action_, request_.data);
}

Value Work::draw(const Value& rewards, int times) {
    Value won = Value::list();
    // Each reward is rolled on its own in each round. With 3 times, a reward without a chance
    // gives three entries, not one of triple amount.
    for (int i = 0; i < times; ++i)
        for (const Value& reward : rewards.items())
            if (!reward.has("chance") || Chance::next() * 100 < reward["chance"].toReal())
                won.push({{"type", reward["type"]}, {"amount", reward["amount"].toInt(1)}});
    return won;
}

// A target is [its tile or its id, what its plain request would say].
void doBoostedWork(Request& request) {
    const Value boost = request.content.row(Tables::BOOST, request.data["boost"]);
    const Rule* rule = findRule("player", boost["target_action"].text());
    if (!rule) return;
    request.count("use_boost", boost["id"]);
    for (const Value& target : request.data["data"].items()) {
        // Cloned, so that the boost and the tile are not written into the data of the request
        // being answered.
        Value data = target[1].isObject() ? target[1].clone() : Value::object();
        // From this a Work made by the rule knows its price and steps, so the price is paid for
        // each target.
        data.set("boost", boost["id"]);
        if (target[0].isList()) {
            data.set("column", target[0][0]);
            data.set("row", target[0][1]);
        }
        Request step{request.world, request.player, request.content, data, request.now, request.askedAt};
        rule->answer(step);
        // What the step said would be lost with it; here it joins the answer, in the order of the
        // targets.
        request.lines += step.lines;
    }
}

}  // namespace fern::sandbox
