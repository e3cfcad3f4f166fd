#pragma once

#include "quests/actions/QuestRequirementAction.h"
#include "world/camera/CameraTip.h"

namespace fern {

template<class Tip>
void tipOf() {}

// Placeholder: showing a place on the map.
class CameraMoveAction : public QuestRequirementAction {
public:
    CameraMoveAction(void (*)(), const CameraTip::Ids&) {}
};

}  // namespace fern
