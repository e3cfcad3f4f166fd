/*
 * Points the player to one element of the HUD and completes at the first tap on it, or at once if
 * no element has the id. The spotlight waits until the pictures have loaded.
 */
#include "quests/tutorial/steps/HudStep.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "hud/top/MobileTopPanel.h"
#include "quests/tutorial/TutorialReach.h"

namespace fern {

void HudStep::onStart() {
    const std::string id = getSpecific()[0].toText();
    const Ref<GUIContainer> topBar = G::gui->topPanel;  // which lies in a layer of its own
    element_ = id == topBar->containerId ? topBar : findElement(id, *G::gui);
    if (!element_) return onCompleted();
    element_->addListener("touchTap", bind(this, &HudStep::onCompleted));
    TutorialReach::openHudButton(id);
    showArrows({element_->node}, G::uiScale->bottomPanelScale);
    GUIAssets::registerForLoadingCompleted(bind(this, [this] { hasPictures_ = true; }));
}

// hasPictures_ can become true only after onStart has found element_, so the dereference needs no
// check of its own.
std::optional<Rectangle> HudStep::getBlendRect() { return hasPictures_ ? boundsOf(*element_) : std::nullopt; }

bool HudStep::isMisclick(Point place) { return !element_->node->getHitNode(place.x, place.y); }

double HudStep::getBlendRadiusFactor() const { return G::uiScale->bottomPanelScale; }

}  // namespace fern
