#pragma once

#include <string>

#include "platform/base/Object.h"

namespace fern {

// What fills the pages of the quest window, and tells of the quest in view.
class IRequirementHolder : public Object {
public:
    virtual std::string getTitle() const = 0;
    virtual bool canSkipForHearts() const = 0;
    virtual void updateQuests() = 0;  // the set of quests has changed
    virtual void markAsRead() {}      // the quest in view is no news any more
};

}  // namespace fern
