#include <algorithm>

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

void addTriggers(Request& request, const Value& triggers) {
    for (const Value& trigger : triggers.items()) request.player.list("active_triggers").push(trigger.clone());
}

void startQuest(Request& request) {
    const Value id = request.data["id"], quest = request.content.row("c_quest", id);
    if (!findRow(request.player.list("active_quests"), "id", id).isNothing()) return;
    request.player.list("active_quests").push({{"id", id}, {"status", openRequirements(quest["requirements"])}});
    addTriggers(request, quest["start_triggers"]);
}

void finishQuest(Request& request) {
    const Value id = request.data["id"], quest = request.content.row("c_quest", id);
    if (findRow(request.player.list("active_quests"), "id", id).isNothing()) return;
    eraseRow(request.player.list("active_quests"), "id", id);
    request.player.list("completed_quests").push(id);
    addTriggers(request, quest["complete_triggers"]);
    request.drop(quest["rewards"], "finish_quest");
}

void spendQuestResources(Request& request) {
    const int amount = std::max(0, request.data["amount"].toInt());
    request.player.add(request.data["name"].text(), -amount);
    const Value quest = findRow(request.player.list("active_quests"), "id", request.data["questId"]);
    Value requirement = findRow(quest["status"], "object", request.data["name"]);
    if (requirement.isObject()) requirement.set("count", -1);  // 0 would not show as paid
}

}  // namespace

extern const Rules questRules = {
    {"quest", "start_quest", startQuest},
    {"quest", "finish_quest", finishQuest},
    {"quest", "delete_trigger",
     [](Request& request) { eraseRow(request.player.list("active_triggers"), "id", request.data["id"]); }},
    {"quest", "spend_quest_resources", spendQuestResources},
    {"quest", "set_chapter_progress",
     [](Request& request) {
         request.player.state().set(
             "chapter_info", {{"id", request.data["chapter_id"]}, {"milestoneCount", request.data["milestoneNo"]}});
     }},
    {"quest", "skip_time_quest",
     [](Request& request) {
         const Value quest = findRow(request.player.list("active_quests"), "id", request.data["questId"]);
         Value requirement = findRow(quest["status"], "type", "time_passed");
         if (requirement.isObject()) requirement.set("count", Value::list({0, 0}));
     }},
    {"quest", "opened_quest_url", accept},
    {"quest", "custom_action_done", accept},
};

}  // namespace fern::sandbox
