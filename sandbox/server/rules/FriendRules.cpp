#include "sandbox/server/Buildings.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view tutorFriend = "vek-quorvel";

Value card(const Player& player) {
    return {{"user_id", player.id},
            {"player_id", player.id},
            {"level", player.amount("level")},
            {"nick", player.state()["nick"]},
            {"last_action", player.record["last_action_time"]},
            {"event_ranking_points", 0},
            {"event_ranking_place", 1}};
}

void sendFriendInfo(Request& request) {
    Value cards = Value::list();
    for (const Value& id : request.data["data"].items())
        if (id != tutorFriend) cards.push(card(request.world.player(id.toText())));
    request.say("set_friend_info", {{"friend_data", cards}});
}

// The slot keeps its energy and times for the next neighbour.
void removeNeighbour(Request& request) {
    Value neighbour = findRow(request.player.list("neighbours_info"), "id", request.data["friend_id"]);
    if (neighbour.isNothing()) return;
    dismissEmployee(request, neighbour);
    neighbour.set("id", "empty_slot");
    neighbour.set("hired_in_buildings", Value::list());
}

void proposePlayers(Request& request) {
    Value players = Value::list();
    for (const std::string& id : request.world.playerIds())
        if (id != request.player.id && int(players.size()) < request.data["count"].toInt())
            players.push(card(request.world.player(id)));
    request.say("proposed_players", {{"state", "success"}, {"players", players}});
}

void sendPlayerInfo(Request& request) {
    const Player& player = request.world.player(request.data["player_id"].toText());
    request.say("get_player_info", {{"player_info",
                                     {{"nick", player.state()["nick"]},
                                      {"level", player.amount("level")},
                                      {"last_login", player.record["last_action_time"]},
                                      {"minigame_rank_points", player.state()["minigame_rank_points"]},
                                      {"trophy_tree_ranking", 1},
                                      {"trading_ranking", Value::list()}}}});
}

void sendFriends(Request& request) {
    Value friends = Value::list();
    for (const Value& neighbour : request.player.list("neighbours_info").items())
        if (neighbour["id"] != "empty_slot")
            friends.push({{"player_id", neighbour["id"]}, {"trading_ask", Value::list()}});
    request.say("get_friends_list", {{"friend_list", friends}});
}

void bindPartner(Request& request, std::string_view status) {
    request.player.record.set("partner_id", request.data["partnerId"]);
    request.say("mapping", {{"status", status}});
}

}  // namespace

extern const Rules friendRules = {
    {"friend", "fill_friend_data", sendFriendInfo},
    {"friend", "remove_neighbour", removeNeighbour},
    {"mapper", "bind", [](Request& request) { bindPartner(request, "done"); }},
    {"", "bind_confirmed", [](Request& request) { bindPartner(request, "binded"); }},
    {"mapper", "overwrite_confirmed", [](Request& request) { bindPartner(request, "overwritten"); }},
    {"news_center", "get_token",
     [](Request& request) {
         request.say("token_received", {{"nc_status", "ok"}, {"nc_token", "news-" + request.player.id}});
     }},
    {"news_center", "send_request", accept},
    {"codes", "invite_by_code",
     [](Request& request) {
         request.say("code_response", {{"status", "success"}});
     }},
    {"active_players", "proposed_players", proposePlayers},
    {"player_list", "get_player_info", sendPlayerInfo},
    {"player_list", "get_friends_list", sendFriends},
    {"player", "assign_premium_reward",
     [](Request& request) {
         if (request.player.record["premium_rewarded"].isTrue()) return;
         request.player.record.set("premium_rewarded", true);
         request.drop(Value::list({{{"type", "premium"}, {"amount", 5}}}), "facebook_tease_reward", request.data);
     }},
};

}  // namespace fern::sandbox
