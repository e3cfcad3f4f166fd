/*
 * Fills the free fishing spots once the village is ready, waits for fishing to be unlocked, and
 * then times the next activation from the last one noted in the player state. When the time comes,
 * a random quiet pond is proposed to the server. The pond becomes available on the server's
 * confirmation, not on the request. Confirmation and denial both adjust the noted time and lead
 * back to `initChecking`, which starts the next wait.
 */
#include "economy/village/FishingManager.h"

#include "buildings/special/FishingPond.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/locks/UnlockManager.h"
#include "link/ClientToServer.h"
#include "platform/base/Chance.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"

namespace fern {

namespace {

constexpr std::string_view lastActivation = "last_fishing_activation_time";

Value fishingSpots() { return G::cnt->getParameter("fishing_spots"); }
int fishingInterval() { return G::cnt->getParameter("fishing_interval").toInt(); }

}  // namespace

FishingManager::FishingManager() { G::mapBuilder->villageInited.add(bind(this, &FishingManager::onMapInited)); }
FishingManager::~FishingManager() = default;

Value FishingManager::fishingCost() { return G::cnt->getParameter("fishing_cost"); }

bool FishingManager::isFishingLocked() const { return G::unlockMgr->checkIfFullyLocked("fishing"); }

std::int64_t FishingManager::getNextActivationTime() const {
    return std::int64_t(G::playerState[lastActivation].toUnsigned()) + fishingInterval();
}

// --- The ponds

void FishingManager::addPond(const Ref<FishingPond>& pond) { ponds_.push_back(pond); }

void FishingManager::clean() {
    stopTimer();
    ponds_.clear();
}

// `TileCoords` takes the row first, the reverse of the parameters here.
Ref<FishingPond> FishingManager::pondAt(int column, int row) const {
    for (const Ref<FishingPond>& pond : ponds_)
        if (pond->getAnchor() == TileCoords{row, column}) return pond;
    return {};
}

void FishingManager::onMapInited() {
    if (G::stateMgr->isInFriendMode()) return;
    if (const Value spots = fishingSpots(); ponds_.size() < spots.size())
        for (const Value& spot : spots.items()) {
            // A missing coordinate reads as -1, so it can't pass for column or row 0.
            const int column = spot[0].toInt(-1), row = spot[1].toInt(-1);
            const Ref<Tile> tile = G::getTile(column, row);
            if (tile && !tile->collider && !pondAt(column, row)) FishingPond::createFromSaved(column, row);
        }
    waitForFishing();
}

void FishingManager::waitForFishing() {
    // The change may concern something else, so this method is its own listener: it tests the lock
    // again and, while that holds, subscribes once more.
    if (isFishingLocked()) return G::unlockMgr->unlocksChanged.addOnce(bind(this, &FishingManager::waitForFishing));
    initChecking();
}

// --- Activation

void FishingManager::initChecking() {
    if (G::visitMgr->isAway() || isFishingLocked()) return;
    // No timer is started when every pond is already available.
    if (quietPonds().empty()) return;

    // With a last activation at 1000, an interval of 600 and the time at 1400, 200 seconds are
    // left and the timer gets 200000 milliseconds.
    const std::int64_t secondsLeft = getNextActivationTime() - G::timeMgr->getCurrentTime();
    if (secondsLeft < 0) return activateRandomPond();
    stopTimer();
    timer_ = make<platform::Timer>(double(secondsLeft) * 1000, 1);
    timer_->ticked.add(bind(this, &FishingManager::activateRandomPond));
    timer_->start();
}

void FishingManager::stopTimer() {
    if (const auto timer = std::exchange(timer_, nullptr)) timer->stop();
}

void FishingManager::activateRandomPond() {
    stopTimer();
    // The quiet ponds are gathered anew, since they may have changed while the timer ran.
    if (const auto quiet = quietPonds(); !quiet.empty())
        G::c2s->activatePond(quiet[Chance::below(quiet.size())]->getAnchor());
}

std::vector<Ref<FishingPond>> FishingManager::quietPonds() const {
    std::vector<Ref<FishingPond>> quiet = ponds_;
    std::erase_if(quiet, [](const auto& pond) { return pond->getAvailability(); });
    return quiet;
}

void FishingManager::pondActivationConfirmed(int column, int row) {
    if (G::visitMgr->isAway()) return;  // the ponds in sight are somebody else's
    if (const Ref<FishingPond> pond = pondAt(column, row)) {
        pond->setAvailability(true);
        G::playerState.set(lastActivation, G::timeMgr->getCurrentTime());
    }
    initChecking();
}

void FishingManager::pondActivationDenied(int nextActivationIn) {
    // Dates the last activation so that `getNextActivationTime` yields now plus the server's
    // delay. At 5000, with a delay of 120 and an interval of 600, it stores 4520, and 4520 + 600
    // is 5120.
    G::playerState.set(lastActivation, G::timeMgr->getCurrentTime() + nextActivationIn - fishingInterval());
    initChecking();
}

}  // namespace fern
