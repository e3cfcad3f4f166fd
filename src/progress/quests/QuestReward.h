#pragma once

#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

class GUIContainer;

namespace QuestReward {

void addCard(GUIContainer& parent, const Rectangle& area, const Value& reward);  // {type, amount}

}  // namespace QuestReward

}  // namespace fern
