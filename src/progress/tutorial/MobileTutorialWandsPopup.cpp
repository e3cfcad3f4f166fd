#include "progress/tutorial/MobileTutorialWandsPopup.h"

#include "gui/widgets/GUIImage.h"

namespace fern {

namespace {
constexpr int titleText = 4166;
constexpr int takeText = 388, pickText = 390, payText = 391, growText = 389;
constexpr int closingText = 4167;
}  // namespace

MobileTutorialWandsPopup::MobileTutorialWandsPopup() : TutorialExplainer(titleText, "step_3") {
    addImage("tutorial_wand", {0, 10});
    constexpr int captions[] = {takeText, pickText, payText, growText};
    for (int i = 0; i < 4; ++i) {
        const int x = i % 2 == 0 ? -330 : 330, y = i < 2 ? -130 : 150;
        addImage("tutorial_stage", {x, y, 0.9, 0.6});
        addCaption(captions[i], {x - 125, y - 50, 250, 100});
    }
    addClosingLine(closingText);
    addOkButton();
}

}  // namespace fern
