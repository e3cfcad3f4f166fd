#pragma once

#include <vector>

#include "quests/triggers/QuestTrigger.h"

namespace fern {

using QuestTriggers = std::vector<Ref<QuestTrigger>>;

// What each type of trigger does.
class QuestTriggerManager : public Object {
public:
    static QuestTriggers createQuestTriggers(std::string_view questId, const Value& records);
    static void invokeTriggers(QuestTriggers triggers);  // a copy: an effect may end triggers
    void applyTrigger(std::string_view type, const Value& value);

private:
    void startChapter(const Value& chapterId);
    void spawnEnemies(const Value& typeAndAmount);
};

}  // namespace fern
