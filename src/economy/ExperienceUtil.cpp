/*
 * Watches the player's experience and raises the level one step at a time once the stored
 * threshold is reached. Each step moves the thresholds, adds the level, grants energy and tells
 * the server, then checks again, so that one large gain climbs several levels by recursion. The
 * thresholds are characteristics of the player, filled from the level table of the content.
 */
#include "economy/ExperienceUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/EnergyUtil.h"
#include "economy/Player.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "quests/tutorial/Tutorial.h"
#include "social/PartnerManager.h"
#include "world/GameState.h"

namespace fern {

namespace {

int ofLevel(int level, std::string_view field) { return G::cnt->getData(Tables::LEVEL, level)[field].toInt(); }
// The number of rows stands for the highest level, which holds while the table numbers its levels
// from 1 without gaps.
int topLevel() { return int(G::cnt->getTable(Tables::LEVEL).size()); }
int currentLevel() { return G::player->getCharacteristic(GameEnum::LEVEL); }

}  // namespace

void ExperienceUtil::initXpCheck() {
    G::player->statusChanged.add(bind(this, &ExperienceUtil::checkIfNewLevelReached));
    G::c2s->gameWillReload.addOnce(bind(this, &ExperienceUtil::stopXpCheck));
    // Experience that sufficed before the listener was added sends no signal, so it is checked
    // once by hand.
    checkIfNewLevelReached(GameEnum::XP);
}

void ExperienceUtil::stopXpCheck() {
    G::player->statusChanged.remove(bind(this, &ExperienceUtil::checkIfNewLevelReached));
}

void ExperienceUtil::setCurrentLevelXpNeeded() {
    G::player->setCharacteristic(GameEnum::CURRENT_LEVEL_XP_NEEDED, ofLevel(currentLevel(), "xp_needed"));
}

void ExperienceUtil::checkIfNewLevelReached(std::string_view what) {
    if (what != GameEnum::XP) return;
    const int xp = G::player->getCharacteristic(GameEnum::XP);
    // An amount that was never set reads as 0, so without the first test an empty status would
    // pass as 0 >= 0 and gain a level.
    if (xp > 0 && xp >= G::player->getCharacteristic(GameEnum::XP_FOR_NEXT_LEVEL) && currentLevel() < topLevel())
        reachLevel(currentLevel() + 1);
}

void ExperienceUtil::reachLevel(int level) {
    Player& player = *G::player;
    // The growth is added to the maximum instead of replacing it, so capacity from elsewhere is
    // kept: 20 at level 4 and 22 at level 5 add 2.
    const int capacityGrowth = ofLevel(level, "max_energy") - ofLevel(level - 1, "max_energy");
    const int energyBonus = ofLevel(level, "energy_bonus");
    if (Tutorial::isCompleted()) G::popwMgr->addPopup(PopupEnum::LEVEL_UP_POPUP, {std::to_string(level), energyBonus});
    G::gui->topPanel->updateXpProgress();

    player.setCharacteristic(GameEnum::CURRENT_LEVEL_XP_NEEDED, ofLevel(level - 1, "xp_needed"));
    // This must move before the check at the end, or the same experience would count again for the
    // next level. The top level has no row after it, so it takes its own.
    player.setCharacteristic(GameEnum::XP_FOR_NEXT_LEVEL, ofLevel(std::min(level + 1, topLevel()), "xp_needed"));
    player.add(GameEnum::LEVEL, 1);
    G::energyUtil->capacityGrew(capacityGrowth);
    if (!G::stateMgr->isInFriendMode()) {
        player.setCharacteristic(GameEnum::MAX_ENERGY, player.getCharacteristic(GameEnum::MAX_ENERGY) + capacityGrowth);
        player.add(GameEnum::ENERGY, energyBonus, "level_up", "earned_levelup");
    }
    G::c2s->checkPlayersLevel();
    setCurrentLevelXpNeeded();
    levelUp.dispatch();

    // The reports of several levels at once all name the last.
    checkIfNewLevelReached(GameEnum::XP);
    G::orboIntegration->report("inc_level", {currentLevel()});
    G::orboIntegration->report("ce_friends_amount", {G::partnerMgr->friends->getNeighboursCount(), currentLevel()});
}

}  // namespace fern
