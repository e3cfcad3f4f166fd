#include "progress/tutorial/MobileTutorialSwordsPopup.h"

namespace fern {

namespace {
constexpr int titleText = 4578;
constexpr int buildingText = 4574, swordText = 4575, formationText = 4576, rewardsText = 4577;
}  // namespace

MobileTutorialSwordsPopup::MobileTutorialSwordsPopup() : TutorialExplainer(titleText) {
    addStage(0, {-260, -135}, "thumbnails/hut_knight", buildingText);
    addStage(1, {260, -135}, "popups/tutorial_sword", swordText);
    addStage(2, {260, 165}, "popups/tutorial_guard", formationText);
    addStage(3, {-260, 165}, "popups/tutorial_gift", rewardsText);
    addArrow({0, -135}, 0);
    addArrow({260, 15}, 90);
    addArrow({0, 165}, 180);
    addOkButton();
}

}  // namespace fern
