/*
 * Gets the tutorial past a step by doing what it shows. It waits and taps in turn: on the tip of
 * an arrow if there is one, otherwise on a button of the open window, until the id of the running
 * step changes.
 */
#include "sandbox/driver/Pupil.h"

#include "core/G.h"
#include "gui/widgets/GUIButton.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/Layers.h"
#include "quests/tutorial/Tutorial.h"
#include "quests/tutorial/TutorialStep.h"
#include "sandbox/driver/Widgets.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// The tip lies on the same layer, but has no picture of its own.
std::vector<Point> tipsOfArrows() {
    std::vector<Point> tips;
    const lumencore::Node& layer = *G::layers->tutorialLayer;
    for (int i = 0; i < layer.numChildren(); ++i)
        if (const auto& node = layer.getChild(i); node->numRenderables() > 0 && node->isVisible())
            tips.push_back({double(node->x()), double(node->y())});
    return tips;
}

}  // namespace

std::string runningTutorialStep() {
    const Ref<TutorialStep> step = Tutorial::runningStep();
    // Empty when no step runs, so the end of the last step counts as a change, too.
    return step ? step->getId() : "";
}

void followHint(Playground& playground, unsigned turn) {
    if (const std::vector<Point> tips = tipsOfArrows(); !tips.empty()) {
        // Several arrows take turns: with two, the turns 0, 1 and 2 tap the first, the second and
        // the first again. A tip off the screen uses up its turn without a tap.
        if (const Point tip = tips[turn % tips.size()]; isOnScreen(tip)) playground.tap(tip);
    } else if (G::popwMgr->showsWindow()) {
        for (const Ref<GUIContainer>& widget : widgetsAtHand())
            if (refCast<GUIButton>(widget)) return playground.tap(areaOf(*widget).center());
    }
}

void reachNextTutorialStep(Playground& playground) {
    const std::string step = runningTutorialStep();
    for (unsigned turn = 0; turn < patience; ++turn) {
        // The wait comes before the hint, so a step that passes by itself gets no tap.
        if (playground.playUntil([&] { return runningTutorialStep() != step; }, 0.8)) return;
        followHint(playground, turn);
    }
    throw Error("The tutorial does not get beyond step " + step + ".");
}

}  // namespace fern::sandbox
