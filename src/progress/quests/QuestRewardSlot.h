#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The card of one reward {type, amount} of a quest.
class QuestRewardSlot : public GUIContainer {
public:
    explicit QuestRewardSlot(const Value& reward);
};

}  // namespace fern
