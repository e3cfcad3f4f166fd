#pragma once

#include "progress/CelebrationPopup.h"
#include "quests/chapters/ChapterProgress.h"

namespace fern {

// Celebrates a whole chapter: a villager says what has become of the valley, and its last milestone gets its tick.
class MobileChapterEndPopup : public CelebrationPopup {
public:
    MobileChapterEndPopup(const Value& chapter, std::string_view lastMilestoneId);

private:
    void addVillager();

    const ChapterProgress progress_;
};

}  // namespace fern
