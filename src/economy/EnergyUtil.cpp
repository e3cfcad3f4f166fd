#include "economy/EnergyUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "social/Friends.h"
#include "social/VisitManager.h"

namespace fern {

namespace {
constexpr int usualReplenishSeconds = 300;
constexpr double secondLookMilliseconds = 100;
}  // namespace

EnergyUtil::EnergyUtil() { refresh_->ticked.add(bind(this, &EnergyUtil::onRefreshDue)); }

void EnergyUtil::init() {
    refresh_->reset();
    isInDoubt_ = false;
    ownMaxEnergy_ = G::player->getCharacteristic(GameEnum::MAX_ENERGY);
    if (G::c2s->isReconnecting())
        G::c2s->reconnected.addOnce(bind(this, &EnergyUtil::requestEnergyInfo));
    else
        requestEnergyInfo();
}

// During a visit the counter holds the energy for helping, which the player's own must not replace.
void EnergyUtil::requestEnergyInfo() { G::c2s->requestEnergyInfo(G::visitMgr ? G::visitMgr->visiteeId : ""); }

void EnergyUtil::setEnergyInfo(const Value& data) {
    energySecondsLeftToReplenish = data["replenish_time_left"].toInt();
    nextEnergyReplenish = G::timeMgr->getCurrentTime() + energySecondsLeftToReplenish;
    if (!G::player) return;

    // The player's own is asked for before the way home begins, while the mode is still that of the visit.
    const bool isVisiting = G::visitMgr && !G::visitMgr->visiteeId.empty();
    const Value capacity = isVisiting ? G::cnt->getParameter("maximum_pez") : data["max_energy"];
    if (!isVisiting)
        ownMaxEnergy_ = std::max(ownMaxEnergy_, capacity.toInt());  // an overtaken report lacks a new bonus
    const bool mayBeOvertaken = std::exchange(isInDoubt_, false) ||
                                data["energy"].toInt() != G::player->getCharacteristic(GameEnum::ENERGY) ||
                                capacity.toInt() != G::player->getCharacteristic(GameEnum::MAX_ENERGY);
    G::player->setCharacteristic(GameEnum::MAX_ENERGY, capacity.toInt());
    G::player->setCharacteristic(GameEnum::ENERGY, data["energy"].toInt());

    refresh_->reset();
    if (energySecondsLeftToReplenish > 0) refreshIn(energySecondsLeftToReplenish * 1000.0);
    if (mayBeOvertaken) askAgainIfOvertaken();
    reportedFor_ = G::visitMgr ? G::visitMgr->visiteeId : "";
    Friends::updateFriendEnergy(reportedFor_);
}

void EnergyUtil::leaveVillage() {
    if (reportedFor_ == G::visitMgr->visiteeId) Friends::updateFriendEnergy(reportedFor_);
}

// A report knows nothing of what was charged for the requests that waited behind it. That the next one agrees with the
// counter proves nothing then.
void EnergyUtil::askAgainIfOvertaken() {
    if (G::c2s->isIdle() || G::c2s->isReconnecting()) return;
    isInDoubt_ = true;
    refreshIn(secondLookMilliseconds);
}

void EnergyUtil::refreshIn(double milliseconds) {
    refresh_->reset();
    refresh_->setDelay(milliseconds);
    refresh_->start();
}

// The second look waits for a quiet link, or two of them would overtake each other for ever.
void EnergyUtil::onRefreshDue() {
    if (isInDoubt_ && !G::c2s->isIdle())
        refreshIn(secondLookMilliseconds);
    else
        requestEnergyInfo();
}

void EnergyUtil::packBought(std::string_view id) {
    const Value pack = G::cnt->getData(Tables::ENERGY, id);
    capacityGrew(pack["max_energy_bonus"].toInt());
    if (const int seconds = pack["regeneration_bonus"].toInt(); seconds > 0)
        G::player->setCharacteristic(GameEnum::ENERGY_REPLENISH_TIME, usualReplenishSeconds - seconds);
}

bool EnergyUtil::isSpecialPackageActive(std::string_view id) {
    const Value pack = G::cnt->getData(Tables::ENERGY, id, {"max_energy_bonus", "regeneration_bonus"});
    if (pack["max_energy_bonus"].toInt() > 0) {
        const Value level = G::cnt->getData(Tables::LEVEL, G::player->getCharacteristic(GameEnum::LEVEL));
        return G::energyUtil->ownMaxEnergy_ > level["max_energy"].toInt();
    }
    return pack["regeneration_bonus"].isSet() &&
           G::player->getCharacteristic(GameEnum::ENERGY_REPLENISH_TIME) < usualReplenishSeconds;
}

}  // namespace fern
