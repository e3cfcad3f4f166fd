/*
 * Keeps the job of one hero and moves the hut's machine to match it. A job chosen in the window
 * and a job from a saved state both pass through setState, which loads the job's row, sets its
 * length and then enters the state. It changes the machine it shares with the hut, and the hut
 * reacts to the states entered.
 */
#include "buildings/production/HeroProduction.h"

#include <algorithm>

#include "buildings/production/HeroBuilding.h"
#include "buildings/SavedTime.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

// The machine is taken once and held, while the building is referred to only weakly.
HeroProduction::HeroProduction(Building& hut, std::string hero)
    : heroId(std::move(hero)), building_(&hut), machine_(hut.dfa) {}

HeroProduction::~HeroProduction() = default;

Ref<HeroProduction> HeroProduction::ofHero(std::string_view hero) {
    const Ref<Building> building = G::bldgsUtil->getHeroBuildingByHeroId(hero);
    const Ref<HeroBuilding> hut = building ? refCast<HeroBuilding>(building->buildingBehaviour) : nullptr;
    return hut ? hut->production : nullptr;
}

bool HeroProduction::isIdle() const {
    // This object holds on to the machine, which may be destroyed by now, so that is asked before
    // its state.
    return !machine_->destroyed() && machine_->getCurrentState() == HeroBuilding::IDLE;
}

void HeroProduction::offerJobs() {
    if (!isIdle()) return;
    const Value start = callbackValue<std::string>(bind(this, &HeroProduction::startProduction));
    G::popwMgr->addPopup(PopupEnum::HERO_PRODUCTION_POPUP, {heroId, start});
}

void HeroProduction::startProduction(const std::string& productionId) {
    // The window answers later, so the hero may have been given a job since it opened.
    if (!isIdle()) return;
    G::c2s->startHeroProduction(building_.lock()->getAnchor(), productionId, heroId);
    setState({{"state_id", HeroBuilding::WORKING},
              {"data", {{"id", productionId}, {"start_time", G::timeMgr->getCurrentTime()}}}});
}

void HeroProduction::setState(const Value& stateData) {
    const std::string_view state = stateData["state_id"].text();
    const Value& job = stateData["data"];
    if (state == HeroBuilding::IDLE) {
        activeProduction = {};
        return machine_->changeState(state);
    }
    // An unknown state changes neither the job nor the machine.
    if (state != HeroBuilding::WORKING && state != HeroBuilding::READY_TO_COLLECT) return;

    activeProduction = G::cnt->getData(Tables::HERO_PRODUCTION, job["id"], {"lock_id", "required_building"});
    // The length is set before the state is entered. A time of 0 is raised to 1 second.
    machine_->changeTransitionTimeout(HeroBuilding::COMPLETING, std::max(activeProduction["time"].toUnsigned(), 1u));
    machine_->changeState(state);
    // Makes up for the time since the start: a 60-second job begun 40 seconds ago has 20 left. A
    // finished job has nothing to catch up on.
    if (state == HeroBuilding::WORKING) machine_->advance(secondsSince(job["start_time"]));
}

}  // namespace fern
