/*
 * Adds up the energy the player spends and, once enough is gone and the last reminder is long
 * enough past, queues a popup that invites them to connect. The steps follow one another: the
 * constructor waits for the village, init reads the limits, countWhenUnlocked waits for the lock
 * to open, and only then does onStatusChanged begin to count. fbConnected, which is also the
 * popup's callback, ends the counting.
 */
#include "social/TeaseManager.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "gui/Options.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/tutorial/Tutorial.h"
#include "social/Facebook.h"
#include "world/map/MapBuilder.h"

namespace fern {

TeaseManager::TeaseManager() { G::mapBuilder->villageInited.addOnce(bind(this, &TeaseManager::init)); }

// A village that is bound to an account goes by that account's id.
void TeaseManager::init() {
    // Returning here leaves the object idle, as neither the limits nor any further listener has
    // been set.
    if (G::isEffectActive(GlobalEffects::FACEBOOK_TEASE_REWARD) ||
        G::playerState["server_player_id"].text() != G::cfg->getPlayerId())
        return;
    energyUseNeeded_ = G::cnt->getParameter("facebook_teaser_energy_limit").toInt();
    popupTimeout_ = G::cnt->getParameter("facebook_teaser_timeout").toInt();
    // It may wait behind the very window in which the player logs in.
    G::facebook->onLoggedInSignal.add(bind(this, [] { G::popwMgr->removePopupFromQueue(PopupEnum::FACEBOOK_TEASE); }));
    countWhenUnlocked();
}

void TeaseManager::countWhenUnlocked() {
    // Each change of the locks repeats this check through a one-time listener, so the status
    // listener is added only when the teaser is no longer fully locked.
    if (G::unlockMgr->checkIfFullyLocked("facebook_teaser"))
        G::unlockMgr->unlocksChanged.addOnce(bind(this, &TeaseManager::countWhenUnlocked));
    else
        G::player->statusChanged.add(bind(this, &TeaseManager::onStatusChanged));
}

void TeaseManager::onStatusChanged(const std::string& name, int change) {
    if (name != GameEnum::ENERGY || change >= 0) return;
    // The change is negative here, so subtracting it adds: 10 used and a change of -3 make 13. An
    // invitation does not reset the sum.
    energyUsed_ -= change;
    // With a reminder at 1000 and a timeout of 600, the next is due from 1601 on.
    const bool isDue = G::options->fbReminderTime() + popupTimeout_ < G::timeMgr->getCurrentTime();
    if (!G::facebook->isLoggedIn() && energyUsed_ > energyUseNeeded_ && isDue) invite();
}

// An invitation that the tutorial hides counts too.
void TeaseManager::invite() {
    G::options->setFbReminderTime(G::timeMgr->getCurrentTime());
    if (Tutorial::isCompleted())
        G::popwMgr->addPopup(PopupEnum::FACEBOOK_TEASE, {callbackValue<>(bind(this, &TeaseManager::fbConnected))});
}

void TeaseManager::fbConnected() { G::player->statusChanged.remove(bind(this, &TeaseManager::onStatusChanged)); }

}  // namespace fern
