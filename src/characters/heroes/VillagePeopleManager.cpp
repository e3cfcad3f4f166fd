/*
 * Puts the villagers recorded in the player state on the map as figures. The state says who lives
 * here, while the villagers vector holds who is shown. A new villager is sent to the server,
 * recorded, and then made by initVillager, which reads that record back. Destroying a figure
 * leaves its record alone, so setting up the hut again can bring the hero back.
 */
#include "characters/heroes/VillagePeopleManager.h"

#include <algorithm>

#include "buildings/Building.h"
#include "characters/heroes/VillageDude.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "core/time/TimeManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

Value recordOf(std::string_view heroId) { return ArrayUtil::find(G::playerState["villagers"], "id", heroId); }

}  // namespace

VillagePeopleManager::VillagePeopleManager() = default;
VillagePeopleManager::~VillagePeopleManager() = default;

void VillagePeopleManager::addVillager(std::string_view heroId, std::string_view friendId) {
    // The hero's hut must stand already, as it gives both the place and the building id.
    const Ref<Building> hut = G::bldgsUtil->getHeroBuildingByHeroId(heroId);
    const Point place = getVillageDudeCoords(*hut);
    Value record{{"friend_id", friendId},
                 {"x", int(place.x)},
                 {"y", int(place.y)},
                 {"hero_building_id", hut->id},
                 {"villager_id", heroId}};
    // The server gets a copy, because the record gains an id and an orientation below that are
    // meant for the local state.
    G::c2s->addVillager(record.clone());

    record.set("id", heroId);
    record.set("orientation", 1);
    // This has to come before initVillager, which makes nobody without a record.
    ObjectUtil::listIn(G::playerState, "villagers").push(record);
    initVillager(heroId, *hut);
    newVillagerAdded.dispatch(std::string(heroId));
}

// A hut may be set up more than once, but has one hero.
void VillagePeopleManager::initVillager(std::string_view heroId, const Building& owner) {
    const Value record = recordOf(heroId);
    const auto isHere = [&](const Ref<VillageDude>& villager) { return villager->hero->heroContentId == heroId; };
    if (record.isNothing() || std::ranges::any_of(villagers, isHere)) return;
    villagers.push_back(make<VillageDude>(record, getVillageDudeCoords(owner)));
}

void VillagePeopleManager::destroyVillager(std::string_view heroId) {
    // The loop runs over a copy, as erasing from the list itself would invalidate the iteration;
    // the copied reference also keeps the villager alive for its destroy call.
    for (const Ref<VillageDude>& villager : std::vector(villagers)) {
        if (villager->hero->heroContentId != heroId) continue;
        std::erase(villagers, villager);
        villager->destroy();
    }
}

void VillagePeopleManager::destroyVillagers() {
    // The list is emptied before the first villager is destroyed, so it never holds a destroyed
    // one.
    for (const Ref<VillageDude>& villager : std::exchange(villagers, {})) villager->destroy();
}

bool VillagePeopleManager::hasVillager(std::string_view heroId) const { return !recordOf(heroId).isNothing(); }

void VillagePeopleManager::welcomeToCrew(std::string_view id) {
    constexpr int newcomerLayout = 0;
    G::c2s->saveVillagerTimestamp(id);
    ObjectUtil::listIn(G::playerState, "crew").push({{"id", id}, {"timestamp", G::timeMgr->getCurrentTime()}});
    G::popwMgr->addPopup(PopupEnum::HERO_CREW_POPUP, {newcomerLayout, id});
}

std::vector<std::string> VillagePeopleManager::getVillagersByArrivalTime() const {
    Value crew = G::playerState["crew"];
    if (!crew.isList()) return {};
    // Members with the same timestamp keep their order in the list: times of 30, 10, 10 give the
    // second, the third, then the first.
    std::ranges::stable_sort(crew.edit(), {}, [](const Value& member) { return member["timestamp"].toInt64(); });
    std::vector<std::string> ids;
    for (const Value& member : crew.items()) ids.push_back(member["id"].toText());
    return ids;
}

Point VillagePeopleManager::getVillageDudeCoords(const Building& building) { return building.getVilageDudeCoords(); }

}  // namespace fern
