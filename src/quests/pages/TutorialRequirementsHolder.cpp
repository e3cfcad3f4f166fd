/*
 * Builds the requirements of a tutorial quest straight from its content, puts them on a single
 * page in the grid and keeps the title.
 */
#include "quests/pages/TutorialRequirementsHolder.h"

#include <stdexcept>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIGridContainer.h"
#include "quests/pages/QuestView.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

TutorialRequirementsHolder::TutorialRequirementsHolder(const std::string& questId, GUIGridContainer& grid,
                                                       const Rectangle& page) {
    const Value quest = G::cnt->getData(Tables::TUTORIAL_QUEST, questId);
    std::vector<Ref<CompletitionRequirement>> requirements;
    for (const Value& items : quest["requirements"].items()) {
        // Checked before any item is read by position. The page is added after the loop, so a
        // throw leaves the grid as it was.
        if (!items.isList() || items.size() != 5)
            throw std::runtime_error("bad tutorial requirement: c_tutorial_quest, " + questId);
        // Gives the five positions the field names that the requirement's constructor reads.
        const Value record{{"type", items[0]},   {"object", items[1]}, {"amount", items[2]},
                           {"lockit", items[3]}, {"image", items[4]},  {"parameter", ""}};
        requirements.push_back(make<CompletitionRequirement>(items[0].text(), record, false, false));
    }
    grid.addSlot(make<QuestView>(quest, requirements, page));
    title_ = G::cnt->getLockit(quest["title_text_id"]);
}

}  // namespace fern
