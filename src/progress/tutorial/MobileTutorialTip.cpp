#include "progress/tutorial/MobileTutorialTip.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/stage/Stage.h"

namespace fern {

MobileTutorialTip::MobileTutorialTip(const Value& textId) {
    setScale(G::uiScale->popupsScale);
    setMouseEnabled(false);
    addImage("tutorial_tip_paper", {-242, 82});
    addText("hint_black", {-454, 13, 425, 138}, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
}

void MobileTutorialTip::display() {
    setPosition(G::stage->fullScreenWidth(), 65 * G::uiScale->topPanelScale);
    G::layers->tutorialLayer->addChild(node);
}

void MobileTutorialTip::destroy() {
    node->detachFromParent();
    dispose();
}

}  // namespace fern
