/*
 * Builds a trigger from its content record and ties its life to a quest. The constructor
 * subscribes to reports of started or finished quests, and the first report that names the awaited
 * quest has the quest manager delete the trigger. A record with neither kind of condition is
 * reported as a content error, never subscribes and is never applied.
 */
#include "quests/triggers/QuestTrigger.h"

#include "core/G.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/triggers/QuestTriggerManager.h"

namespace fern {

QuestTrigger::QuestTrigger(const Value& record, std::string_view ownerQuestId)
    : id(record["id"].toText()), type(record["type"].toText()), value(record["value"]) {
    // With finish_conditions ["end", "_"] and the owner "q7", the trigger listens to
    // QUESTS_FINISHED and waits for "q7"; with ["start", "q8"] it listens to QUESTS_STARTED and
    // waits for "q8".
    const Value& kind = record["finish_conditions"][0];
    const Value& quest = record["finish_conditions"][1];
    canEnd_ = kind == "start" || kind == "end";
    if (!canEnd_) {
        G::handleContentError("endlessTrigger", {{"id", id}});
        return;
    }
    awaitedQuestId_ = quest == "_" ? std::string(ownerQuestId) : quest.toText();
    G::questReqDispatcher->registerFunctionOnDispatch(kind == "end" ? QuestRequirementType::QUESTS_FINISHED
                                                                    : QuestRequirementType::QUESTS_STARTED,
                                                      bind(this, &QuestTrigger::onQuestReport));
}

// One that never ended would be applied again at every start of the game.
void QuestTrigger::applyTrigger() const {
    if (canEnd_) G::triggerMgr->applyTrigger(type, value);
}

void QuestTrigger::onQuestReport(const std::string& questId) {
    if (questId == awaitedQuestId_) G::questMgr->deleteTrigger(id);
}

}  // namespace fern
