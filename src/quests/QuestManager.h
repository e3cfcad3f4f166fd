#pragma once

#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: quests.
class QuestManager : public Object {
public:
    bool inited = false;

    void init() { inited = true; }
    int noOfActiveQuests() const { return 0; }
    // What the open requirements of this type name, of all active quests.
    std::vector<std::string> getWantedObjects(std::string_view) const { return {}; }
    bool isQuestCompleted(std::string_view) const { return false; }
};

}  // namespace fern
