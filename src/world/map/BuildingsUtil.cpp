/*
 * Keeps the village's objects in lists by content id and answers counts and lookups from them.
 * Adding and removing change the lists; the queries read them through entries() and filter by the
 * state each building has at that moment. That state is not stored here, so a building that gets
 * completed needs no new registration.
 */
#include "world/map/BuildingsUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

namespace {

// The cast yields nothing for a decoration, so it never counts as completed.
bool isCompleted(const Ref<WorldObject>& object) {
    const Ref<Building> building = refCast<Building>(object);
    return building && building->completed;
}

bool isReadyToFinish(const Ref<WorldObject>& object) {
    const Ref<Building> building = refCast<Building>(object);
    return building && building->readyToFinish;
}

}  // namespace

void BuildingsUtil::addWorldObjectToDictionary(const Ref<WorldObject>& object) {
    Entries& entries = buildings_[object->data["id"].toText()];
    // An object added twice is still counted once.
    if (std::ranges::find(entries, object) == entries.end()) entries.push_back(object);
}

void BuildingsUtil::removeWorldObjectFromDictionary(const Ref<WorldObject>& object) {
    if (object->data.isNothing()) return;
    const auto found = buildings_.find(object->data["id"].toText());
    if (found == buildings_.end()) return;
    Entries& entries = found->second;
    if (const auto entry = std::ranges::find(entries, object); entry != entries.end()) entries.erase(entry);
    // No empty list stays behind, so each id in the map has at least one object.
    if (entries.empty()) buildings_.erase(found);
}

const BuildingsUtil::Entries& BuildingsUtil::entries(std::string_view id) const {
    // An unknown id gets this shared empty list, so a query needs no check and adds no key.
    static const Entries none;
    const auto found = buildings_.find(id);
    return found == buildings_.end() ? none : found->second;
}

int BuildingsUtil::getCompletedBuildingCount(std::string_view id) const {
    return int(std::ranges::count_if(entries(id), isCompleted));
}

int BuildingsUtil::getFinalStepBuildingCount(std::string_view id) const {
    return int(std::ranges::count_if(entries(id), isReadyToFinish));
}

bool BuildingsUtil::hasThisWorldObject(std::string_view id, bool completed) const {
    // With a single, unfinished building of this id the answer is false when `completed` is asked
    // for, and true otherwise.
    return completed ? bool(getBuilding(id)) : !entries(id).empty();
}

Ref<WorldObject> BuildingsUtil::getBuilding(std::string_view id, bool onlyCompleted) const {
    const Entries& all = entries(id);
    const auto found = onlyCompleted ? std::ranges::find_if(all, isCompleted) : all.begin();
    return found == all.end() ? nullptr : *found;
}

Ref<Building> BuildingsUtil::getHeroBuildingByHeroId(std::string_view heroId) const {
    return getHeroBuildingByBuildingId(hutOfHero(heroId));
}

std::string BuildingsUtil::hutOfHero(std::string_view heroId) {
    const Value huts = G::cnt->getTable(Tables::HERO_BUILDING);
    for (const Value& hut : huts.items())
        if (hut["hero"] == heroId) return hut["id"].toText();
    return {};
}

}  // namespace fern
