/*
 * Ties the requirements of one achievement to the manager: a component counts them, and its
 * signals are passed on with the achievement's id and group. The constructor asks G::achvMgr for
 * the total, so the manager must be in place first. Counting begins with start and ends with
 * clean.
 */
#include "economy/achievements/Achievement.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/AchievementManager.h"

namespace fern {

Achievement::Achievement(std::string_view id, std::string_view group)
    : achievementId(id), achievementGrp(group), totalActions(G::achvMgr->getAchievementRequiredActions(id)),
      completeComponent(make<CompletitionComponent>(G::cnt->getData(Tables::ACHIEVEMENT, id)["lock"], false, true)) {}

void Achievement::start(const Value& status) {
    if (status.isList() && status.size() == 0) return clean();

    // Completion is listened for before the saved status goes in, so being met by it is noticed.
    // Progress is connected afterwards, so restoring old counts is not reported as new progress.
    completeComponent->completed.add(bind(this, &Achievement::onMet));
    completeComponent->actualiseProgress({{"status", status}});
    completeComponent->progress.add(bind(this, &Achievement::onProgress));
    completeComponent->updateProgressWhenNeeded();
}

// Counts back from what is missing. With targets 5 and 5 and a total of 10, a ticked first one at
// 8 and a second at 2 leave 3 missing: 7 done, 70 percent. A requirement without its tick lacks at
// least 1, even at its target. A total of 0 gives 100 percent.
Achievement::Progress Achievement::getProgressData() {
    std::int64_t missing = 0;
    // What was done beyond one requirement makes up for no other.
    for (const auto& requirement : completeComponent->getProgress())
        if (!requirement->showTick())
            missing += std::max<std::int64_t>(1, requirement->targetCount - requirement->progress);
    const int done = int(std::max<std::int64_t>(0, totalActions - missing));
    return {totalActions, done, totalActions > 0 ? 100.0 * done / totalActions : 100};
}

void Achievement::onMet() { G::achvMgr->achievementMet(achievementId, achievementGrp); }

void Achievement::onProgress() {
    G::achvMgr->achievementProgressed(achievementId, achievementGrp, getProgressData().percent);
}

}  // namespace fern
