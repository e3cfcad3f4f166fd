#include "progress/tutorial/MobileTutorialTip.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/stage/Stage.h"

namespace fern {

namespace {
constexpr Rectangle paper{0, 0, 568, 76};
constexpr double margin = 8;
constexpr double questColumn = 130;  // with the arrow beside it
}  // namespace

MobileTutorialTip::MobileTutorialTip(const Value& textId, bool isOverWindow) : isOverWindow_(isOverWindow) {
    setScale(G::uiScale->popupsScale);
    setMouseEnabled(false);
    addStretched(*this, "card", paper);
    addText("ink", {paper.x + 16, paper.y + 6, paper.width - 32, paper.height - 12}, G::cnt->getLockit(textId),
            {.vAlign = IText::MIDDLE});
}

// On the map it keeps to the left, because the first cottage and its signs stand at the right.
void MobileTutorialTip::display() {
    if (isOverWindow_)
        setPosition(G::stage->fullScreenWidth() - (paper.width + margin) * scaleX(),
                    G::stage->fullScreenHeight() - (paper.height + margin) * scaleY());
    else
        setPosition(questColumn * scaleX(), 60 * G::uiScale->topPanelScale + margin * scaleY());
    G::layers->tutorialLayer->addChild(node);
}

void MobileTutorialTip::destroy() {
    node->detachFromParent();
    dispose();
}

}  // namespace fern
