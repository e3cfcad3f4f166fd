/*
 * Runs one dialogue of the story. The window keeps the stage, the taps and the report, while
 * MobileCrewSingleHeroSlot keeps the comic and knows how far it has got. A tap asks the scene for
 * its next step, or closes the window if the scene has no more.
 */
#include "progress/story/MobileDialogPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "progress/story/MobileCrewSingleHeroSlot.h"
#include "publisher/OrboIntegration.h"
#include "quests/QuestManager.h"

namespace fern {

namespace {
constexpr int skipText = 6323;
}  // namespace

Ref<MobilePopupWindow> MobileDialogPopup::create(const Value& arguments) {
    return make<MobileDialogPopup>(arguments[0].text(), arguments[1].text(), arguments[2].isTrue());
}

MobileDialogPopup::MobileDialogPopup(std::string_view id, std::string_view table, bool firstShow)
    : MobilePopupWindow({.overTopPanel = true}), owesReport_(firstShow), openTime_(G::timeMgr->getCurrentTime()) {
    addStoryStage(*this);
    scene_ = add(make<MobileCrewSingleHeroSlot>(id, table, getEffectivePopupWidth()));
    addSkipButton();
    keepCentered();

    listeners.onScreenTap(bind(this, &MobileDialogPopup::onScreenTap));
}

// Defined here, where MobileCrewSingleHeroSlot is a complete type.
MobileDialogPopup::~MobileDialogPopup() = default;

void MobileDialogPopup::addSkipButton() {
    addButton("skip", "button_mobile_red_ipad", buttonPlace({getEffectivePopupWidth() / 2 - 194, -362, 170, 58}),
              G::cnt->getLockit(skipText), bind(this, &MobilePopupWindow::handleClose));
}

// The scene shows its first step by itself, so three taps bring the others and the fourth closes
// the window.
void MobileDialogPopup::onScreenTap() { scene_->isEverythingVisible() ? handleClose() : scene_->show(); }

// Before the first chapter its number is 0.
void MobileDialogPopup::dispose() {
    // The exchange clears the flag, so that a second call reports nothing. Reporting on disposal
    // covers a skipped story as well as one read to its end, and the time runs from the
    // constructor.
    if (std::exchange(owesReport_, false) && G::questMgr)
        G::orboIntegration->report("ce_comics_shown", {G::questMgr->chapterInfo()["chapter_number"].toInt(),
                                                       G::timeMgr->getCurrentTime() - openTime_});
    MobilePopupWindow::dispose();
}

}  // namespace fern
