/*
 * Binds a village to a social account, and pays a premium reward that comes once for each effect.
 * An account without a village is bound at once. If it has one, the player is shown that village
 * and asked, and the answer arrives as a later request that choose carries out. The account in
 * question is kept in the player's record between the two.
 */
#include "platform/base/Errors.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

// A village that is bound to a social account goes by that account's id. The game's word is taken for whose the account
// is: the stand-in network has no passwords.
namespace fern::sandbox {

namespace {

std::string accountOf(const Request& request) {
    const std::string id = request.data["partnerId"].toText();
    // Both callers read the account before they change anything, so a wrong id leaves the village
    // as it was.
    if (!id.starts_with(accountPrefix)) throw Error("\"" + id + "\" is no social account.");
    return id;
}

void answer(Request& request, std::string_view status) { request.say("mapping", {{"status", status}}); }

void offerChoice(Request& request, const Player& saved) {
    // The later answer is compared with this, so it holds only for the account that was asked
    // about.
    request.player.record.set("offered_account", saved.id);
    request.say("mapping", {{"status", "exists"},
                            {"level", saved.amount("level")},
                            {"premium", saved.amount("premium")},
                            {"device_name", saved.record["device_name"]},
                            {"last_action_time", saved.record["last_action_time"]}});
}

void bindAccount(Request& request) {
    const std::string account = accountOf(request);
    // Has to come before the next check, which would call a repeated bind to the same account a
    // collision.
    if (request.player.id == account) return answer(request, "done");
    if (request.player.id.starts_with(accountPrefix)) return answer(request, "collides");
    if (request.world.knows(account)) return offerChoice(request, request.world.player(account));
    request.world.bindToAccount(request.player, account, true);
    answer(request, "created");
}

// No village is given up but in answer to the question.
void choose(Request& request, bool keepsOwn) {
    const std::string account = accountOf(request);
    // An answer to no question, or about another account, counts as a fresh bind. If that account
    // has a village, the question is asked again.
    if (request.player.record["offered_account"] != account) return bindAccount(request);
    // The offer is used up, so the same answer sent again goes to bindAccount instead.
    request.player.record.erase("offered_account");
    request.world.bindToAccount(request.player, account, keepsOwn);
    answer(request, keepsOwn ? "overwritten" : "binded");
}

// Once, for which the effect stands.
void assignPremiumReward(Request& request) {
    const Value effect = request.data["effect"], rewards = request.content.parameter("one_time_premium_rewards");
    Value effects = request.player.list("global_effects");
    for (const Value& reward : rewards.items()) {
        // The effect is noted in the player's list before the drop. A second request, or a second
        // row for the same effect, finds it there and pays nothing.
        if (reward[0] != effect || holds(effects, effect)) continue;
        effects.push(effect);
        request.drop(Value::list({{{"type", "premium"}, {"amount", reward[1]}}}), effect.text(), request.data);
    }
}

}  // namespace

extern const Rules accountRules = {
    {"mapper", "bind", bindAccount},
    {"", "bind_confirmed", [](Request& request) { choose(request, false); }},
    {"mapper", "overwrite_confirmed", [](Request& request) { choose(request, true); }},
    {"player", "assign_premium_reward", assignPremiumReward},
};

}  // namespace fern::sandbox
