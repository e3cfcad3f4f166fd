#include "progress/tutorial/MobileTutorialGoldPopup.h"

namespace fern {

namespace {
constexpr int titleText = 4172;
constexpr int sowText = 4173, harvestText = 4174, feedText = 4175, collectText = 4176;
constexpr int closingText = 4177;
}  // namespace

MobileTutorialGoldPopup::MobileTutorialGoldPopup() : TutorialExplainer(titleText, "step_1") {
    addStage(0, {-260, -135}, "popups/tutorial_seeds", sowText);
    addStage(1, {260, -135}, "popups/tutorial_food", harvestText);
    addStage(2, {260, 165}, "thumbnails/cottage_red", feedText);
    addStage(3, {-260, 165}, "popups/tutorial_gold", collectText);
    addArrow({0, -115}, 0, "tutorial_wheat");
    addArrow({260, 15}, 90, "tutorial_scissors");
    addArrow({0, 185}, 180, "tutorial_restock");
    addArrow({-260, 15}, 270, "tutorial_gold");
    addClosingLine(closingText);
    addOkButton();
}

}  // namespace fern
