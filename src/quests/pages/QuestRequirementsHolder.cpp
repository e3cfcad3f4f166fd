/*
 * Fills a grid with a page for each regular quest and answers for the page in view. The list of
 * quests and the grid's slots grow in the same loop, so the grid's page number also serves as the
 * index into the list. The title, the heart skip and the read mark all find their quest through
 * that index.
 */
#include "quests/pages/QuestRequirementsHolder.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIGridContainer.h"
#include "hud/quests/AbstractNotification.h"
#include "quests/pages/QuestView.h"
#include "quests/Quest.h"
#include "quests/QuestManager.h"

namespace fern {

QuestRequirementsHolder::QuestRequirementsHolder(std::string questId, const Ref<GUIGridContainer>& grid,
                                                 const Rectangle& page)
    : questId_(std::move(questId)), grid_(grid), page_(page) {
    updateQuests();
}

QuestRequirementsHolder::~QuestRequirementsHolder() = default;

void QuestRequirementsHolder::updateQuests() {
    // Counting again may end a quest and start others, so it is over before the first page is made.
    for (const std::string& id : G::questMgr->getRegularQuestsIdentifiers())
        if (const Ref<Quest> quest = G::questMgr->getQuest(id)) quest->updateProgressWhenNeeded();

    regularQuests_.clear();
    grid_->removeAllChildren();
    int ownPage = 0;
    for (const std::string& id : G::questMgr->getRegularQuestsIdentifiers()) {
        // Taken before the quest is appended, so the third quest gives 2. An id that is no longer
        // listed leaves 0, and the first page opens.
        if (id == questId_) ownPage = int(regularQuests_.size());
        const Ref<Quest> quest = regularQuests_.emplace_back(G::questMgr->getQuest(id));
        grid_->addSlot(make<QuestView>(G::cnt->getData(Tables::QUESTS, id),
                                       quest->completeComponent->completitionRequirements(), page_));
    }
    if (!regularQuests_.empty()) grid_->gotoPage(ownPage);
}

Ref<Quest> QuestRequirementsHolder::questInView() const {
    // A negative page becomes a huge number in this cast, so the one bounds check below covers it
    // as well as an empty list.
    const auto page = std::size_t(grid_->currentPage());
    return page < regularQuests_.size() ? regularQuests_[page] : nullptr;
}

std::string QuestRequirementsHolder::getTitle() const { return questInView() ? questInView()->title : ""; }

bool QuestRequirementsHolder::canSkipForHearts() const { return questInView() && questInView()->canSkip4Hearts(); }

void QuestRequirementsHolder::markAsRead() {
    if (const Ref<Quest> quest = questInView(); quest && quest->questNotification) quest->questNotification->hideTip();
}

}  // namespace fern
