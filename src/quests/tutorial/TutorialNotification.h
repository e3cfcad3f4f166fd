#pragma once

#include "hud/quests/AbstractNotification.h"

namespace fern {

// The icon of a tutorial quest in the quest column.
class TutorialNotification : public AbstractNotification {
public:
    explicit TutorialNotification(const Value& questContent);

private:
    void onTap();
};

}  // namespace fern
