#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// What is missing of each requirement, counted down as it is done.
Value openRequirements(const Value& requirements) {
    Value status = Value::list();
    for (const Value& requirement : requirements.items())
        status.push(
            {{"type", requirement["type"]}, {"object", requirement["object"]}, {"count", requirement["amount"]}});
    return status;
}

void finishAchievement(Request& request) {
    const Value id = request.data["achievement_id"];
    eraseRow(request.player.list("active_achievements"), "id", id);
    if (!holds(request.player.list("done_achievements"), id)) request.player.list("done_achievements").push(id);
}

// An achievement pays once.
void claimAchievement(Request& request) {
    const Value id = request.data["id"];
    Value paid = request.player.notes("achievements_paid");
    if (holds(paid, id)) return;
    paid.push(id);
    request.drop(request.content.row("c_achievement", id)["rewards"], "finish_achievement");
}

// A new group begins with its first achievement.
void registerAchievements(Request& request) {
    for (const Value& id : request.data["achievements_table"].items()) {
        const Value first = request.content.row("c_achievement_group", id)["achievements"][0];
        const Value achievement = request.content.row("c_achievement", first);
        if (achievement.isNothing() || !findRow(request.player.list("active_achievements"), "id", first).isNothing())
            continue;
        request.player.list("active_achievements")
            .push({{"id", first}, {"status", openRequirements(achievement["lock"])}});
    }
}

}  // namespace

extern const Rules achievementRules = {
    {"achievement", "register_new_achievement_group", registerAchievements},
    {"achievement", "achievement_done", finishAchievement},
    {"achievement", "claim_achievement_rewards", claimAchievement},
};

}  // namespace fern::sandbox
