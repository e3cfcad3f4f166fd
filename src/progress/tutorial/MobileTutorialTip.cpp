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
constexpr double paperWidth = 568, heightOnMap = 76, heightOverWindow = 46;
constexpr double margin = 8, marginBelow = 4;
constexpr double questColumn = 130;  // with the arrow beside it
}  // namespace

// Over a window it is flat, so that it fits between the cards and the lower edge of the screen.
MobileTutorialTip::MobileTutorialTip(const Value& textId, bool isOverWindow) : isOverWindow_(isOverWindow) {
    setScale(G::uiScale->popupsScale);
    setMouseEnabled(false);
    const double height = isOverWindow ? heightOverWindow : heightOnMap;
    addStretched(*this, "card", {0, 0, paperWidth, height});
    addText("ink", {16, 4, paperWidth - 32, height - 8}, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
}

// On the map it keeps to the left, because the first cottage and its signs stand at the right.
void MobileTutorialTip::display() {
    if (isOverWindow_)
        setPosition((G::stage->fullScreenWidth() - paperWidth * scaleX()) / 2,
                    G::stage->fullScreenHeight() - (heightOverWindow + marginBelow) * scaleY());
    else
        setPosition(questColumn * scaleX(), 60 * G::uiScale->topPanelScale + margin * scaleY());
    G::layers->tutorialLayer->addChild(node);
}

void MobileTutorialTip::destroy() {
    node->detachFromParent();
    dispose();
}

}  // namespace fern
