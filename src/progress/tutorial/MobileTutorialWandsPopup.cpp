/*
 * Lays out a whole explainer page in the constructor: two narrow cards down each side of a wide
 * landscape with a glowing picture, then the closing line and button. The base class supplies the
 * page area, the numbers and the button, while the cards are drawn here with an inset behind the
 * picture.
 */
#include "progress/tutorial/MobileTutorialWandsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"

namespace fern {

namespace {
constexpr int titleText = 4166;
constexpr int takeText = 388, pickText = 390, payText = 391, growText = 389;
constexpr int closingText = 4167;
constexpr double gap = 14;  // between the cards
}  // namespace

MobileTutorialWandsPopup::MobileTutorialWandsPopup() : TutorialExplainer(titleText, "step_3") {
    // The second wide row ends 18 above the button's row, so the side cards end there too.
    const double bottom = wideCell(1).bottom(), height = (bottom - page_.y - gap) / 2;
    const double width = (page_.width - 2 * gap) * 0.29;
    const Rectangle middle{page_.x + width + gap, page_.y, page_.width - 2 * (width + gap), bottom - page_.y};
    addLandscape(*this, middle, {.picture = "view_evening"});
    addImage("glow", {middle.center().x, middle.center().y, 1.5});
    addImage("tutorial_wand", middle.center());

    constexpr Stage steps[] = {{"popups/tutorial_wand_button", takeText},
                               {"thumbnails/cropfield", pickText},
                               {"popups/tutorial_one_wand", payText},
                               {"thumbnails/wheat", growText}};
    for (int i = 0; i < 4; ++i) {
        // Even steps go left and odd ones right, with i / 2 as the row: step 2 stands lower left.
        const double x = i % 2 == 0 ? page_.x : page_.right() - width;
        addStep(i, {x, page_.y + (i / 2) * (height + gap), width, height}, steps[i]);
    }
    addOkButton(closingText);
}

void MobileTutorialWandsPopup::addStep(int index, const Rectangle& card, const Stage& step) {
    addStretched(*this, "card", card);
    // Of the 98, 14 lie above the view and 84 below it: a gap of 6, the caption's 64 and a margin
    // of 14.
    const Rectangle view{card.x + 14, card.y + 14, card.width - 28, card.height - 98};
    addStretched(*this, "inset", view);
    const Ref<GUIImage> image = add(make<GUIImage>(), {view.center().x, view.center().y, 1.25});
    GUIAssets::drawImage(*image, step.picture, true);
    addText("ink", {view.x, view.bottom() + 6, view.width, 64}, G::cnt->getLockit(step.caption),
            {.vAlign = IText::MIDDLE});
    addNumber(index, card);
}

}  // namespace fern
