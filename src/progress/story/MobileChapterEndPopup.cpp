/*
 * Fills the celebration window for a finished chapter. The chapter's row is turned into progress_
 * before the constructor's body runs, and the villager, the milestone slots and the share button
 * all draw on it.
 */
#include "progress/story/MobileChapterEndPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Speech.h"
#include "quests/chapters/ChapterThickSlot.h"

namespace fern {

namespace {

constexpr int titleText = 7250;
constexpr int chapterText = 214;

constexpr Rectangle milestones{-6, -6, 488, 244};

}  // namespace

MobileChapterEndPopup::MobileChapterEndPopup(const Value& chapter, std::string_view lastMilestoneId)
    : CelebrationPopup("level_up"), progress_(chapter) {
    addStage(titleText, "fx_firework_yellow", 240);
    addText("ink", {-230, -200, 460, 36}, G::cnt->getLockit(chapterText), {.parameters = {chapter["chapter_number"]}});
    addText("heading_large", {-230, -164, 460, 130}, G::cnt->getLockit(chapter["title_text_id"]),
            {.vAlign = IText::MIDDLE});
    addVillager();
    // The card goes in before the slots, so that they lie on top of it, 12 inside its rim.
    addStretched(*this, "card", milestones);
    ChapterThickSlot::addAll(*this, milestones.grown(-12), progress_, lastMilestoneId);
    addButtons(bind(this, [this] { progress_.share(); }));
    center();
}

void MobileChapterEndPopup::addVillager() {
    constexpr double middle = -416, feet = 236, size = 0.84;
    addImage("grass_shadow_ipad", {middle, feet, size});
    // Raised by 30 * 0.84 = 25.2 to 210.8, above the shadow at 236. The lift is multiplied by the
    // size, so that both change together.
    addImage(progress_.chapter["end_img"].text(), {middle, feet - 30 * size, size});
    addSpeech(*this, {G::cnt->getLockit(progress_.chapter["end_text_id"]), -324, 2, 300}, 76, Tail::left);
}

}  // namespace fern
