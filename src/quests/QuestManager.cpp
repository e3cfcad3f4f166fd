/*
 * Carries quests and chapters from the saved player state into the running game and moves them on
 * from there. `init` fills the collections in a fixed order; later, an opened lock calls
 * `addQuest` or `milestoneReached`, and the signal of a quest calls `questDone`. An id goes from
 * `questLocks_` to `activeQuests_` to `completedQuests_`, and `addQuest` refuses one that is in
 * either of the last two. Many of these calls can set off the next before they return, so state is
 * stored before anything is notified.
 */
#include "quests/QuestManager.h"

#include <algorithm>
#include <ranges>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockComponent.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "link/ClientToServer.h"
#include "quests/Quest.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"

namespace fern {

namespace {

// Nothing for a row that is missing, which the content reports.
Value rowOf(std::string_view table, std::string_view id) {
    const Value row = G::cnt->getData(table, id);
    return row.has("id") ? row : Value();
}

}  // namespace

QuestManager::QuestManager() { G::c2s->gameWillReload.addOnce(bind(this, &QuestManager::clean)); }

QuestManager::~QuestManager() = default;

// A restored quest may end at once, and its triggers may start a chapter: what lies behind the player is read first.
void QuestManager::init() {
    for (const Value& id : G::playerState["completed_quests"].items()) completedQuests_.insert(id.toText());
    setChapterInfo();
    restoreQuests();
    activateTriggers(QuestTriggerManager::createQuestTriggers("unknown", G::playerState["active_triggers"]));
    // Makes a lock for each row that is neither active nor completed, so both collections have to
    // be filled by now.
    lockQuests();
    G::unlockMgr->updateQuestLocksAfterInit();
    endQuestsWithoutGiver();
    // From here on `questDone` no longer puts ended quests aside, and it may cancel building.
    inited = true;
    G::questReqDispatcher->updateAfterQuestMgrInit();
    for (const auto& quest : std::exchange(endedDuringInit_, {})) quest->clean();
}

void QuestManager::restoreQuests() {
    // A saved quest that has no row, is active already or is completed gets an empty result and is
    // passed over.
    for (const Value& saved : G::playerState["active_quests"].items())
        if (const Ref<Quest> quest = addQuest(saved["id"].toText(), true))
            quest->completeComponent->actualiseProgress(saved);
}

void QuestManager::lockQuests() {
    const Value rows = G::cnt->getTable(Tables::QUESTS);
    for (const Value& row : rows.items()) {
        const std::string id = row["id"].toText();
        if (isQuestCompleted(id) || getQuest(id)) continue;
        // The lock is stored before it is checked, because `addQuest` erases the entry when the
        // quest starts at once. The local reference keeps the lock alive through its own call.
        const auto lock = questLocks_[id] = make<UnlockComponent>(row["locks"]);
        // Connected before the check below, or a lock that is open already would find no listener.
        lock->unlocked.addOnce(bind(this, [this, id] { addQuest(id); }));
        lock->checkIfUnlocked();
    }
}

// They exist only to open others.
void QuestManager::endQuestsWithoutGiver() {
    // Walks a copy, since `questDone` erases from `activeQuests_`.
    for (const auto& quest : std::vector(activeQuests_))
        if (!quest->hasRequirements() && quest->questGiverImg == "1") questDone(quest->identifier);
}

void QuestManager::clean() {
    inited = false;
    // The list is taken out of the member first, so nothing that runs while a quest cleans up can
    // change the list being walked.
    for (const auto& quest : std::exchange(activeQuests_, {})) quest->clean();
    completedQuests_.clear();
    questLocks_.clear();
    activeTriggers_.clear();
    milestoneLocks_.clear();
}

// --- Quests

Ref<Quest> QuestManager::getQuest(std::string_view questId) const {
    for (const auto& quest : activeQuests_)
        if (quest->identifier == questId) return quest;
    return nullptr;
}

std::vector<std::string> QuestManager::getRegularQuestsIdentifiers() const {
    std::vector<std::string> ids;
    for (const auto& quest : activeQuests_ | std::views::reverse)
        if (quest->isRegular()) ids.push_back(quest->identifier);
    return ids;
}

// An object that several open requirements name is listed once for each of them.
std::vector<std::string> QuestManager::getWantedObjects(std::string_view type) const {
    std::vector<std::string> objects;
    for (const auto& quest : activeQuests_)
        for (const auto& requirement : quest->completeComponent->completitionRequirements())
            if (requirement->type == type && !requirement->isCompleted())
                objects.push_back(requirement->requirementObject);
    return objects;
}

Ref<Quest> QuestManager::addQuest(const std::string& questId, bool restore) {
    const Value row = rowOf(Tables::QUESTS, questId);
    if (row.isNothing() || getQuest(questId) || isQuestCompleted(questId)) return nullptr;
    const auto quest = make<Quest>(row, restore);
    activeQuests_.push_back(quest);
    quest->questDone.add(bind(this, &QuestManager::questDone));

    // The quest is in the list and its signal connected by now, so that `questDone` can find it if
    // this completes it. The local reference keeps it usable afterwards.
    quest->updateProgressWhenNeeded();
    if (!quest->showWindowIfNecessary() && !restore && quest->questNotification)
        quest->questNotification->showNewQuestTip();
    // `questId` may belong to the callback of the lock that is erased here, so from this point the
    // quest's own identifier is used.
    questLocks_.erase(quest->identifier);
    if (!restore) G::questReqDispatcher->update(QuestRequirementType::QUESTS_STARTED, quest->identifier);
    return quest;
}

void QuestManager::questDone(const std::string& questId) {
    // The insertion doubles as a guard: a second report for the same quest stops here and reaches
    // neither the server nor the dispatcher.
    if (!completedQuests_.insert(questId).second) return;
    const Ref<Quest> quest = getQuest(questId);  // its triggers still have to hear of its end
    std::erase(activeQuests_, quest);
    if (quest && !inited) endedDuringInit_.push_back(quest);

    // The server hears of this quest before the dispatcher does, because that update may end
    // further quests, whose reports would otherwise go out first.
    G::c2s->finishQuest(questId);
    G::questReqDispatcher->update(QuestRequirementType::QUESTS_FINISHED, questId);
    if (inited && (G::stateMgr->isInBuildMode() || G::stateMgr->isInPlaceFromStashMode()))
        G::gui->bottomPanel->cancelBuild();
}

// Does not check the balance; the caller has to, as `SkipHeartsAction::pay` does.
void QuestManager::skipReqWithHearts(std::string_view questId, CompletitionRequirement& requirement, int heartPrice) {
    G::c2s->skipRequirementWithHearts(questId, heartPrice, requirement.requirementObject);
    requirement.skipRequirement();
    G::player->add("heart", -heartPrice, "", "spent_skip_requirement");
}

void QuestManager::activateTriggers(const QuestTriggers& triggers) {
    // Kept before they are applied, so that `deleteTrigger` finds a trigger that is removed while
    // it runs.
    activeTriggers_.insert(activeTriggers_.end(), triggers.begin(), triggers.end());
    QuestTriggerManager::invokeTriggers(triggers);
}

void QuestManager::deleteTrigger(const std::string& id) {
    G::c2s->deleteTrigger(id);
    // Compares with a copy, because `id` may be a reference into the very trigger that is being
    // erased.
    std::erase_if(activeTriggers_, [gone = id](const auto& trigger) { return trigger->id == gone; });
}

// --- Chapters

std::string QuestManager::currentChapterId() const {
    return chapterInfo_.isObject() ? chapterInfo_["id"].toText() : std::string(NO_CHAPTER);
}

// Restores the saved chapter without opening its window. The test for more than 0 milestones keeps
// a chapter that has none, where 0 of 0 counts as completed, from leading straight on to the next.
void QuestManager::setChapterInfo() {
    const Value saved = G::playerState["chapter_info"];
    const std::string id = saved["id"].toText();
    const Value chapter = id.empty() || id == NO_CHAPTER ? Value() : rowOf(Tables::CHAPTER, id);
    if (chapter.isNothing()) return;
    // The count is kept within the list, as `enterChapter` skips that many entries: a saved 7 in a
    // chapter of 5 becomes 5, and no locks are made.
    enterChapter(chapter, std::clamp(saved["milestoneCount"].toInt(), 0, int(chapter["milestones"].size())));
    // The start of the next chapter is a request of its own, and may have been lost.
    if (milestonesCount_ > 0 && isChapterCompleted() && !isCurrentChapterLast())
        startChapter(chapterInfo_["next_chapter_id"].toText());
    G::gui->notificationPanel->updateChapterNotification();
}

void QuestManager::startChapter(std::string_view chapterId) {
    const Value chapter = rowOf(Tables::CHAPTER, chapterId);
    if (chapter.isNothing()) return;
    // The trigger that started it is applied again at every start of the game.
    if (chapterInfo_.isObject() && chapter["chapter_number"].toInt() <= chapterInfo_["chapter_number"].toInt()) return;
    // If the milestones were all reached at once, the nested `startChapter` has dealt with the
    // next chapter, and going on would report and show it twice.
    if (!enterChapter(chapter, 0)) return;
    G::c2s->setChapterProgress(currentChapterId(), milestonesCount_);
    G::gui->notificationPanel->updateChapterNotification();
    showChapterWindow();
}

// False when its milestones were all reached at once, and the next chapter has begun.
bool QuestManager::enterChapter(const Value& chapter, int milestonesReached) {
    // Chapter and count are set before any lock is checked, since `milestoneReached` reads both.
    chapterInfo_ = chapter;
    milestonesCount_ = milestonesReached;
    milestoneLocks_.clear();
    // Only the milestones still ahead get a lock: with 1 of 3 reached, the second and third do.
    for (const Value& id : chapter["milestones"].items().subspan(std::size_t(milestonesReached))) {
        const auto lock = make<UnlockComponent>(G::cnt->getData(Tables::MILESTONES, id)["locks"]);
        // Added before the check, which may enter the next chapter and clear this list; added
        // later, it would end up among the locks of that chapter.
        milestoneLocks_.push_back(lock);
        lock->unlocked.addOnce(bind(this, &QuestManager::milestoneReached, id.toText()));
        lock->checkIfUnlocked();
    }
    return chapterInfo_.isSame(chapter);
}

void QuestManager::milestoneReached(const std::string& milestoneId) {
    // The count goes up within the call, before the test for completion below reads it.
    G::c2s->setChapterProgress(currentChapterId(), ++milestonesCount_);
    // Asked for before the next chapter starts, so that the window for the milestone is requested
    // ahead of the one for the new chapter.
    showChapterWindow(milestoneId);
    if (isChapterCompleted() && !isCurrentChapterLast()) startChapter(chapterInfo_["next_chapter_id"].toText());
}

void QuestManager::showChapterWindow(std::string_view reachedMilestoneId) {
    G::popwMgr->addPopup(PopupEnum::CHAPTER_POPUP, {reachedMilestoneId});
}

}  // namespace fern
