/*
 * Holds fallbacks shared by building behaviours: four of them throw, as a subclass has to supply
 * the real ones, and the last handles the sign above a building.
 */
#include "buildings/BehaviourCommon.h"

#include "core/G.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "world/GameState.h"

namespace fern {

namespace {

// Being noreturn, it lets a function with a result end without a return.
[[noreturn]] void failAsAbstract() { throw Error("implement this functionality in a subclass"); }

}  // namespace

void BehaviourCommon::setBuildingScaffoldingStates(const lumencore::Clip&) {
    throw Error("Use IncompleteBuildingBehaviour for not completed buildings!");
}

std::string BehaviourCommon::friendRemovalForbiddenText() const { failAsAbstract(); }
void BehaviourCommon::infiniteWait() { failAsAbstract(); }
void BehaviourCommon::advanceTime() { failAsAbstract(); }

void BehaviourCommon::showSignAtHome(std::string_view icon) const {
    // In a friend's village the sign is hidden, whatever the icon.
    if (G::stateMgr->isInFriendMode()) return owner().hudIndicator->hide();
    owner().hudIndicator->show(icon);
}

}  // namespace fern
