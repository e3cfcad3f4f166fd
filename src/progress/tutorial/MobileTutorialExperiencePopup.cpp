#include "progress/tutorial/MobileTutorialExperiencePopup.h"

namespace fern {

namespace {
constexpr int titleText = 4168;
constexpr int workText = 4169, starsText = 4170;
constexpr int closingText = 4171;
}  // namespace

MobileTutorialExperiencePopup::MobileTutorialExperiencePopup() : TutorialExplainer(titleText, "step_2") {
    addStage(0, {-260, -135}, "popups/tutorial_hammer", workText);
    addStage(1, {260, -135}, "popups/tutorial_star", starsText);
    addStage(2, {0, 165}, "popups/tutorial_trophy");
    addArrow({0, -135}, 0);
    addArrow({235, 50}, 135);
    addClosingLine(closingText);
    addOkButton();
}

}  // namespace fern
