#pragma once

#include <optional>

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Opens a page of the stash, at the first of the items that lies there. Only at home.
class OpenStashAction : public QuestRequirementAction {
public:
    OpenStashAction(std::string_view tab, std::vector<std::string> ids, bool requireItem = false);

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    const std::string& lookUp();

    const std::string tab_;
    const std::vector<std::string> ids_;
    const bool requireItem_;
    std::optional<std::string> idAvailableInStash_;  // of the last look-up; empty when it found none
};

}  // namespace fern
