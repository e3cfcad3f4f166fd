/*
 * Keeps the content rows whose requirements are not met, in one map for full locks and one for
 * visible ones, and thins them out as the player advances. Rows enter the maps only in the
 * constructor. Later a level-up, a finished quest or a new count of neighbours strikes the met
 * requirements from the rows, and a row without any left is erased. Each such pass ends in
 * `unlocksChanged`, on which listeners can ask their questions again.
 */
#include "economy/locks/UnlockManager.h"

#include <algorithm>

#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/ObjectUtil.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/Friends.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

bool hasLevel(const Value& level) { return G::player->getCharacteristic(GameEnum::LEVEL) >= level.toInt(); }
bool hasNeighbours(const Value& count) { return Friends::getNeighboursCount() >= count.toInt(); }

// The finished quests are not known yet when the locks are read.
bool failsAtStart(const Value& requirement) {
    const std::string_view type = requirement["type"].text();
    if (type == GameEnum::LEVEL) return !hasLevel(requirement["param"]);
    if (type == GameEnum::NEIGHBOURS) return !hasNeighbours(requirement["param"]);
    // Every quest requirement counts as unmet here, and `updateQuestLocksAfterInit()` later
    // strikes those already finished. Other types that are not named above count as met and do not
    // lock by themselves.
    return type == "quest_done";
}

}  // namespace

UnlockManager::UnlockManager() {
    const Value rows = G::cnt->getTable(Tables::LOCKS);
    for (const Value& row : rows.items()) registerLock(row);
    // Has to follow the registration, which would otherwise put the bought-off locks back.
    for (const Value& id : G::playerState["premium_unlocks"].items()) visibilityLocks_.erase(id.toText());

    G::xpUtil->levelUp.add(bind(this, &UnlockManager::playerLevelChangeUpdate));
    G::questReqDispatcher->registerFunctionOnDispatch(QuestRequirementType::QUESTS_FINISHED,
                                                      bind(this, &UnlockManager::onQuestFinished));
    G::c2s->gameWillReload.addOnce(bind(this, &UnlockManager::clean));
}

void UnlockManager::registerLock(const Value& row) {
    const auto requirements = row["unlock_requirements"].items();
    const auto failed = std::ranges::find_if(requirements, failsAtStart);
    // One failing requirement is enough to keep the row; a row without any is not stored at all.
    if (failed == requirements.end()) return;
    // Each row that is kept overwrites this, so after loading it tells of the last such row in the
    // table.
    lastNotMetRequirementType_ = (*failed)["type"].text();
    // A later row for the same object and the same kind of lock replaces the earlier one.
    if (row["lock_type"] == "full") fullLocks_[row["object_id"].toText()] = row;
    if (row["lock_type"] == "visible") visibilityLocks_[row["object_id"].toText()] = row;
}

void UnlockManager::clean() {
    G::xpUtil->levelUp.remove(bind(this, &UnlockManager::playerLevelChangeUpdate));
    unlocksChanged.removeAll();
}

// --- Questions

Value UnlockManager::isLocked(const Value& itemData) const {
    const std::string id = itemData["id"].toText();
    // The full locks are searched first, so a full lock is the one reported when an object has
    // both.
    for (const Locks* locks : {&fullLocks_, &visibilityLocks_}) {
        const auto lock = locks->find(id);
        if (lock == locks->end()) continue;
        const Value first = lock->second["unlock_requirements"][0];
        return {{"type", first["type"]}, {"value", first["param"]}, {"lock_type", lock->second["lock_type"]}};
    }
    // The building is asked about only when neither map holds the item. It is not stored as a
    // lock, so the answer changes as soon as such a building exists, without a pass over the maps.
    const Value& building = itemData["required_building"];
    if (building.isMissing() || building == "none" || G::bldgsUtil->hasThisWorldObject(building.text())) return {};
    return {{"type", "building"}, {"value", building}, {"lock_type", "visible"}};
}

Value UnlockManager::getVisibleLockForId(std::string_view id) const {
    const auto lock = visibilityLocks_.find(id);
    return lock == visibilityLocks_.end() ? Value() : lock->second;
}

Value UnlockManager::getRequiredStatValue(std::string_view statName, std::string_view productId) const {
    const Value lock = getVisibleLockForId(productId);
    for (const Value& requirement : lock["unlock_requirements"].items())
        if (requirement["type"].text() == statName) return requirement["param"];
    return "error";
}

Value UnlockManager::findBuildingLock(std::string_view tableName, std::string_view buildingId) {
    return ArrayUtil::find(G::cnt->getTable(tableName), "required_building", buildingId);
}

// --- What opens locks

template<class IsMet>
void UnlockManager::removeRequirements(std::string_view type, IsMet isMet) {
    // Strikes what is met and tells whether the row is now empty, so one walk both edits and
    // erases. With the requirements level 5 and quest "q", reaching level 5 strikes the first and
    // the lock stays; finishing "q" strikes the second and the lock goes.
    const auto opens = [&](const Locks::value_type& lock) {
        Value requirements = lock.second["unlock_requirements"];
        std::erase_if(requirements.edit(), [&](const Value& requirement) {
            return requirement["type"].text() == type && isMet(requirement["param"]);
        });
        return requirements.size() == 0;
    };
    std::erase_if(fullLocks_, opens);
    std::erase_if(visibilityLocks_, opens);
    unlocksChanged.dispatch();
}

void UnlockManager::playerLevelChangeUpdate() { removeRequirements(GameEnum::LEVEL, hasLevel); }

void UnlockManager::updateFriendCountLocks() { removeRequirements(GameEnum::NEIGHBOURS, hasNeighbours); }

void UnlockManager::updateQuestLocksAfterInit() {
    removeRequirements("quest_done", [](const Value& quest) { return G::questMgr->isQuestCompleted(quest.toText()); });
}

void UnlockManager::onQuestFinished(const std::string& questId) {
    // Compares ids instead of asking the quest manager, so it does not matter whether the manager
    // has recorded the quest yet.
    removeRequirements("quest_done", [&](const Value& quest) { return quest.toText() == questId; });
}

void UnlockManager::premiumUnlocked(std::string_view objectId) {
    // Only the visible lock is bought off; a full lock on the same object stays.
    visibilityLocks_.erase(std::string(objectId));
    unlocksChanged.dispatch();
}

void UnlockManager::checkIfBuildingUnlockedSomething(std::string_view buildingId) {
    if (G::bldgsUtil->hasThisWorldObject(buildingId)) return;

    const Value job = findBuildingLock(Tables::HERO_PRODUCTION, buildingId);
    // A job whose hero the player does not have is passed over, and the search goes on to the
    // plants.
    if (job.isObject() && G::vllgrsMgr->hasVillager(job["hero"].text())) {
        G::popwMgr->addPopup(PopupEnum::HERO_PRODUCTION_UNLOCKED_POPUP, {job});
        return;
    }
    // At most one plant is announced: a crop comes before a tree, and the first find ends the
    // search.
    for (const std::string_view table : {Tables::CROPS, Tables::FRUIT_TREE}) {
        const Value plant = findBuildingLock(table, buildingId);
        if (plant.isNothing()) continue;
        G::popwMgr->addPopup(PopupEnum::CROP_UNLOCKED_POPUP, {plant, table});
        return;
    }
}

}  // namespace fern
