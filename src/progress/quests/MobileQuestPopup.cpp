/*
 * Shows quest requirements in a grid of one cell a page and keeps the title, the dots and the
 * hearts display in step with the page. The holder fills the grid and knows the page's title and
 * whether hearts can skip it; which holder is made depends on whether the tutorial is completed. A
 * layout update of the grid runs onPageChanged(), and a started quest makes the holder update its
 * quests.
 */
#include "progress/quests/MobileQuestPopup.h"

#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "quests/pages/QuestRequirementsHolder.h"
#include "quests/pages/TutorialRequirementsHolder.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

Ref<MobilePopupWindow> MobileQuestPopup::create(const Value& arguments) {
    return make<MobileQuestPopup>(arguments[0].toText());
}

MobileQuestPopup::MobileQuestPopup(std::string questId) : questId_(std::move(questId)) {
    center();
    addBackdrop(*this);
    addBand(*this, "grass_big", 270, 512);
    title_ = addTitleBar(*this, {}).title;
    grid_ = add(make<GUISwipedGridContainer>(1, 1, 0, 0, getEffectivePopupWidth()));
    if (Tutorial::isCompleted())
        holder_ = make<QuestRequirementsHolder>(questId_, grid_, getPage(*this));
    else
        holder_ = make<TutorialRequirementsHolder>(questId_, *grid_, getPage(*this));
    renewDots();
    // Called by hand for the first page, because the listener for layout updates is added only
    // afterwards.
    onPageChanged();

    listeners.on(grid_->layoutUpdated, bind(this, &MobileQuestPopup::onPageChanged));
    const QuestRequirementDispatcher::Listener started = bind(this, &MobileQuestPopup::onQuestStarted);
    G::questReqDispatcher->registerFunctionOnDispatch(QuestRequirementType::QUESTS_STARTED,
                                                      listeners.whileOpen(started));
    // Without a single page there is nothing to show.
    if (grid_->lastPage() < 0) closeWhenStanding();
}

MobileQuestPopup::~MobileQuestPopup() = default;

void MobileQuestPopup::onPageChanged() {
    if (const std::string title = holder_->getTitle(); title != title_->text()) title_->setText(title);
    holder_->markAsRead();
    holder_->canSkipForHearts() ? showHeartsHud() : hideHeartsHud();
}

void MobileQuestPopup::onQuestStarted(const std::string& questId) {
    // The quest this window was opened for needs no update.
    if (questId == questId_) return;
    holder_->updateQuests();
    renewDots();
}

void MobileQuestPopup::renewDots() {
    // The old dots go first, or each renewal would leave another row on the window.
    disposeChild(dots_);
    dots_ = PaginationDots::addBelow(*this, *grid_, 366);
}

}  // namespace fern
