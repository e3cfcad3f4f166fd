#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// An effect of a quest's start or end: {id, type, value, finish_conditions}. It stays active, here and on the server,
// until the quest that it names starts or ends; for that it watches from the moment it is made.
class QuestTrigger : public Object {
public:
    // In the record, "_" names the owner.
    QuestTrigger(const Value& record, std::string_view ownerQuestId);

    const std::string id;
    const std::string type;
    const Value value;

    void applyTrigger() const;

private:
    void onQuestReport(const std::string& questId);

    std::string awaitedQuestId_;
    bool canEnd_ = false;
};

}  // namespace fern
