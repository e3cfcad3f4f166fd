/*
 * Opens a player's session and keeps the few settings of the profile. Asking for the state is the
 * main step: it clears away what an earlier session left unfinished, brings what depends on time
 * up to now, and then sends the clock and the whole state. The other commands change or answer one
 * small thing each.
 */
#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Goods.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Land.h"
#include "sandbox/server/features/Rankings.h"
#include "sandbox/server/features/Tutorial.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

void sendState(Request& request) {
    Player& player = request.player;
    // All steps from here to the content version change the player and so must run before
    // set_state, which would otherwise show the client a state that is already out of date.
    returnToSavedStep(player);
    forgetHalfActs(player);
    // An item taken from the stash but not placed is no longer in hand once the state is loaded
    // anew.
    player.record.erase(inHand);
    player.refillEnergy(request.now);
    refillGuards(player, request.content, request.now);
    resumeOuting(player, request.now);
    forgetTutorialActions(player);
    forgetFallingRewards(player);
    settleContest(request);
    player.state().set("content_version", request.content.version());

    request.say("set_time", {{"timestamp", request.now}});
    const Value collections{{"player_id", player.id}, {"sets", player.record["collections"]}};
    request.say("set_state", {{"player_state", player.state()},
                              {"last_action_time", player.record["last_action_time"]},
                              {"code", player.record["code"]},
                              {"collections_completed", Value::list({collections})},
                              {"content_url", request.world.contentAddress}});
}

}  // namespace

extern const Rules sessionRules = {
    {"", "login", [](Request& request) { request.say("logged_in"); }},
    {"player", "get_state", sendState},
    {"player", "get_volatile_content",
     [](Request& request) {
         // There is no such content here; the empty list still gives the client its answer.
         request.say("set_volatile_content", {{"content", Value::list()}});
     }},
    {"player", "set_nick",
     [](Request& request) {
         request.keep("nick", "nick");
         // Counted as the same action as change_village_name, so either command serves a
         // requirement for it.
         request.count("do_action", "name_village");
     }},
    {"player", "set_avatar", [](Request& request) { request.keep("avatar", "avatar"); }},
    {"player", "change_village_name",
     [](Request& request) {
         request.keep("new_name", "village_name");
         request.count("do_action", "name_village");
     }},
    {"player", "remove_boards", accept},
    {"player", "set_rate_state",
     [](Request& request) {
         // A player who rated gets a lasting mark; for one who did not, the time is kept instead.
         if (request.data["didRate"].isTrue())
             request.player.list("global_effects").push("did_rate_app");
         else
             request.player.setAmount("last_rate_timestamp", request.data["timeStamp"].toInt());
     }},
};

}  // namespace fern::sandbox
