/*
 * Keeps weak references to collectors by type, and passes the tile area of an object to those of
 * its type that still exist, except in friend mode.
 */
#include "economy/village/CollectorManager.h"

#include "buildings/production/Collector.h"
#include "core/G.h"
#include "world/GameState.h"

namespace fern {

void CollectorManager::addCollector(std::string_view type, Collector& collector) {
    listOfCollectors_[std::string(type)].push_back(&collector);
}

void CollectorManager::removeCollector(std::string_view type, const Collector& collector) {
    std::erase_if(listOfCollectors_[std::string(type)],
                  [&](const WeakRef<Collector>& known) { return known.peek() == &collector; });
}

void CollectorManager::testObject(const WorldObject& object, std::string_view type) {
    if (G::stateMgr->isInFriendMode()) return;
    // A type without collectors gets an empty list here, so nothing is bumped.
    for (const WeakRef<Collector>& known : listOfCollectors_[std::string(type)])
        if (const Ref<Collector> collector = known.lock()) collector->bump(object.getBaseTileRect());
}

}  // namespace fern
