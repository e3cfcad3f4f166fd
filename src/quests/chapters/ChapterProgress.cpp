/*
 * Works out how far the player is in any chapter by comparing it with the current one, and shares
 * the result on Facebook. The count is taken at construction and does not follow later progress.
 */
#include "quests/chapters/ChapterProgress.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "quests/QuestManager.h"
#include "social/Facebook.h"

namespace fern {

namespace {

int milestonesReached(const Value& chapter) {
    const int number = chapter["chapter_number"].toInt();
    const int current = G::questMgr->chapterInfo()["chapter_number"].toInt();
    if (number == current) return G::questMgr->milestonesCount();
    // With chapter 3 as the current one, chapter 2 counts as full and chapter 4 as 0.
    return number < current ? int(chapter["milestones"].size()) : 0;
}

}  // namespace

ChapterProgress::ChapterProgress(const Value& row)
    : chapter(row), milestones(int(row["milestones"].size())), milestonesDone(milestonesReached(row)) {}

int ChapterProgress::percent() const {
    // Rounds to the nearest whole in integers: 2 of 3 gives 403 / 6 = 67, where plain division
    // would give 66.
    return milestones == 0 ? 100 : (200 * milestonesDone + milestones) / (2 * milestones);
}

void ChapterProgress::share() const {
    const std::string title = G::cnt->getLockit(chapter["title_text_id"]);
    if (isComplete()) return G::facebook->feed("chapter_completed", {title});
    // Takes the last milestone reached, so an unfinished chapter needs at least one done before it
    // is shared.
    const Value milestone = G::cnt->getData(Tables::MILESTONES, chapter["milestones"][milestonesDone - 1]);
    G::facebook->feed("milestone_completed", {G::cnt->getLockit(milestone["text_id"]), title});
}

}  // namespace fern
