/*
 * Carries a quest from its start to its end. The constructor listens to the requirements, adds an
 * icon that suits the type and, for a new quest, tells the server and fires the start triggers. A
 * tap on the icon opens a window or, for a plotline, ends the quest; other quests end when their
 * requirements are reported as met. Both ends remove the icon and dispatch questDone with the
 * identifier.
 */
#include "quests/Quest.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "quests/QuestManager.h"

namespace fern {

Quest::Quest(const Value& data, bool restore)
    : identifier(data["id"].toText()), title(G::cnt->getLockit(data["title_text_id"])),
      questGiverImg(data["quest_giver_img"].toText()),
      completeComponent(make<CompletitionComponent>(data["requirements"], restore)), data_(data), restore_(restore) {
    completeComponent->progress.add(bind(this, &Quest::showProgress));
    completeComponent->completed.add(bind(this, &Quest::requirementsMet));
    if (!restore) G::c2s->startQuest(identifier);
    addIcon();

    startTriggers_ = QuestTriggerManager::createQuestTriggers(identifier, data["start_triggers"]);
    completeTriggers_ = QuestTriggerManager::createQuestTriggers(identifier, data["complete_triggers"]);
    // A restored quest needs its triggers, too, as its completion is still to come, but its start
    // is neither fired nor reported again.
    if (restore) return;
    G::questMgr->activateTriggers(startTriggers_);
    report("quest_receive");
}

Quest::~Quest() = default;

// Lets go of the quest without completing it: no trigger fires, and questDone loses its listeners
// without being dispatched.
void Quest::clean() {
    questDone.removeAll();
    completeComponent->clean();
    startTriggers_.clear();
    completeTriggers_.clear();
    removeIcon();
}

bool Quest::checkIfTriggerTypeExists(std::string_view type) const {
    return std::ranges::any_of(data_["start_triggers"].items(),
                               [&](const Value& trigger) { return trigger["type"].text() == type; });
}

bool Quest::isRegular() const { return hasRequirements() && !isTimed() && !checkIfTriggerTypeExists("start_plotline"); }

bool Quest::canSkip4Hearts() const {
    return std::ranges::any_of(completeComponent->completitionRequirements(),
                               [](const auto& requirement) { return requirement->canSkip4Hearts(); });
}

// --- Icon and windows

void Quest::addIcon() {
    // A quest with neither requirements nor a story gets no icon, so users of questNotification
    // have to check for none.
    if (!hasRequirements() && !checkIfTriggerTypeExists("start_plotline")) return;
    // Waiting comes first: a quest that asks for a wait and for something else is TIMED.
    questType = isTimed() ? TIMED : hasRequirements() ? REGULAR : PLOTLINE;
    // Indexed by questType, so the order has to follow the enum: REGULAR 0, TIMED 1, PLOTLINE 2.
    static constexpr void (Quest::*onTap[])() = {&Quest::showQuestWindow, &Quest::showTimeQuestWindow,
                                                 &Quest::startPlotline};
    questNotification =
        G::gui->notificationPanel->addNotification(identifier, data_["quest_img"].text(), bind(this, onTap[questType]));
}

void Quest::removeIcon() {
    // The member is emptied first, so a second call, as from clean() after the quest's end, does
    // nothing.
    if (const auto icon = std::exchange(questNotification, {})) icon->destroy();
}

void Quest::showProgress() {
    if (questNotification) questNotification->showProgressTip();
}

void Quest::showQuestWindow() { G::popwMgr->addPopup(PopupEnum::QUEST_POPUP, {identifier}); }

void Quest::showTimeQuestWindow() {
    G::popwMgr->addPopup(PopupEnum::QUEST_AWAIT_POPUP,
                         {identifier, completeComponent->getTimeRequirement(), Ref<Quest>(this)});
}

bool Quest::showWindowIfNecessary() {
    if (restore_ || !G::questMgr->plotlineJustStarted || isTimed() || completeComponent->unfinishedRequirements() == 0)
        return false;
    if (G::questMgr->getRegularQuestsIdentifiers().empty() ||
        G::popwMgr->getCurrentPopupType() == PopupEnum::QUEST_POPUP)
        return false;
    showQuestWindow();
    // Cleared only after a window was opened. Each refusal above leaves the flag set, so a later
    // quest can still open its own.
    G::questMgr->plotlineJustStarted = false;
    return true;
}

// --- The end

void Quest::startPlotline() {
    G::popwMgr->addPopup(PopupEnum::DIALOG_POPUP, {identifier, Tables::DIALOGS, true});
    // Set before questDone is dispatched, so a quest that a listener starts in answer already
    // finds it.
    G::questMgr->plotlineJustStarted = true;
    questDone.dispatch(identifier);
    removeIcon();
}

void Quest::requirementsMet() {
    G::popwMgr->removePopup(PopupEnum::QUEST_POPUP);
    removeIcon();
    G::popwMgr->addPopup(PopupEnum::QUEST_COMPLETED_POPUP, {identifier});
    // The complete triggers fire before questDone, so its listeners run when the icon is gone and
    // the triggers have been activated.
    G::questMgr->activateTriggers(completeTriggers_);
    questDone.dispatch(identifier);
    report("quest_complete");
}

void Quest::report(std::string_view event) const {
    G::orboIntegration->report(event, {"StoryLineQuest_ID_" + identifier});
}

}  // namespace fern
