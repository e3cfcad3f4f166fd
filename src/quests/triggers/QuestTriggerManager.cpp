/*
 * Turns trigger records into live triggers and carries out their effects. Invoking a list goes
 * through QuestTrigger::applyTrigger, which comes back to applyTrigger here with the type and
 * value, and a table picks the effect.
 */
#include "quests/triggers/QuestTriggerManager.h"

#include "characters/enemies/EnemiesManager.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "quests/QuestManager.h"
#include "social/VisitManager.h"

namespace fern {

QuestTriggers QuestTriggerManager::createQuestTriggers(std::string_view questId, const Value& records) {
    QuestTriggers triggers;
    // Making a trigger already subscribes it to quest reports, so records should be turned into
    // triggers only when these are to be active.
    for (const Value& record : records.items()) triggers.push_back(make<QuestTrigger>(record, questId));
    return triggers;
}

void QuestTriggerManager::invokeTriggers(QuestTriggers triggers) {
    for (const auto& trigger : triggers) trigger->applyTrigger();
}

void QuestTriggerManager::applyTrigger(std::string_view type, const Value& value) {
    struct Kind {
        std::string_view type;
        void (QuestTriggerManager::*effect)(const Value&) = nullptr;  // none for marks, and for what the server does
    };
    static constexpr Kind kinds[] = {
        {"start_chapter", &QuestTriggerManager::startChapter},
        {"spawn_enemies", &QuestTriggerManager::spawnEnemies},
        {"setval"},
        {"add_to_list"},
        {"set_tuple"},
        {"start_plotline"},
        {"show_daily_rewards"},
        {"tutorial"},
    };
    // A listed type without an effect, such as "setval", returns silently. Only a type missing
    // from the table reaches the content error below, so types handled elsewhere still need their
    // row.
    for (const Kind& kind : kinds) {
        if (kind.type != type) continue;
        if (kind.effect) (this->*kind.effect)(value);
        return;
    }
    G::handleContentError("unknownTriggerType", {{"type", type}});
}

void QuestTriggerManager::startChapter(const Value& chapterId) { G::questMgr->startChapter(chapterId.toText()); }

void QuestTriggerManager::spawnEnemies(const Value& typeAndAmount) {
    // The callback may run later, so it holds its own copies of type and amount. The positions are
    // asked for inside it, once the player is at home, and not when the trigger is applied.
    G::visitMgr->onceAtHome(bind(this, [type = typeAndAmount[0].toText(), amount = typeAndAmount[1].toInt()] {
        G::c2s->spawnEnemies(type, G::enemiesMgr->getSpawnEnemyPositions(amount));
    }));
}

}  // namespace fern
