#pragma once

#include "platform/stage/Geometry.h"
#include "quests/pages/IRequirementHolder.h"

namespace fern {

class GUIGridContainer;

// The one page of a tutorial's quest. Its requirements count nothing.
class TutorialRequirementsHolder : public IRequirementHolder {
public:
    // Throws on a malformed requirement.
    TutorialRequirementsHolder(const std::string& questId, GUIGridContainer& grid, const Rectangle& page);

    std::string getTitle() const override { return title_; }
    bool canSkipForHearts() const override { return false; }
    void updateQuests() override {}

private:
    std::string title_;
};

}  // namespace fern
