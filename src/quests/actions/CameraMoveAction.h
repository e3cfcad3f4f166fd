#pragma once

#include "quests/actions/QuestRequirementAction.h"
#include "world/camera/tips/CameraTip.h"

namespace fern {

// Closes the window and plays a camera tip, if that finds something.
class CameraMoveAction : public QuestRequirementAction {
public:
    explicit CameraMoveAction(CameraTip::Kind kind, CameraTip::Ids ids = {}, CameraTip::States states = {});

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    const CameraTip::Kind kind_;
    const CameraTip::Ids ids_;
    const CameraTip::States states_;
    Ref<CameraTip> cameraTip_;
};

}  // namespace fern
