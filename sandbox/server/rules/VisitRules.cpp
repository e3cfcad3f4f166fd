#include "sandbox/server/Land.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view tutorFriend = "vek-quorvel";

void sendVillage(Request& request, const Player& owner) {
    refillGuards(owner, request.content, request.now);
    request.say("load_map", {{"players_map", owner.state()["game_map"]},
                             {"bought_expansions", owner.state()["bought_expansions"]}});
}

void visitFriend(Request& request) {
    const std::string id = request.data["player_id"].toText();
    Value visits = request.player.list("visited_friends");
    std::erase_if(visits.edit(), [&](const Value& visit) { return visit[0] == id; });
    visits.push(Value::list({id, request.now}));
    sendVillage(request,
                id == tutorFriend ? Player::fresh(id, request.content, request.now) : request.world.player(id));
}

}  // namespace

extern const Rules visitRules = {
    {"player", "get_map", [](Request& request) { sendVillage(request, request.player); }},
    {"friend", "visit_friend", visitFriend},
    {"friend", "get_visit_macros",
     [](Request& request) {
         request.say("set_visit_macros", {{"all_macros", Value::list()}});
     }},
    {"friend", "delete_visit_macros", accept},
    {"friend", "get_friend_action_reward",
     [](Request& request) {
         request.drop(Value::list({{{"type", "xp"}, {"amount", 1}}}), "friend_action_reward", request.data);
     }},
};

}  // namespace fern::sandbox
