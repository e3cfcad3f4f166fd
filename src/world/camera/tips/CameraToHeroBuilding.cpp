/*
 * Finds the hut of a hero, who may be given by name or by one of the jobs. The constructor goes
 * from job to hero to the id of the hut, by which the base class gathers candidates. The filter
 * then looks at the state, and the callback for the arrival offers the jobs.
 */
#include "world/camera/tips/CameraToHeroBuilding.h"

#include "buildings/Building.h"
#include "buildings/production/HeroBuilding.h"
#include "buildings/production/HeroProduction.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "world/camera/ShowArrow.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

std::string hutOf(const CameraTip::Ids& heroOrJob) {
    if (heroOrJob.empty() || heroOrJob.front() == CameraTip::ANY) return CameraTip::ANY;
    return BuildingsUtil::hutOfHero(CameraToHeroBuilding::heroOf(heroOrJob.front()));
}

Ref<HeroProduction> productionOf(const Building& hut) {
    const auto behaviour = refCast<HeroBuilding>(hut.buildingBehaviour);
    return behaviour ? behaviour->production : nullptr;
}

}  // namespace

CameraToHeroBuilding::CameraToHeroBuilding(const Ids& heroOrJob, States states)
    : CameraToBuilding(Ids{hutOf(heroOrJob)}, std::move(states)) {}

// An id that is not in the table of jobs is taken for that of a hero and returned unchanged.
std::string CameraToHeroBuilding::heroOf(const std::string& heroOrJob) {
    const Value jobs = G::cnt->getTable(Tables::HERO_PRODUCTION);
    for (const Value& job : jobs.items())
        if (job["id"] == heroOrJob) return job["hero"].toText();
    return heroOrJob;
}

bool CameraToHeroBuilding::filter(WorldObject& object) const {
    if (!isOfType(object, Tables::HERO_BUILDING)) return false;
    // An unfinished hut will do only if a certain one was asked for, and then the states do not
    // matter.
    if (!buildingOf(object).completed) return getId() != ANY;
    return !hasStates() || (productionOf(buildingOf(object)) && acceptsStateOf(object));
}

Callback<> CameraToHeroBuilding::arrivalAction(WorldObject& object) const {
    const Ref<HeroProduction> production = productionOf(buildingOf(object));
    // If states were asked for, a hut that is busy now gets no callback. Without them it does, as
    // it may be idle by the time the view arrives.
    if (!production || (hasStates() && !production->isIdle())) return nullptr;
    return bind(production, [production = production.get()] {
        if (!production->isIdle()) return;
        G::showArrow->removeArrow();
        production->offerJobs();
    });
}

}  // namespace fern
