/*
 * Keeps the list of neighbours and works out from it which friend slots are free and which locked
 * ones are worth showing. init() fills the list from the player state, and the friends of the
 * social network are merged in when their callback fires. addNeighbour and removeNeighbour change
 * the list at once but leave levels, locks, slots and listeners, in that order, to the next frame.
 * Static functions that need the records reach them through G::partnerMgr.
 */
#include "social/Friends.h"

#include <algorithm>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "social/Facebook.h"
#include "social/neighbours/FacebookFriendBehaviour.h"
#include "social/PartnerManager.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

// Compares ids as text, because occupiedSlot is a string. It serves both for neighbours in a slot
// and for freed slots waiting in recycledSlots_.
bool occupies(const Friends::List& records, const Value& slot) {
    const std::string id = slot["id"].toText();
    return std::ranges::any_of(records, [&](const auto& record) { return record->occupiedSlot == id; });
}

}  // namespace

// Needs G::partnerMgr to be there; getNeighboursBaseIds tests for it before it calls this.
Friends& Friends::store() { return *G::partnerMgr->friends; }

// --- Building the list

void Friends::init() {
    // Binding an account may bring another village, with neighbours of its own.
    const std::string owner = G::playerState["server_player_id"].toText();
    if (!friendBehaviour_ || owner != ownerId_) {
        ownerId_ = owner;
        build();
    } else {
        // Who became a neighbour while the link was broken stands in the new state only, and so does who has really
        // been hired or asked.
        for (const Value& entry : G::playerState["neighbours_info"].items())
            if (const Ref<FriendData> neighbour = getNeighbourById(entry["id"].toText())) neighbour->takeDeeds(entry);
        const std::size_t known = neighbours_.size();
        // Lets addNonPortalNeighbours read the new state. The freed slots have to go first, since
        // that state lists its own and they are appended without a check for duplicates.
        hasReadPlayerState_ = false;
        recycledSlots_.clear();
        addNonPortalNeighbours();
        // The list can only have grown here, so a larger size means newcomers, whose levels may
        // still have to be asked for. Locks and slots are brought up to date at once either way.
        if (neighbours_.size() > known) refreshNextFrame();
        recheckLocks();
        updateEmptySlots();
    }
    quorvelData_->setName(G::cnt->getLockit(G::cnt->getParameter("system_friend_name_text_id")));
    G::unlockMgr->unlocksChanged.add(bind(this, &Friends::updateEmptySlots));
}

// The friends of the social network follow, if it answers.
void Friends::build() {
    neighbours_.clear();
    recycledSlots_.clear();
    hasReadPlayerState_ = false;
    addTutorData();
    addNonPortalNeighbours();
    updateFriendLevelsAndLocks();
    friendBehaviour_ = make<FacebookFriendBehaviour>(bind(this, &Friends::setNeighboursAndPortal));
    // friendBehaviour_ is assigned before this call, so a callback that runs inside init() already
    // finds it.
    friendBehaviour_->init();
}

void Friends::addTutorData() {
    quorvelData_ = FacebookFriendBehaviour::getNeighbourData(TUTOR_ID);
    quorvelData_->avatar = G::cnt->getParameter("quorvel_avatar").toText() + ".png";
    quorvelData_->level = G::cnt->getParameter("quorvel_level").toInt();
}

// Once for each player state: from then on the list is newer.
void Friends::addNonPortalNeighbours() {
    // The flag is read and set in one step, so a second call returns until build() or init()
    // clears it. A second reading would add each freed slot again.
    if (std::exchange(hasReadPlayerState_, true)) return;
    for (const Value& entry : G::playerState["neighbours_info"].items()) {
        const std::string id = entry["id"].toText();
        if (id == EMPTY_SLOT)
            recycledSlots_.push_back(make<FriendData>(entry));
        else if (id != TUTOR_ID && !getNeighbourById(id))
            neighbours_.push_back(make<FriendData>(entry));
    }
}

// Friends of the network come first and give up their slots; what is known of them already stays.
void Friends::setNeighboursAndPortal() {
    List list;
    for (const auto& social : friendBehaviour_->getNeighbours()) {
        // A friend who is a neighbour already moves to the front with the same record, so hires
        // and times survive. With A, B, C in the list and C, D from the network, the result is C,
        // D, A, B. Clearing occupiedSlot makes C's slot available to others.
        const Ref<FriendData> known = getNeighbourById(social->id);
        std::erase(neighbours_, known);
        list.push_back(known ? known : social);
        list.back()->occupiedSlot.clear();
    }
    neighbours_.insert(neighbours_.begin(), list.begin(), list.end());
    addNonPortalNeighbours();
    updateFriendLevelsAndLocks();
}

// Until that frame emptyFriendSlots_ still describes the list before the change, which is why
// giveSlot checks the slots again.
void Friends::refreshNextFrame() { G::enterFrame.addOnce(bind(this, &Friends::updateFriendLevelsAndLocks)); }

// Locks come before slots, because updateEmptySlots asks the unlock manager about each unoccupied
// row, and listeners come last, so that they find finished lists. The levels asked for here are
// taken in by updateNeighboursLevels.
void Friends::updateFriendLevelsAndLocks() {
    Value unknown = Value::list();
    for (const std::string& id : getNeighboursBaseIds(friendWithoutLvl)) unknown.push(id);
    G::c2s->getLevelInfo(unknown);
    recheckLocks();
    updateEmptySlots();
    onNeighbourChanged.dispatch();
}

void Friends::recheckLocks() {
    G::unlockMgr->playerLevelChangeUpdate();
    G::unlockMgr->updateFriendCountLocks();
}

// Sorts the unoccupied rows: those without a lock are free, those behind a quest are all shown,
// and of those behind a level only the lowest is. With level locks of 12, 8 and 15 only the row
// for 8 is kept, and on a tie the earlier row wins. Rows with another kind of lock appear in
// neither list.
void Friends::updateEmptySlots() {
    emptyFriendSlots_.clear();
    displayedLockedSlots_.clear();
    Value nextByLevel;
    int lowestLevel = 0;
    const Value slots = G::cnt->getTable(Tables::FRIEND_SLOTS);
    for (Value slot : slots.items()) {
        if (occupies(neighbours_, slot)) continue;
        slot.set("isRecycled", occupies(recycledSlots_, slot));
        const Value lock = G::unlockMgr->isLocked(slot);
        if (lock.isNothing()) {
            emptyFriendSlots_.push_back(slot);
        } else if (lock["type"] == "quest_done") {
            displayedLockedSlots_.push_back(slot);
        } else if (lock["type"] == "level" && (nextByLevel.isNothing() || lock["value"].toInt() < lowestLevel)) {
            nextByLevel = slot;
            lowestLevel = lock["value"].toInt();
        }
    }
    // The level slot goes in front of the quest slots, an order that getEmptySlots passes on after
    // the free ones.
    if (nextByLevel.isObject()) displayedLockedSlots_.insert(displayedLockedSlots_.begin(), nextByLevel);
}

// --- Questions

bool Friends::allIdsFilter(const FriendData& data) { return data.id != G::cfg->getPlayerId() && data.id != TUTOR_ID; }

// Level 0 stands for a level that is not known yet.
bool Friends::friendWithoutLvl(const FriendData& data) { return allIdsFilter(data) && data.level == 0; }

std::vector<std::string> Friends::getNeighboursBaseIds(Filter filter) {
    std::vector<std::string> ids;
    if (!G::partnerMgr) return ids;  // the first locks are read before the neighbours
    // An id that occurs twice is listed once, at its first place, so getNeighboursCount counts ids
    // and not records.
    for (const auto& neighbour : store().neighbours_)
        if (filter(*neighbour) && std::ranges::find(ids, neighbour->id) == ids.end()) ids.push_back(neighbour->id);
    return ids;
}

int Friends::getNeighboursCount() { return int(getNeighboursBaseIds(allIdsFilter).size()); }

// Only the list is copied. The records are those of the store, so a change to one is seen
// everywhere, whereas getQuorvelCopy clones the record.
Friends::List Friends::getNeighboursCopy() { return store().neighbours_; }

Ref<FriendData> Friends::getQuorvelCopy() { return store().quorvelData_->clone(); }

std::vector<Value> Friends::getEmptySlots() {
    std::vector<Value> slots = store().emptyFriendSlots_;
    slots.insert(slots.end(), store().displayedLockedSlots_.begin(), store().displayedLockedSlots_.end());
    return slots;
}

int Friends::getEmptySlotsCount() { return int(store().emptyFriendSlots_.size()); }

Ref<FriendData> Friends::getFriendData(std::string_view id) {
    if (id == TUTOR_ID) return quorvelData_;
    // Waits for the login because partnerId is empty before it, and the record would carry an
    // empty id.
    if (!playerData_ && G::facebook->isLoggedIn())
        playerData_ = make<FriendData>(Value{{"id", G::facebook->partnerId}});
    if (playerData_ && playerData_->id == id) return playerData_;
    const Ref<FriendData> neighbour = getNeighbourById(id);
    // The result is never null, but a blank record is not stored, so what is written to it is lost
    // to the next caller.
    return neighbour ? neighbour : make<FriendData>();
}

Ref<FriendData> Friends::getNeighbourById(std::string_view id) const {
    for (const auto& neighbour : neighbours_)
        if (neighbour->id == id) return neighbour;
    return nullptr;
}

// --- Neighbours come and go

void Friends::addNeighbour(std::string_view id) {
    if (getNeighbourById(id) || id == G::cfg->getPlayerId() || id == G::facebook->partnerId) return;
    const Ref<FriendData> newcomer = FriendData::getEmptyFriendData(id);
    giveSlot(*newcomer);
    G::orboIntegration->report("ce_add_friend", {"in-game"});
    neighbours_.push_back(newcomer);
    refreshNextFrame();
}

// A freed slot hands on its energy and times, so that changing neighbours gains nothing.
void Friends::giveSlot(FriendData& newcomer) {
    for (const Value& slot : emptyFriendSlots_) {
        // Unused slots go first. Occupation is checked again because the free list is a frame
        // behind: with slots 2 and 3 free, two neighbours added in one frame would otherwise both
        // get 2.
        if (slot["isRecycled"].isTrue() || occupies(neighbours_, slot)) continue;
        newcomer.occupiedSlot = slot["id"].toText();
        return;
    }
    if (recycledSlots_.empty()) return;
    // The slot freed longest ago in this list goes first, and it leaves the list so that its
    // energy and times are handed on once.
    const Ref<FriendData> before = recycledSlots_.front();
    recycledSlots_.erase(recycledSlots_.begin());
    newcomer.occupiedSlot = before->occupiedSlot;
    newcomer.energy = before->energy;
    newcomer.lastEnergyReplenishTime = before->lastEnergyReplenishTime;
    newcomer.lastRequestTime = before->lastRequestTime;
}

void Friends::removeNeighbour(std::string_view id) {
    const Ref<FriendData> leaving = getNeighbourById(id);
    if (!leaving) return;
    // Erased before removeFromBuilding, which collects the coworkers from neighbours_ and must not
    // find the leaver among them. The hires are cleared only after it, as it still asks the record
    // for its work place.
    std::erase(neighbours_, leaving);
    removeFromBuilding(*leaving);
    leaving->hiredInBuildings.clear();
    recycledSlots_.push_back(leaving);
    G::c2s->removeNeighbour(leaving->id);
    refreshNextFrame();
}

void Friends::removeFromBuilding(const FriendData& employee) const {
    if (G::stateMgr->isInFriendMode())
        return;  // the buildings on screen are the host's; the server sees to the player's
    const std::string workPlace = employee.getWorkPlace();
    const Ref<Building> building = refCast<Building>(G::bldgsUtil->getBuilding(workPlace, false));
    if (!building) return;
    std::vector<std::string> coworkers;
    for (const auto& neighbour : neighbours_)
        if (neighbour->getWorkPlace() == workPlace) coworkers.push_back(neighbour->id);
    building->removeEmployee(employee.id, coworkers);
}

// --- What becomes known of them

void Friends::updateNeighboursLevels(const Value& rows) {
    for (const Value& row : rows.items()) {
        const Ref<FriendData> neighbour = getNeighbourById(row["user_id"].toText());
        if (!neighbour) continue;
        // The text "undefined" in place of a level drops the neighbour. The record is not
        // recycled, so its slot simply counts as unoccupied.
        if (row["level"].text() == "undefined")
            std::erase(neighbours_, neighbour);
        else
            neighbour->updateData(row);
    }
    // Does not go through updateFriendLevelsAndLocks, which would at once ask again for every
    // level that is still 0.
    updateEmptySlots();
}

void Friends::updateFriendEnergy(std::string_view visitedId) {
    if (visitedId.empty()) return;
    const Ref<FriendData> host = visitedId == TUTOR_ID ? store().quorvelData_ : store().getNeighbourById(visitedId);
    if (!host) return;
    host->energy = G::player->getCharacteristic("energy");
    // Turns the time left into the moment of the last replenishment. At 10000 with 90 seconds left
    // of a 300 second timeout this gives 9790, that is 210 seconds ago.
    host->lastEnergyReplenishTime = G::timeMgr->getCurrentTime() + G::energyUtil->energySecondsLeftToReplenish -
                                    G::cnt->getParameter("pez_regeneration_timeout").toInt64();
}

void Friends::friendHired(std::string_view friendId, std::string_view buildingId) {
    for (const auto& neighbour : store().neighbours_)
        if (neighbour->id == friendId) neighbour->hiredInBuildings.emplace_back(buildingId);
}

// Goes through all neighbours and removes every occurrence of the building, since friendHired
// appends without looking for an earlier entry.
void Friends::freeEmployees(std::string_view buildingId) {
    for (const auto& neighbour : store().neighbours_) std::erase(neighbour->hiredInBuildings, buildingId);
}

// This time stays with the slot when the neighbour is replaced, see giveSlot.
void Friends::updateRequestTimestamp(std::string_view friendId) {
    for (const auto& neighbour : store().neighbours_)
        if (neighbour->id == friendId) neighbour->lastRequestTime = G::timeMgr->getCurrentTime();
}

}  // namespace fern
