/*
 * Explains in four stages the way from a building to the rewards, laid clockwise in a grid of two
 * by two. The layout matches MobileTutorialGoldPopup, but this path has an end.
 */
#include "progress/tutorial/MobileTutorialSwordsPopup.h"

namespace fern {

namespace {
constexpr int titleText = 4578;
constexpr int buildingText = 4574, swordText = 4575, formationText = 4576, rewardsText = 4577;
}  // namespace

MobileTutorialSwordsPopup::MobileTutorialSwordsPopup() : TutorialExplainer(titleText) {
    const Rectangle hut = cell(0, 0), sword = cell(1, 0), guards = cell(1, 1), rewards = cell(0, 1);
    addStage(0, hut, {"thumbnails/hut_knight", buildingText});
    addStage(1, sword, {"popups/tutorial_sword", swordText});
    addStage(2, guards, {"popups/tutorial_guard", formationText});
    addStage(3, rewards, {"popups/tutorial_gift", rewardsText});
    addArrow({0, hut.center().y}, 0);
    addArrow({sword.center().x, (sword.bottom() + guards.y) / 2}, 90);
    // The last arrow, pointing left to the rewards. None leads from there back to the hut, because
    // the stages do not repeat.
    addArrow({0, guards.center().y}, 180);
    addOkButton();
}

}  // namespace fern
