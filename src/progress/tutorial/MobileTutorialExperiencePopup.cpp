/*
 * Explains in three stages how work leads to stars and stars to a level. The two upper cells lie
 * side by side, and the third stage takes the whole row below them.
 */
#include "progress/tutorial/MobileTutorialExperiencePopup.h"

namespace fern {

namespace {
constexpr int titleText = 4168;
constexpr int workText = 4169, starsText = 4170;
constexpr int closingText = 4171;
}  // namespace

MobileTutorialExperiencePopup::MobileTutorialExperiencePopup() : TutorialExplainer(titleText, "step_2") {
    const Rectangle work = cell(0, 0), stars = cell(1, 0), level = wideCell(1);
    addStage(0, work, {"popups/tutorial_hammer", workText});
    addStage(1, stars, {"popups/tutorial_star", starsText});
    addStage(2, level, {"popups/tutorial_trophy", closingText});
    addArrow({0, work.center().y}, 0);
    // Points down from the stars, in the middle of the gap between the rows.
    addArrow({stars.center().x, (stars.bottom() + level.y) / 2}, 90);
    addOkButton();
}

}  // namespace fern
