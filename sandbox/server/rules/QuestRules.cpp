/*
 * Moves quests from the player's active list to the completed one and books what happens to them
 * in between. An active quest is a row with its id and a status, the list of its open
 * requirements, and the commands that spend or skip look up one requirement there and complete it.
 * Starting and finishing also hand out the quest's triggers, which stay in a list of their own
 * until deleted.
 */
#include <algorithm>

#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

Value activeQuest(Request& request, const Value& id) { return findRow(request.player.list("active_quests"), "id", id); }

// Gives nothing if the quest is not active or has no requirement of this type and object. Of
// several that match, the first is taken.
Value requirementOf(Request& request, const Value& questId, std::string_view type, const Value& object) {
    const Value status = activeQuest(request, questId)["status"];
    for (const Value& requirement : status.items())
        if (requirement["type"] == type && requirement["object"] == object) return requirement;
    return {};
}

void addTriggers(Request& request, const Value& triggers) {
    // Cloned, so that the player's list holds a trigger of its own and not the one that belongs to
    // the content.
    for (const Value& trigger : triggers.items()) request.player.list("active_triggers").push(trigger.clone());
}

void startQuest(Request& request) {
    const Value id = request.data["id"], quest = request.content.row(Tables::QUESTS, id);
    // A quest that is active or completed is not started again, or it would get a second row and
    // its triggers twice.
    if (quest.isNothing() || activeQuest(request, id).isObject() || holds(request.player.list("completed_quests"), id))
        return;
    const Value status = openRequirements(quest["requirements"], request.content, request.askedAt);
    // What the player did before the quest began is counted into the status first, so the quest
    // enters the list with it.
    countTutorialActions(request.player, status);
    countFallingRewards(request.player, status);
    request.player.list("active_quests").push({{"id", id}, {"status", status}});
    addTriggers(request, quest["start_triggers"]);
    request.count("quests_started", id);
}

void finishQuest(Request& request) {
    const Value id = request.data["id"], quest = request.content.row(Tables::QUESTS, id);
    // The row in the active list is what entitles to the rewards. As it is erased below, a
    // repeated finish stops here and drops nothing.
    if (activeQuest(request, id).isNothing()) return;
    eraseRow(request.player.list("active_quests"), "id", id);
    request.player.list("completed_quests").push(id);
    addTriggers(request, quest["complete_triggers"]);
    request.count("quests_finished", id);
    request.drop(quest["rewards"], "finish_quest");
}

void deleteTrigger(Request& request) {
    // Removes all triggers with this id, not just the first, since the list may hold several
    // alike.
    std::erase_if(request.player.list("active_triggers").edit(),
                  [&](const Value& trigger) { return trigger["id"] == request.data["id"]; });
}

void spendQuestResources(Request& request) {
    // A negative amount counts as 0, or subtracting it would add to the resource.
    request.player.add(request.data["name"].text(), -std::max(0, request.data["amount"].toInt()));
    completeRequirement(requirementOf(request, request.data["questId"], "spend_resource", request.data["name"]));
}

// "quest^price^resource"
void skipWithHearts(Request& request) {
    const std::string_view data = request.data["data"].text();
    const std::size_t first = data.find('^'), last = data.rfind('^');
    // The positions are equal if there is one separator or none at all, as both are then npos.
    // From "q7^12^wood" they are 2 and 5, which gives quest q7, price 12 and resource wood.
    if (first == last) return;
    request.player.add("heart", -std::max(0, Value(data.substr(first + 1, last - first - 1)).toInt()));
    completeRequirement(requirementOf(request, data.substr(0, first), "get_resource", data.substr(last + 1)));
}

// Every step of the wait that is begun has its price.
void skipTime(Request& request) {
    const Value wait = findRow(activeQuest(request, request.data["questId"])["status"], "type", "time_passed");
    // The two numbers of count add up to the moment at which the wait ends.
    const std::int64_t left = wait["count"][0].toInt64() + wait["count"][1].toInt64() - request.askedAt;
    const int step = request.content.row(Tables::PARAMETERS, "time_quest_skip_step_length")["value"].toInt();
    const int cost = request.content.row(Tables::PARAMETERS, "time_quest_skip_step_cost")["value"].toInt();
    // Rounds up to whole steps: with 150 left, a step of 60 and a cost of 2, 3 steps make 6
    // premium. A wait that is already over is free, and a step of 0 is kept out of the division.
    if (left > 0 && step > 0) request.player.add("premium", -int((left + step - 1) / step) * cost);
    completeRequirement(wait);
}

void setChapterProgress(Request& request) {
    request.player.state().set("chapter_info",
                               {{"id", request.data["chapter_id"]}, {"milestoneCount", request.data["milestoneNo"]}});
}

}  // namespace

extern const Rules questRules = {
    {"quest", "start_quest", startQuest},
    {"quest", "finish_quest", finishQuest},
    {"quest", "delete_trigger", deleteTrigger},
    {"quest", "spend_quest_resources", spendQuestResources},
    {"quest", "skip_resource_req_with_hearts", skipWithHearts},
    {"quest", "skip_time_quest", skipTime},
    {"quest", "set_chapter_progress", setChapterProgress},
    {"quest", "opened_quest_url", [](Request& request) { request.count("open_url", request.data["url_id"]); }},
    {"quest", "custom_action_done",
     [](Request& request) { request.count("custom_action", request.data["action_id"]); }},
};

}  // namespace fern::sandbox
