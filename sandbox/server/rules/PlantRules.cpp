/*
 * Carries out the player's work on crop fields, fruit trees and the growth that covers land. Each
 * handler builds a Work for the request and checks the kind of object it stands on, then pays, and
 * writes the outcome into that object's state. The handlers share no state beyond the request, and
 * the table at the end binds them to their commands.
 */
#include <algorithm>

#include "sandbox/server/features/Enemies.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

// --- Fields. Whether a crop is ripe is the client's to say.

void clearField(Work& work) {
    work.object.set("id", "empty");
    work.object.set("state", {{"plant_time", -1}});
}

void harvestCrop(Request& request) {
    Work work(request, "harvest_crop");
    if (!work.isOn("cropfield")) return;
    work.pay();
    work.reward(request.content.row(Tables::CROPS, work.object["id"])["rewards"]);
    request.count("harvest_crop", work.object["id"]);
    // Clearing comes last, since the rewards and the count are both looked up by the crop's id,
    // which clearing overwrites.
    clearField(work);
}

void cleanWitheredCrop(Request& request) {
    Work work(request, "clean_withered_crop");
    if (!work.isOn("cropfield")) return;
    work.pay({}, 0);
    clearField(work);
}

// --- Fruit trees

void waterTree(Request& request) {
    Work work(request, "water_tree");
    if (!work.isOn("fruit_tree")) return;
    const Value tree = request.content.row(Tables::FRUIT_TREE, work.object["id"]);
    work.pay(tree["water_cost"]);
    const std::int64_t level = work.object["state"]["level"].toInt() + std::int64_t(1);
    // With water_steps 3, watering at level 1 gives level 2 and the tree is not yet grown;
    // watering at level 2 gives 3 and it is.
    const char* state = level >= tree["water_steps"].toInt() ? "grown" : "";
    work.object.set("state", {{"state", state}, {"level", level}, {"last_action_time", request.now}});
    request.count("water_tree", tree["id"]);
}

void harvestTree(Request& request) {
    Work work(request, "harvest_tree");
    if (!work.isOn("fruit_tree")) return;
    const Value tree = request.content.row(Tables::FRUIT_TREE, work.object["id"]);
    work.pay();
    work.reward(tree["rewards"]);
    // The level stays at full, so a harvested tree needs no new watering; just its waiting time
    // starts over.
    work.object.set("state", {{"state", "grown"}, {"level", tree["water_steps"]}, {"last_action_time", request.now}});
    request.count("harvest_tree", tree["id"]);
}

// --- What covers the land

void cleanTerritory(Request& request) {
    Work work(request, "clean_territory");
    // Another worker's boost may have overtaken this step and done it. The game has charged it all the same.
    if (!work.isOn("growable")) return work.pay();
    const Value growable = request.content.row(Tables::GROWABLE, work.object["id"]);
    // At least one step, or the upper bound of the clamp would fall below 0 and the remainder
    // further down would divide by zero.
    const int all = std::max(growable["max_steps"].toInt(), 1), questStep = growable["quest_step"].toInt();
    const int before = std::clamp(work.object["state"]["chopped"].toInt(), 0, all - 1);
    const int after = before + work.steps(all - before);

    work.pay();
    work.reward(growable["rewards"], after - before);
    // Counts just on the step that crosses the mark: with quest_step 3, going from 2 to 4 counts,
    // going from 3 to 4 does not.
    if (before < questStep && after >= questStep) request.count("clean_territory", growable["id"]);
    // Finished growth wraps to 0: with 5 steps, 3 done and 2 more, after is 5 and chopped becomes
    // 0, while the reward was for 2 steps.
    work.object.set("state", {{"chopped", after % all}, {"last_modified", request.now}});
    if (after < all) return;

    request.player.take(request.column(), request.row(), request.content);
    planRespawn(request, "growable", growable["id"], Value::list({request.column(), request.row()}), work.object);
    revealEnemy(request, growable);
}

void waterGrowable(Request& request) {
    Work work(request, "water_growable");
    if (!work.isOn("growable")) return;
    work.pay(request.content.row(Tables::GROWABLE, work.object["id"])["water_cost"]);
    work.object.set("state", {{"chopped", 0}, {"last_modified", request.now}});
    request.count("water_growable", work.object["id"]);
}

}  // namespace

extern const Rules plantRules = {
    {"player", "harvest_crop", harvestCrop},       {"player", "clean_withered_crop", cleanWitheredCrop},
    {"player", "water_tree", waterTree},           {"player", "harvest_tree", harvestTree},
    {"player", "clean_territory", cleanTerritory}, {"player", "water_growable", waterGrowable},
};

}  // namespace fern::sandbox
