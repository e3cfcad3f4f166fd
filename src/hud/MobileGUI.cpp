/*
 * Puts the two panels on their layers and connects them to the game. The constructor only places
 * them; the rest waits for the first village. Around a reload `cleanBeforeReload` and
 * `reinitAfterReload` form a pair, and the count of covering windows decides on which layer the
 * top bar lies.
 */
#include "hud/MobileGUI.h"

#include "core/G.h"
#include "economy/ExperienceUtil.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileUIScale.h"
#include "hud/modes/MobileNormalMode.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "hud/top/MobileProgressBoard.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "world/map/MapBuilder.h"

namespace fern {

MobileGUI::MobileGUI()
    : topPanel(make<MobileTopPanel>()), bottomPanel(make<MobileBottomPanel>(G::uiScale->bottomPanelScale)) {
    topPanel->setScale(G::uiScale->topPanelScale);
    G::layers->topBarLayer->addChild(topPanel->node);
    addChild(bottomPanel);
    G::mapBuilder->villageInited.addOnce(bind(this, &MobileGUI::initGUI));
    G::c2s->gameWillReload.add(bind(this, &MobileGUI::cleanBeforeReload));
    G::layers->guiLayer->addChild(node);
}

MobileGUI::~MobileGUI() = default;

void MobileGUI::initGUI() {
    // This runs `init` on the modes, so the quest panel is fetched only afterwards.
    bottomPanel->setupGraphics();
    notificationPanel = bottomPanel->normalMode->questPanel;
    topPanel->initHud();
    for (const auto& board : {topPanel->happinessProgress, topPanel->xpProgress}) {
        board->setScale(G::uiScale->topPanelScale);
        addChild(board);
    }
    G::xpUtil->levelUp.add(bind(topPanel, &MobileTopPanel::updateXpBar));
}

void MobileGUI::cleanBeforeReload() {
    // A fresh `bind` of the same object and method finds the callback that was added before.
    // `reinitAfterReload` adds it again, so the bar is updated once for each level.
    G::xpUtil->levelUp.remove(bind(topPanel, &MobileTopPanel::updateXpBar));
    bottomPanel->cleanBeforeReload();
}

void MobileGUI::reinitAfterReload() {
    G::xpUtil->levelUp.add(bind(topPanel, &MobileTopPanel::updateXpBar));
    topPanel->reinitAfterReload();
    bottomPanel->reinitAfterReload();
}

void MobileGUI::moveTopPanelToLowerLayer() {
    ++coveringWindows_;
    placeTopPanel();
}

void MobileGUI::moveTopPanelToHigherLayer() {
    // With two covering windows, the first to go leaves 1 and the bar stays low; the second brings
    // it back up. The floor at zero keeps a surplus call from swallowing the next window's
    // arrival.
    coveringWindows_ = std::max(0, coveringWindows_ - 1);
    placeTopPanel();
}

void MobileGUI::placeTopPanel() {
    topPanel->node->detachFromParent();
    (coveringWindows_ > 0 ? G::layers->guiLayer : G::layers->topBarLayer)->addChild(topPanel->node);
}

}  // namespace fern
