/*
 * Ties a hero's hut to the jobs of that hero. The hut owns the looks, the signs and the
 * collecting, while HeroProduction holds the job and drives the same machine. States are therefore
 * set through production, which keeps the job and the machine in step.
 */
#include "buildings/production/HeroBuilding.h"

#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/village/CollectorManager.h"
#include "gui/IndicatorIcon.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

void HeroBuilding::init(Building& building) {
    setUp(building, WorldObjectCommandEnum::COLLECT_HERO_PRODUCTION_REWARDS);
    building.actionComponent->commandStarted.add(bind(this, &HeroBuilding::onCollectingStarted));
    const std::string heroId = G::cnt->getData(Tables::HERO_BUILDING, building.id)["hero"].toText();
    // HeroProduction copies the hut's machine when it is built, so setUp has to come first.
    production = make<HeroProduction>(building, heroId);
    machine->changeState(IDLE);
    if (!G::stateMgr->isInFriendMode()) bringHero(heroId);
}

void HeroBuilding::onCompletion(Building& building) {
    init(building);
    setState(Building::getIdleBuildingState());
}

void HeroBuilding::destroy() {
    // The hero leaves with the hut. The manager may be gone already.
    if (production && G::vllgrsMgr) G::vllgrsMgr->destroyVillager(production->heroId);
    ProductionBehaviour::destroy();
    production = nullptr;
}

void HeroBuilding::bringHero(const std::string& heroId) const {
    // A hero who is already in the village is only set up with this hut; a new one is welcomed and
    // added.
    if (G::vllgrsMgr->hasVillager(heroId)) return G::vllgrsMgr->initVillager(heroId, owner());
    VillagePeopleManager::welcomeToCrew(heroId);
    G::vllgrsMgr->addVillager(heroId);
}

void HeroBuilding::onStateEntered() {
    Building& building = owner();
    // Idle and ready to collect share one look, and only the sign tells them apart.
    building.playState(isIn(WORKING) ? BuildingsStates::WORK : BuildingsStates::COMPLETED);
    if (isIn(IDLE)) showSignAtHome(IndicatorIcon::SEND_TO_WORK);
    if (isIn(WORKING)) building.hudIndicator->hide();
    if (isIn(READY_TO_COLLECT)) building.hudIndicator->show(IndicatorIcon::GOLD);
}

void HeroBuilding::performBuildingAction() {
    if (production && !G::stateMgr->isInFriendMode()) production->offerJobs();
}

// --- Collecting

Value HeroBuilding::getExtraCommandParameters() const {
    if (!isIn(READY_TO_COLLECT)) return Value::object();
    return {{"villager_id", production->heroId}, {"production_id", production->activeProduction["id"]}};
}

// The sign comes back if the hero is called away.
void HeroBuilding::onCollectingStarted() {
    owner().hudIndicator->hide();
    owner().actionComponent->commandCanceled.addOnce(bind(this, [this] {
        // Entering the present state again restores whichever sign belongs to it. The machine may
        // have gone in the meantime.
        if (machine) onStateEntered();
    }));
}

void HeroBuilding::onWorkDone() {
    if (!hasRewards()) return;
    // Reported before the reset to idle, which clears activeProduction.
    G::questReqDispatcher->updateHeroProductionReqs(production->heroId, production->activeProduction["id"].toText());
    setState(Building::getIdleBuildingState());
    G::collectorMgr->testObject(owner(), "gold");
}

}  // namespace fern
