/*
 * Explains a round of four stages, laid clockwise in a grid of two by two from the top left. The
 * cells are therefore fetched in the order of the round and not row by row.
 */
#include "progress/tutorial/MobileTutorialGoldPopup.h"

namespace fern {

namespace {
constexpr int titleText = 4172;
constexpr int sowText = 4173, harvestText = 4174, feedText = 4175, collectText = 4176;
constexpr int closingText = 4177;
}  // namespace

MobileTutorialGoldPopup::MobileTutorialGoldPopup() : TutorialExplainer(titleText, "step_1") {
    const Rectangle seeds = cell(0, 0), food = cell(1, 0), cottage = cell(1, 1), gold = cell(0, 1);
    // One height serves both vertical arrows, because the cells of a row lie level.
    const double between = (seeds.bottom() + gold.y) / 2;
    addStage(0, seeds, {"popups/tutorial_seeds", sowText});
    addStage(1, food, {"popups/tutorial_food", harvestText});
    addStage(2, cottage, {"thumbnails/cottage_red", feedText});
    addStage(3, gold, {"popups/tutorial_gold", collectText});
    addArrow({0, seeds.center().y}, 0, "tutorial_wheat");
    addArrow({food.center().x, between}, 90, "tutorial_restock");
    addArrow({0, gold.center().y}, 180, "tutorial_clock");
    // Points up from the gold to the seeds and so closes the round.
    addArrow({gold.center().x, between}, 270, "tutorial_gold");
    addOkButton(closingText);
}

}  // namespace fern
