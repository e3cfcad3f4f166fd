/*
 * Follows a collection from trade-in to collected rewards. tradeInCollection takes the elements
 * and tells the server; the record then comes in through addCollectionInProgress and waits in a
 * list sorted by end time. A timer check, which needs a market, removes one ended record at a time
 * and announces it. The lists belong to the player state, so that state must be loaded before the
 * manager is constructed, and changes here show there.
 */
#include "economy/collections/CollectionsManager.h"

#include <algorithm>

#include "buildings/Building.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"

namespace fern {

namespace {

// The record shares its fields with the caller's, so the end is written into the list's own entry.
// A start of 1000 and a completion time of 3600 give an end of 4600.
void setEndTime(Value record) {
    const Value collection = G::cnt->getData(Tables::COLLECTION, record["id"]);
    record.set("end_time", record["trading_start_time"].toInt64() + collection["completion_time"].toInt64());
}

}  // namespace

CollectionsManager::CollectionsManager()
    : inProgress_(ObjectUtil::listIn(G::playerState, "collections_in_progress")),
      collected_(ObjectUtil::listIn(G::playerState, "collections_counters")) {
    for (const Value& record : inProgress_.items()) setEndTime(record);
    sortByEnd();
    for (const Value& entry : G::playerState["collections_completed"].items())
        completed_[entry["id"].toText()] = entry["count"].toInt();
}

CollectionsManager::~CollectionsManager() = default;

void CollectionsManager::sortByEnd() {
    // Stable, so collections with the same end keep their order.
    std::ranges::stable_sort(inProgress_.edit(), {}, [](const Value& record) { return record["end_time"].toInt64(); });
}

// --- The market, and the check for what has ended

void CollectionsManager::setMarketAndInitChecking(Building& building) {
    // Takes the first market and ignores other buildings, and further markets while that one
    // lives.
    if (building.data["id"] != "market" || market_.alive()) return;
    market_ = &building;
    if (inProgress_.size() > 0) building.playState("work");
    completeFirstEnded();
    // Added after the first pass, since that pass takes the check off the timer when it completes
    // something.
    startCompletedCollectionChecking();
}

void CollectionsManager::marketRemoved() {
    market_ = nullptr;
    stopCompletedChecking();
}

void CollectionsManager::startCompletedCollectionChecking() {
    G::timeMgr->timer.add(bind(this, &CollectionsManager::completeFirstEnded));
}

void CollectionsManager::stopCompletedChecking() {
    // Removal works by an equal binding, so both the object and the method must match those that
    // were added.
    G::timeMgr->timer.remove(bind(this, &CollectionsManager::completeFirstEnded));
}

// Completes at most one collection per call. Without a market, or while visiting a friend, the
// records stay as they are and are looked at again later.
void CollectionsManager::completeFirstEnded() {
    const Ref<Building> market = market_.lock();
    if (!market || G::stateMgr->isInFriendMode()) return;
    const std::int64_t now = G::timeMgr->getCurrentTime();
    std::vector<Value>& records = inProgress_.edit();
    // An end equal to the present time counts as ended. The list is sorted, so the first match is
    // normally the one that ended earliest.
    const auto ended =
        std::ranges::find_if(records, [&](const Value& record) { return record["end_time"].toInt64() <= now; });
    if (ended == records.end()) return;

    // The id is copied because the record goes next. It is erased before anything is announced, so
    // listeners no longer find it in progress.
    const std::string id = (*ended)["id"].toText();
    records.erase(ended);
    G::c2s->completeCollections(Value::list({id}), market->getAnchor());
    ++completed_[id];
    G::questReqDispatcher->update(QuestRequirementType::COMPLETE_COLLECTION, id);
    collectionCompleted.dispatch(id);
    stopCompletedChecking();
}

// --- The way of a collection

void CollectionsManager::tradeInCollection(std::string_view id) {
    G::c2s->tradeInCollection(id);
    const Value collection = G::cnt->getData(Tables::COLLECTION, id);
    for (const Value& element : collection["elements"].items())
        G::player->add(element.text(), -1, "collect_collection");
    collectionTradedIn.dispatch();
    stopCompletedChecking();
}

void CollectionsManager::addCollectionInProgress(const Value& record) {
    // The end must be known before sorting, and the list sorted before listeners ask for the first
    // to complete.
    setEndTime(record);
    inProgress_.push(record);
    sortByEnd();
    newCollectionInProgress.dispatch();
}

void CollectionsManager::collectionSpeededUp(std::string_view id) {
    if (Value record = getCollectionInProgress(id); record.isObject()) {
        // An end of 0 has passed by any present time. No sorting is needed, as the search goes by
        // end time and finds the record even behind ones still running.
        record.set("trading_start_time", 0);
        record.set("end_time", 0);
    }
    completeFirstEnded();
}

// Counts collected rewards, apart from `completed_`, which goes up when the time has run out.
void CollectionsManager::updateCollectionCounter(std::string_view id) {
    if (Value counter = ArrayUtil::find(collected_, "id", id); counter.isObject())
        counter.set("count", counter["count"].toInt() + 1);
    else
        collected_.push({{"id", id}, {"count", 1}});
}

// --- Questions

Value CollectionsManager::getCollectionInProgress(std::string_view id) const {
    return ArrayUtil::find(inProgress_, "id", id);
}

// Reads the counter of collected rewards, so a collection whose rewards still wait is not
// included.
int CollectionsManager::getCollectionCompleteCount(std::string_view id) const {
    return ArrayUtil::find(collected_, "id", id)["count"].toInt();
}

Value CollectionsManager::getPlayersSetStatistics(std::string_view id) const {
    const auto entry = completed_.find(id);
    if (entry == completed_.end()) return {{"id", G::cfg->getPlayerId()}, {"count", 0}};
    return {{"id", G::cfg->getPortalPlayerId()}, {"count", entry->second}};
}

// Replaces the earlier statistics as a whole. Entries are pairs: ["7", 2] becomes a count of 2
// under "7".
void CollectionsManager::updateFriendsStatistics(const Value& statistics) {
    friendsStatistics_ = Value::object();
    for (const Value& entry : statistics.items()) friendsStatistics_.set(entry[0].toText(), entry[1]);
    friendStatisticsUpdated.dispatch();
}

}  // namespace fern
