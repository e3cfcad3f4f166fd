#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: quests.
class QuestManager : public Object {
public:
    bool inited = false;

    void init() { inited = true; }
    int noOfActiveQuests() const { return 0; }
};

}  // namespace fern
