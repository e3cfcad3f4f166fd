/*
 * Decides which reminders the game shall show and rewards the player for allowing them and for
 * coming back. Permission and the reward already given are both kept as entries in the player's
 * global effects. Reminders are worked out anew at each start of the game and whenever they are
 * enabled.
 */
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// The second name has two uses: it marks in the global effects that the reward was given, and it
// names the drop.
constexpr const char *allowed = "allow_notifications", *rewarded = "notification_allow_premium";

// Of all that a real server would remind of: full energy, and a long absence.
void schedule(Request& request) {
    Player& player = request.player;
    Value due = Value::list({{{"id", "recollection"}, {"trigger_in", request.content.parameter("recollection_time")}}});
    // With 3 energy missing and 120 seconds for each, the reminder is due in 360 seconds. A full
    // bar gets none. The count is 64 bits wide so that the product can't overflow an int.
    if (const std::int64_t missing = std::int64_t(player.amount("max_energy")) - player.amount("energy"); missing > 0)
        due.push({{"id", "energy"}, {"trigger_in", missing * player.amount("energy_replenish_time")}});
    request.say("add_notifications", {{"notifications", due}});
}

void onGameLoaded(Request& request) {
    // Read before it is overwritten below. A first visit counts as made just now, so it can't earn
    // the reward for coming back.
    const std::int64_t lastVisit = request.player.record["last_loaded"].toInt64(request.now);
    request.player.record.set("last_loaded", request.now);
    // The visit is recorded above even without permission, so a later absence is measured from the
    // true last visit.
    if (!holds(request.player.list("global_effects"), allowed)) return;
    schedule(request);
    if (lastVisit >= request.now - request.content.parameter("recollection_time").toInt()) return;

    const Value rewards = request.content.parameter("recollection_rewards");
    request.player.give(rewards, request.content);
    request.say("handle_notification_reward", {{"notification_id", "recollection"}, {"reward", rewards}});
}

void enable(Request& request) {
    Value effects = request.player.list("global_effects");
    if (!holds(effects, allowed)) effects.push(allowed);
    schedule(request);
    // Turning notifications off erases only the permission. The mark of the reward stays, so
    // turning them on again doesn't pay twice.
    if (!request.data["reward"].isTrue() || holds(effects, rewarded)) return;
    effects.push(rewarded);
    request.drop(request.content.parameter("notification_rewards"), rewarded);
}

}  // namespace

extern const Rules notificationRules = {
    {"player", "game_loaded", onGameLoaded},
    {"player", "enable_notifications", enable},
    {"player", "disable_notifications",
     [](Request& request) { eraseItem(request.player.list("global_effects"), allowed); }},
};

}  // namespace fern::sandbox
