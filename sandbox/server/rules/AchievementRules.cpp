/*
 * Leads achievements from opening through being met to being claimed. An open one is a row in
 * active_achievements whose status lists the requirements still to meet; an empty status means it
 * can be claimed. Claiming moves its id to done_achievements and drops the rewards.
 */
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

Value activeAchievement(Request& request, const Value& id) {
    return findRow(request.player.list("active_achievements"), "id", id);
}

void open(Request& request, const Value& id) {
    const Value row = request.content.row(Tables::ACHIEVEMENT, id);
    // Registering a group again neither resets the status of an active achievement nor brings back
    // a claimed one.
    if (row.isNothing() || activeAchievement(request, id).isObject() ||
        holds(request.player.list("done_achievements"), id))
        return;
    request.player.list("active_achievements")
        .push({{"id", id}, {"status", openRequirements(row["lock"], request.content, request.now)}});
}

void registerGroups(Request& request) {
    for (const Value& id : request.data["achievements_table"].items()) {
        const Value group = request.content.row(Tables::ACHIEVEMENT_GROUP, id);
        for (const Value& achievement : group["achievements"].items()) {
            open(request, achievement);
            // Without progress_all only the first of the group is opened here. meetAchievement
            // opens the others one by one.
            if (!group["progress_all"].isTrue()) break;
        }
    }
}

// It stays active, with nothing left to count, until it is claimed. The next of its group opens now.
void meetAchievement(Request& request) {
    const Value id = request.data["achievement_id"];
    Value achievement = activeAchievement(request, id);
    if (achievement.isNothing()) return;
    achievement.set("status", Value::list());
    const Value ladder =
        request.content.row(Tables::ACHIEVEMENT_GROUP, request.data["achievement_group"])["achievements"];
    // In a group of a, b and c, meeting b opens c, and meeting c opens nothing. Starting at 1
    // gives each step a predecessor and passes over an empty group.
    for (std::size_t next = 1; next < ladder.size(); ++next)
        if (ladder[next - 1] == id) open(request, ladder[next]);
}

void claimAchievement(Request& request) {
    const Value id = request.data["id"], achievement = activeAchievement(request, id);
    // A status that still lists requirements refuses the claim.
    if (achievement.isNothing() || achievement["status"].size() > 0) return;
    // Once the row is gone a repeated claim stops at the check above, so the rewards fall once.
    eraseRow(request.player.list("active_achievements"), "id", id);
    request.player.list("done_achievements").push(id);
    request.drop(request.content.row(Tables::ACHIEVEMENT, id)["rewards"], "finish_achievement");
}

}  // namespace

extern const Rules achievementRules = {
    {"achievement", "register_new_achievement_group", registerGroups},
    {"achievement", "achievement_done", meetAchievement},
    {"achievement", "claim_achievement_rewards", claimAchievement},
};

}  // namespace fern::sandbox
