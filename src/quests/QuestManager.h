#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: quests.
class QuestManager : public Object {
public:
    bool inited = false;

    void init() { inited = true; }
};

}  // namespace fern
