/*
 * Connects players with the news center: it hands out a token, passes requests on to neighbours,
 * and finds a player by an invitation code. The news object of the world keeps what is sent, and
 * the handlers here add the player's side of it.
 */
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

void sendToken(Request& request) {
    request.say("token_received", {{"nc_status", "ok"}, {"nc_token", request.world.news().tokenOf(request.player)}});
}

void sendRequest(Request& request) {
    request.world.news().addRequests(request.player, request.data);
    // Only receivers who are in the player's neighbour list get the time of the request, and other
    // ids are passed over.
    for (const Value& id : request.data["receiversIDs"].items())
        if (Value neighbour = findRow(request.player.list("neighbours_info"), "id", id); neighbour.isObject())
            neighbour.set("last_request_timestamp", request.now);
}

void inviteByCode(Request& request) {
    const std::string code = request.data["receiversIDs"][0].toText();
    for (const std::string& id : request.world.playerIds()) {
        Player& other = request.world.player(id);
        // The player's own code is skipped and ends as "unknown_code", like one that nobody has.
        // The first other player with the code gets the request.
        if (other.record["code"].text() != code || &other == &request.player) continue;
        request.world.news().addRequest(request.player, other, request.data);
        return request.say("code_response", {{"status", "success"}});
    }
    request.say("code_response", {{"status", "unknown_code"}});
}

}  // namespace

extern const Rules newsRules = {
    {"news_center", "get_token", sendToken},
    {"news_center", "send_request", sendRequest},
    {"codes", "invite_by_code", inviteByCode},
};

}  // namespace fern::sandbox
