#pragma once

#include <vector>

#include "platform/stage/Geometry.h"
#include "quests/pages/IRequirementHolder.h"

namespace fern {

class GUIGridContainer;
class Quest;

// A page for every regular quest, opened at the one that was asked for.
class QuestRequirementsHolder : public IRequirementHolder {
public:
    QuestRequirementsHolder(std::string questId, const Ref<GUIGridContainer>& grid, const Rectangle& page);
    ~QuestRequirementsHolder() override;

    std::string getTitle() const override;
    bool canSkipForHearts() const override;
    void updateQuests() final;
    void markAsRead() override;

private:
    Ref<Quest> questInView() const;  // empty without a page

    const std::string questId_;
    const Ref<GUIGridContainer> grid_;
    const Rectangle page_;
    std::vector<Ref<Quest>> regularQuests_;  // by page
};

}  // namespace fern
