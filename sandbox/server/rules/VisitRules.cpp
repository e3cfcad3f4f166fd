/*
 * Serves visits between villages, for both sides. A visitor loads the host's map, spends energy on
 * help and is rewarded at once, while the place of the work is noted with the host. The host
 * fetches these notes and answers them; accepted help is then replayed tile by tile, doing what
 * the object needs at that time. A note moves from the waiting to the answered ones when the
 * host's answer is booked, and what a broken-off replay leaves moves back when the notes are next
 * fetched.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Enemies.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Harbours.h"
#include "sandbox/server/features/Land.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/features/Visits.h"
#include "sandbox/server/features/Work.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr std::int64_t day = 86400;
// The host's notes: macros {player_id, macros: [{x, y}]} that wait for an answer, and those that have had one. Nothing
// says which, so the latter are paid when the game asks; `next` is where the replay of one has got to.
constexpr std::string_view waitingHelp = "visit_macros", answeredHelp = "answered_macros";

// Two actions have no row of their own here and use that of a related one.
Value rowOf(const Request& request, Value action) {
    if (action == "clean_territory_step") action = "clean_territory";
    if (action == "attack_enemy") action = "fight";
    return request.content.row(Tables::FRIEND_SETTLEMENT_ACTIONS, action);
}

// The tutor does not count as having a village, so no harbour is tended and no notes are left
// there.
bool hasVillage(Request& request, const std::string& id) { return id != tutorId && request.world.knows(id); }

// --- The visitor

void sendVillage(Request& request, const Player& owner) {
    leaveEnemiesOfFriend(request.player);
    refillGuards(owner, request.content, request.now);
    request.say("load_map", {{"players_map", owner.state()["game_map"]},
                             {"bought_expansions", owner.state()["bought_expansions"]}});
}

void comeHome(Request& request) {
    resumeOuting(request.player, request.now);
    sendVillage(request, request.player);
}

// Gives the time of the visit before, or 0.
std::int64_t stampVisit(Request& request, const std::string& hostId) {
    // The list holds pairs of host and time. A known host's pair is updated, and a new host gets
    // one.
    Value visits = request.player.list("visited_friends");
    for (Value visit : visits.items()) {
        if (visit[0] != hostId) continue;
        const std::int64_t before = visit[1].toInt64();
        visit.setAt(1, request.now);
        return before;
    }
    visits.push(Value::list({hostId, request.now}));
    return 0;
}

// The game waits for a map whatever happens, so who has none is visited at the tutor's.
void visitFriend(Request& request) {
    const std::string id = request.data["player_id"].toText();
    if (hasVillage(request, id)) tendHarbour(request.world.player(id), request.content, request.now);
    sendVillage(request, hasVillage(request, id) ? request.world.player(id) : makeTutor(request.content, request.now));
    const std::int64_t before = stampVisit(request, id);
    // The day runs from the last visit, not from the last award: who comes every 20 hours is paid
    // only for the first visit. A first visit has 0 as the time before and so passes.
    if (request.now - before <= day) return;
    request.countForFriend("special_action", "visit_friend");
    request.drop(rowOf(request, before == 0 ? "first_visit" : "visit")["visitor_awards"], "visit_friend");
}

// As the game reports it to quests and achievements.
void countHelp(Request& request) {
    constexpr std::pair<std::string_view, std::string_view> reports[] = {
        {"fertilize_crop", "fertilize_crop"},
        {"harvest_crop", "harvest_crop"},
        {"water_tree", "water_tree"},
        {"harvest_tree", "harvest_tree"},
        {"clean_territory", "clean_territory"},
        {"collect_distribution_building", "collect_from_distribution"},
        {"collect_distribution_building", "boost_building"},
        {"distribution_boosted", "boost_building"},
    };
    const Value& data = request.data;
    // The search goes on after a match, as one action may make two reports: collecting from a
    // distribution building also counts as boosting one.
    for (const auto& [action, type] : reports)
        if (data["action"] == action) request.countForFriend(type, data["id"]);
    if (data["action"] == "collect_hero_production_rewards")
        request.countHeroWork(data["villager_id"], data["production_id"]);
}

// Gives the list of tiles this visitor has left with the host, after adding an empty one if there
// was none. It is looked up again after the push, so that callers add to the list that is kept in
// the notes.
Value waitingTilesOf(Player& host, const Value& visitorId) {
    Value all = host.notes(waitingHelp);
    if (findRow(all, "player_id", visitorId).isNothing())
        all.push({{"player_id", visitorId}, {"macros", Value::list()}});
    return findRow(all, "player_id", visitorId)["macros"];
}

// The host's village stays as it is until they accept.
void leaveMacro(Request& request, Player& host) {
    if (host.objectAt(request.column(), request.row()).isNothing()) return;
    waitingTilesOf(host, request.player.id).push({{"x", request.column()}, {"y", request.row()}});
}

void helpFriend(Request& request) {
    const Value hostId = request.data["player_id"], action = request.data["action"], row = rowOf(request, action);
    // A blow needs an enemy to hit. For other work the object is not examined here.
    const bool isBlow = action == "attack_enemy", isNeeded = !isBlow || findEnemy(request).isObject();
    // An unknown action, a blow at nothing or a lack of energy earns nothing, but the game is
    // still sent its energy below.
    if (row.isObject() && isNeeded && helpEnergyFor(request, hostId)["energy"].toInt() > 0) {
        // A blow goes through the rule for the player's own fights; other help is paid for with
        // help energy.
        if (isBlow)
            findRule("player", "attack_enemy")->answer(request);
        else
            spendHelpEnergy(request, hostId);
        countHelp(request);
        request.drop(Work::draw(row["visitor_awards"]), "friend_settlement_action", request.data);
        if (hasVillage(request, hostId.toText())) leaveMacro(request, request.world.player(hostId.toText()));
        if (action == "clean_territory")
            revealEnemy(request, request.content.row(Tables::GROWABLE, request.data["id"]));
    }
    sendHelpEnergy(request, hostId);
}

// --- The host. A replay does whatever the object needs by then, as it does in the game.

struct Target {
    const Request& request;
    Value object;
    Value state;

    Value row(std::string_view table) const { return request.content.row(table, object["id"]); }
    // True from the second in which the wait ends: a wait of 60 s begun at 1,000 has passed at
    // 1,060.
    bool hasPassed(const Value& seconds, const Value& since) const {
        return since.toInt64() <= request.now - seconds.toInt();
    }
};

std::string_view workOnTree(const Target& tree) {
    const Value row = tree.row(Tables::FRUIT_TREE), since = tree.state["last_action_time"];
    // A tree that is grown or has had all its water waits for fruit, a younger one for its next
    // watering. Both waits run from the last action.
    if (tree.state["state"] == "grown" || tree.state["level"].toInt() >= row["water_steps"].toInt())
        return tree.hasPassed(row["grow_time"], since) ? "harvest_tree" : "";
    return tree.hasPassed(row["water_cooldown"], since) ? "water_tree" : "";
}

std::string_view workOnBuilding(const Target& building) {
    const ContentFiles& content = building.request.content;
    // For a stocked or boosted building the data is the time at which the wait began; for a
    // working one it is an object with the id and start of the work.
    const Value stateId = building.state["state_id"], work = building.state["data"];
    if (stateId == "stocked" || stateId == "boosted") {
        const double all = building.row(Tables::DISTRIBUTION_BUILDING)["distribution_time"].toReal();
        const double saved =
            stateId == "boosted" ? std::floor(all * content.parameter("boost_percentage").toReal()) : 0;
        // With a distribution time of 3,600 s and a boost of 0.25, 900 s are saved and the food is
        // ready after 2,700 s.
        if (building.hasPassed(all - saved, work)) return "collect_distribution_building";
        // A building is boosted once, so a boosted one that is not ready needs nothing.
        return stateId == "stocked" ? "distribution_boosted" : "";
    }
    if (stateId != "working") return {};
    // The id may be that of a recipe or of a hero's job, and each table has its own name for the
    // duration.
    if (const Value recipe = content.row(Tables::CRAFTING_RECIPE, work["id"]); recipe.isObject())
        return building.hasPassed(recipe["prepare_time"], work["start_time"]) ? "collect_crafting" : "";
    const Value job = content.row(Tables::HERO_PRODUCTION, work["id"]);
    return job.isObject() && building.hasPassed(job["time"], work["start_time"]) ? "collect_hero_production_rewards"
                                                                                 : "";
}

// Names the work that the object is ready for, or gives an empty text if there is none. Except for
// the boost, the names are also those of the player's own rules, which replayHelp() relies on.
std::string_view workOn(const Target& target) {
    const Value type = target.object["type"], sown = target.state["plant_time"];
    // The tutorial marks a field that is not to ripen with -1, which would otherwise pass for a
    // time long ago.
    if (type == "cropfield")
        return sown != -1 && target.hasPassed(target.row(Tables::CROPS)["grow_time"], sown) ? "harvest_crop" : "";
    if (type == "growable") return target.state["chopped"].toInt() >= 0 ? "clean_territory" : "";
    if (type == "fruit_tree") return workOnTree(target);
    return type == "building" ? workOnBuilding(target) : "";
}

// What is left of a replay that was broken off is offered again.
void sendMacros(Request& request) {
    const Value answered = request.player.notes(answeredHelp);
    // Help that was answered but never begun has no `next` and is dropped here. Only the rest of a
    // begun replay goes back to the waiting notes.
    request.player.record.erase(answeredHelp);
    for (const Value& macro : answered.items()) {
        if (!macro.has("next")) continue;
        for (std::size_t i = macro["next"].toUnsigned(); i < macro["macros"].size(); ++i)
            waitingTilesOf(request.player, macro["player_id"]).push(macro["macros"][i]);
    }
    request.say("set_visit_macros", {{"all_macros", request.player.notes(waitingHelp)}});
}

void bookAnswer(Request& request) {
    const Value all = request.player.notes(waitingHelp), macro = findRow(all, "player_id", request.data["visitor_id"]);
    // Copied to the answered notes before it is erased from the waiting ones, or it would be lost.
    if (macro.isObject()) request.player.notes(answeredHelp).push(macro);
    eraseRow(all, "player_id", request.data["visitor_id"]);
}

// Whether the host has accepted shows only by what comes next. If nothing does, the help is offered again.
void deleteMacros(Request& request) { noteFirst(request, "delete_visit_macros"); }

// Several visitors may have worked on the tile. It is taken from the one whose turn it is, from a running replay
// rather than another, and else from the one who was answered last.
bool takeAnsweredHelp(Request& request) {
    const Value answered = request.player.notes(answeredHelp);
    Value found;
    std::size_t foundAt = 0;
    int bestFit = 0;
    for (const Value& macro : answered.items())
        for (std::size_t i = 0; i < macro["macros"].size(); ++i) {
            const Value& tile = macro["macros"][i];
            // Gives 3 for the tile whose turn it is in a running replay, 2 for the first tile of
            // one not yet begun, 1 for another tile of a running one, and 0 for the rest.
            const int fit = 2 * (i == macro["next"].toUnsigned()) + macro.has("next");
            // An equal fit is let through, so that the later note wins.
            if (tile["x"] != request.column() || tile["y"] != request.row() || fit < bestFit) continue;
            found = macro;
            foundAt = i;
            bestFit = fit;
        }
    if (found.isNothing()) return false;
    Value(found["macros"]).eraseAt(foundAt);
    // The erased tile's successor has moved up to its index, so `next` is not raised by one.
    found.set("next", foundAt);
    return true;
}

// By the rule for the player's own work, but for nothing.
void replayHelp(Request& request) {
    // The tile is used up before the work is done, so help that was noted once is replayed once.
    if (!takeAnsweredHelp(request)) return;
    const Value object = request.player.objectAt(request.column(), request.row());
    const Value data{{"id", object["id"]}, {"column", request.column()}, {"row", request.row()}};
    const std::string_view action = workOn({request, object, object["state"]});
    if (const Rule* rule = findRule("player", action)) {
        // The rule gets a request of its own for this tile, marked as free, and its answers are
        // added to those of the outer request.
        Request step{request.world, request.player, request.content, data, request.now, request.askedAt};
        step.isFree = true;
        rule->answer(step);
        request.lines += step.lines;
        return;
    }
    // The start of the wait is kept, so the boost shortens the wait already running.
    if (action == "distribution_boosted") setState(object, "boosted", object["state"]["data"]);
    // Reached only when no rule did the work: the object needed nothing, or just the boost.
    request.drop(request.content.parameter("friend_help_rewards"), "friend_settlement_action", data);
}

}  // namespace

// Books the answer that deleteMacros() only noted. Until then the notes stay among the waiting
// ones.
void settleAnsweredHelp(Request& request) { bookFirst(request, "delete_visit_macros", bookAnswer); }

extern const Rules visitRules = {
    {"player", "get_map", comeHome},
    {"friend", "visit_friend", visitFriend},
    {"friend", "get_extra_visit_awards", accept},
    {"friend", "friend_settlement_action", helpFriend},
    {"friend", "get_visit_macros", sendMacros},
    {"friend", "delete_visit_macros", deleteMacros},
    {"friend", "get_friend_action_reward", replayHelp},
};

}  // namespace fern::sandbox
