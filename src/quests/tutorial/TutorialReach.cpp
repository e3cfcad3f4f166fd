/*
 * Switches touch on and off for map objects, enemies, HUD layers and land expansions. closeMap()
 * shuts the first two and closeHudAndLand() the others, after which the open functions lift single
 * locks for a step. release() opens all of these and the bottom buttons, whichever were closed.
 */
#include "quests/tutorial/TutorialReach.h"

#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"

namespace fern {

namespace {

// The loop in setEnemiesOpen() reaches just the enemies present at that moment, so the state is
// also kept here for areEnemiesOpen() to report.
bool& enemiesOpen = perGame(true);

void setObjectsOpen(bool open) {
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column)
            if (tile->collider) tile->collider->setClickability(open);
}

void setHudAndLandOpen(bool open) {
    for (const auto& layer : {G::layers->topBarLayer, G::layers->guiLayer, G::layers->ingameHudLayer})
        layer->touchEnabled = open;
    open ? G::mapBuilder->enableAllExpansions() : G::mapBuilder->disableAllExpansions();
}

}  // namespace

void TutorialReach::closeMap() {
    setObjectsOpen(false);
    setEnemiesOpen(false);
}

void TutorialReach::closeHudAndLand() { setHudAndLandOpen(false); }

void TutorialReach::openHudButton(std::string_view id) {
    G::layers->guiLayer->touchEnabled = true;
    // The top bar lies on a layer of its own, which opening guiLayer does not open.
    if (id == G::gui->topPanel->containerId) G::layers->topBarLayer->touchEnabled = true;
    G::gui->bottomPanel->enableButton(id);
}

void TutorialReach::openRibbon() { G::layers->ingameHudLayer->touchEnabled = true; }

void TutorialReach::openObject(WorldObject& object) { object.setClickability(true); }

void TutorialReach::setEnemiesOpen(bool open) {
    enemiesOpen = open;
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies()) enemy->canBeTappable(open);
}

bool TutorialReach::areEnemiesOpen() { return enemiesOpen; }

void TutorialReach::release() {
    setObjectsOpen(true);
    setEnemiesOpen(true);
    setHudAndLandOpen(true);
    G::gui->bottomPanel->enableAllButtons();
}

}  // namespace fern
