/*
 * Answers what the game asks about other players: cards for a list of ids, players to propose as
 * neighbours, one player's profile, and the neighbours with their trading asks. Most of it only
 * reads other players' data from the world and sends it back. Removing a neighbour is the one
 * request here that changes the player's own state. Ids the world doesn't know still get an
 * answer, with little or nothing in it.
 */
#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Harbours.h"
#include "sandbox/server/features/Rankings.h"
#include "sandbox/server/features/Visits.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

// The contest is handed in so that one Ranking serves a whole list of cards instead of being built
// again for each player.
Value card(const Player& player, const Ranking& contest) {
    const Value standing = contest.rowOf(player.id);
    return {{"user_id", player.id},
            {"player_id", player.id},
            {"level", player.amount("level")},
            {"nick", player.state()["nick"]},
            {"last_action", player.record["last_action_time"]},
            {"event_ranking_points", standing["ranking_point"]},
            {"event_ranking_place", standing["ranking_place"]}};
}

void sendFriendInfo(Request& request) {
    const Ranking contest(request, Ranking::trophies);
    Value cards = Value::list();
    for (const Value& id : request.data["data"].items()) {
        // The tutor gets no card at all, unlike an unknown id, which gets one with the level
        // "undefined".
        if (id == tutorId) continue;
        Value info = request.world.knows(id.toText()) ? card(request.world.player(id.toText()), contest)
                                                      : Value{{"level", "undefined"}};
        info.set("user_id", id);  // as it was asked for, though the village may have another by now
        cards.push(info);
    }
    request.say("set_friend_info", {{"friend_data", cards}});
}

// The slot keeps its energy and times for the next neighbour.
void removeNeighbour(Request& request) {
    Value neighbour = findRow(request.player.list("neighbours_info"), "id", request.data["friend_id"]);
    if (neighbour.isNothing()) return;
    // Has to run while the row still holds the friend's id and buildings, as both are overwritten
    // below.
    dismissEmployee(request, neighbour);
    neighbour.set("id", "empty_slot");
    neighbour.set("hired_in_buildings", Value::list());
}

// Proposes players in the order in which the world lists them, until the asked count is reached. A
// count of 0, or a world without strangers, gives an empty list and still "success".
void proposePlayers(Request& request) {
    const Ranking contest(request, Ranking::trophies);
    Value players = Value::list();
    for (const std::string& id : request.world.playerIds()) {
        const Player& other = request.world.player(id);
        // The player is recognised by address, since the world hands out references to its own
        // players, and neighbours by their id in the player's list.
        const bool isKnown =
            &other == &request.player || findRow(request.player.list("neighbours_info"), "id", other.id).isObject();
        if (!isKnown && int(players.size()) < request.data["count"].toInt()) players.push(card(other, contest));
    }
    request.say("proposed_players", {{"state", "success"}, {"players", players}});
}

void sendPlayerInfo(Request& request) {
    const std::string id = request.data["player_id"].toText();
    // An unknown player is answered with an empty object, so the game isn't left waiting.
    if (!request.world.knows(id)) return request.say("get_player_info", {{"player_info", Value::object()}});
    const Player& player = request.world.player(id);
    // Builds a new ranking for each kind, and looks the player up by the id they have now, not by
    // the one in the request.
    const auto placeIn = [&](Ranking::Kind kind) { return Ranking(request, kind).rowOf(player.id)["ranking_place"]; };
    // The trading ranking is a list of pairs of a name and a place, and the harbour is its only
    // pair.
    const Value harbourPlace = Value::list({"harbour", placeIn(Ranking::harbour)});
    request.say("get_player_info", {{"player_info",
                                     {{"nick", player.state()["nick"]},
                                      {"level", player.amount("level")},
                                      {"last_login", player.record["last_action_time"]},
                                      {"minigame_rank_points", player.state()["minigame_rank_points"]},
                                      {"trophy_tree_ranking", placeIn(Ranking::trophies)},
                                      {"trading_ranking", Value::list({harbourPlace})}}}});
}

void sendFriends(Request& request) {
    const Value neighbours = request.player.list("neighbours_info");
    Value friends = Value::list();
    // Free slots stay in the neighbour list under the id "empty_slot", so they have to be left out
    // here.
    for (const Value& neighbour : neighbours.items())
        if (const std::string id = neighbour["id"].toText(); id != "empty_slot") {
            const bool isKnown = request.world.knows(id);
            // A neighbour the world doesn't know stays in the friend list, only without asks.
            const Value asks =
                isKnown ? tradingAsks(request.world.player(id), request.content, request.now) : Value::list();
            friends.push({{"player_id", id}, {"trading_ask", asks}});
        }
    request.say("get_friends_list", {{"friend_list", friends}});
}

}  // namespace

extern const Rules friendRules = {
    {"friend", "fill_friend_data", sendFriendInfo},         {"friend", "remove_neighbour", removeNeighbour},
    {"active_players", "proposed_players", proposePlayers}, {"player_list", "get_player_info", sendPlayerInfo},
    {"player_list", "get_friends_list", sendFriends},
};

}  // namespace fern::sandbox
