/*
 * Runs each journey in two halves. changeVillage and returnHome shut down what belongs to the
 * present village and raise the loader panel; a timer then runs leaveForFriend or leaveForHome,
 * which destroy the village and ask the server for the next. completeFriendVillageLoading takes
 * the panel away, and listeners of villageInited do what must wait for the finished village.
 * Meanwhile loadingVillage bars a second journey.
 */
#include "social/VisitManager.h"

#include <algorithm>

#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/village/RespawnManager.h"
#include "economy/village/SquirrelManager.h"
#include "friends/visits/MobileFriendVillageLoaderPopup.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "platform/run/Timer.h"
#include "platform/stage/Stage.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/Facebook.h"
#include "social/Friends.h"
#include "social/visits/VisitMacro.h"
#include "world/camera/ShowArrow.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/tasks/QueueManager.h"

namespace fern {

namespace {

constexpr std::int64_t day = 86400;
constexpr double departureMilliseconds = 500;

// Turns a list of [id, time] pairs into a map. A negative time becomes 0, which arriveAtFriend
// reads as a friend never visited; if an id occurs twice, the later pair wins.
VisitManager::Times timesOf(const Value& pairs) {
    VisitManager::Times times;
    for (const Value& pair : pairs.items()) times[pair[0].toText()] = std::max<std::int64_t>(pair[1].toInt64(), 0);
    return times;
}

void listenToTouchesOnArrival() {
    G::mapBuilder->villageInited.addOnce(bind(G::inputMgr, &UserInputManager::addListeners));
}

}  // namespace

VisitManager::VisitManager()
    : friendsVisits(timesOf(G::playerState["visited_friends"])),
      helpPostsTimes_(timesOf(G::playerState["posted_help"])) {
    G::c2s->gameWillReload.addOnce(bind(this, &VisitManager::clean));
}

VisitManager::~VisitManager() = default;

// Ends any journey when the game is about to reload. As loadingVillage is false afterwards, a
// departure to a friend that still fired would stop at the top of leaveForFriend.
void VisitManager::clean() {
    departure_ = nullptr;
    friendVisitedCallback = nullptr;
    visiteeId.clear();  // the energy that the next session brings is the player's own
    G::gui->topPanel->deactivateFriendVisitMode();
    G::gui->bottomPanel->deactivateFriendVisitMode();
    removeFriendVillageLoaderPopup();
    G::inputMgr->addListeners();
    loadingVillage = false;
}

bool VisitManager::isAway() const { return G::stateMgr->isInFriendMode() || loadingVillage; }

void VisitManager::onceAtHome(const Callback<>& action) { isAway() ? returnedHome.addOnce(action) : action(); }

// --- To a friend

void VisitManager::changeVillage(std::string_view friendId) {
    listenToTouchesOnArrival();
    G::queueMgr->cancelQueue();
    // Asking again for the village that was asked for last changes nothing, whether it is on
    // screen or still on its way.
    if (lastVisiteeId_ == friendId || loadingVillage) return;

    // While the village is still the player's, so that the rest of the help counts as at home.
    for (const Ref<VisitMacro>& macro : sortedMacros) macro->finishAtOnce();
    G::showArrow->removeArrow();
    G::inputMgr->removeListeners();
    G::popwMgr->leaveVillage();
    // This must be set before the departure timer ends, because leaveForFriend gives up when it
    // finds it false.
    loadingVillage = true;
    G::squirrels->stopChecking();
    G::energyUtil->leaveVillage();
    // The loader panel takes its friend from visiteeId, so the id has to be in place before the
    // panel is made.
    lastVisiteeId_ = visiteeId = friendId;
    if (!G::stateMgr->isInFriendMode()) G::stateMgr->activateFriendVisitMode();
    G::enemiesMgr->storeEnemies();
    G::respawnMgr->suspendRespawning();
    addFriendVillageLoaderPopup();
    oncePanelStands(bind(this, &VisitManager::leaveForFriend));
}

void VisitManager::leaveForFriend() {
    // A reload may have run clean while the timer was counting; visiteeId would then be empty and
    // there is nobody to visit.
    if (!loadingVillage) return;
    G::gameMgr->destroyVillage(false);
    G::c2s->visitFriend(visiteeId);
    G::stateMgr->activateFriendVisitMode();
    G::c2s->requestEnergyInfo(visiteeId);
    G::squirrels->stopChecking();
    stopAndHideMacros();
}

void VisitManager::completeFriendVillageLoading() {
    loadingVillage = false;
    removeFriendVillageLoaderPopup();
    if (G::stateMgr->isInFriendMode()) arriveAtFriend();
}

void VisitManager::arriveAtFriend() {
    const std::int64_t now = G::timeMgr->getCurrentTime();
    // The exchange stores the new time and gives back the old one, which is 0 for a friend not yet
    // in the map. After a visit at 20000, one at 100000 is only 80000 later, less than 86400, so
    // there is no quest update and no popup. The stored time still moves on, so the day counts
    // from the latest visit.
    const std::int64_t last = std::exchange(friendsVisits[visiteeId], now);
    if (now - last > day) {
        G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "visit_friend");
        G::popwMgr->addPopup(PopupEnum::FRIEND_VISIT_POPUP, {visiteeId, last == 0});
    }
    // Handing the callback over empties the member, so it serves this one arrival and no later
    // one.
    G::mapBuilder->villageInited.addOnce(std::exchange(friendVisitedCallback, nullptr));
    G::eventBus->dispatchEvent(make<VillageVisitedEvent>(lastVisiteeId_));
}

// --- Home

void VisitManager::returnHome() {
    if (loadingVillage) return;  // the map that is on its way would be taken for the player's
    G::popwMgr->leaveVillage();
    G::energyUtil->leaveVillage();
    loadingVillage = true;
    addFriendVillageLoaderPopup(true);
    G::inputMgr->removeListeners();
    listenToTouchesOnArrival();
    G::queueMgr->cancelQueue();
    G::vllgrsMgr->destroyVillagers();
    G::showArrow->removeArrow();
    G::c2s->requestEnergyInfo();
    G::gameMgr->resetLayers();
    G::gui->topPanel->updateEnergyBar();
    oncePanelStands(bind(this, &VisitManager::leaveForHome));
    // The id is cleared last because the panel made above is still given the friend who is being
    // left.
    visiteeId.clear();
}

void VisitManager::leaveForHome() {
    G::gameMgr->destroyVillage(false);
    // The mode has to change before the map arrives: completeFriendVillageLoading goes by it and
    // would otherwise record the player's own village as a visit to a friend.
    G::stateMgr->leaveVillage();
    G::gui->topPanel->deactivateFriendVisitMode();
    G::c2s->getMap();
    G::mapBuilder->villageInited.addOnce(bind(this, &VisitManager::arriveAtHome));
    // With the player's own id here, changeVillage accepts the friend who has just been left.
    lastVisiteeId_ = G::cfg->getPortalPlayerId();
    G::c2s->requestEnergyInfo();
}

// Runs what onceAtHome has put off, then asks for the help of visitors. With a Facebook login that
// request goes out at once; without one it depends on the quest named in the content parameters.
void VisitManager::arriveAtHome() {
    returnedHome.dispatch();
    G::popwMgr->comeHome();
    G::facebook->isLoggedIn() ? G::c2s->sendVisitorMacrosRequest() : sendVisitorMacrosIfPossible();
}

// --- The panel between two villages

void VisitManager::addFriendVillageLoaderPopup(bool goesHome) {
    // The pictures mark the panel as taken before the panel itself exists, so a second call cannot
    // add a second blocker.
    if (panelPictures_) return;
    G::popwMgr->addBlockerToStage();
    panelPictures_ = MobileFriendVillageLoaderPopup::preparePictures(bind(this, [this, friendId = visiteeId, goesHome] {
        friendLoaderPopup_ = make<MobileFriendVillageLoaderPopup>(friendId, goesHome);
        G::stage->addChild(friendLoaderPopup_);
    }));
}

void VisitManager::removeFriendVillageLoaderPopup() {
    if (!std::exchange(panelPictures_, nullptr)) return;
    G::popwMgr->removeBlockerFromStage();
    const auto panel = std::exchange(friendLoaderPopup_, nullptr);
    // The village may be ready before the pictures are; then there was a blocker to lift but there
    // is no panel to remove.
    if (!panel) return;
    panel->remove();  // with its sound
    panel->destroy();
}

// Runs the given half of the journey once, after 500 ms, which gives the panel time to appear
// before the village behind it is torn down. The member keeps the timer until the next departure
// or a reload.
void VisitManager::oncePanelStands(const Callback<>& leave) {
    departure_ = make<platform::Timer>(departureMilliseconds, 1);
    departure_->completed.add(leave);
    departure_->start();
}

// --- In a friend's village

std::string VisitManager::getNextFriendToVisit() const {
    Friends::List round = Friends::getNeighboursCopy();
    std::ranges::stable_sort(round, FriendData::levelComparator);
    // Quorvel is added after the sort and so leads the round whatever the levels are.
    round.insert(round.begin(), Friends::getQuorvelCopy());
    // The present host stays even when nothing is left to do there, since the next friend is
    // counted from their place.
    std::erase_if(round,
                  [&](const Ref<FriendData>& host) { return !host->isActionAvailable() && host->id != visiteeId; });

    // In a round of A, B and C with C as host, (2 + 1) % 3 is 0 and A comes next. A round of one,
    // or a host who is not in it, gives the empty string.
    for (std::size_t i = 0; round.size() > 1 && i < round.size(); ++i)
        if (round[i]->id == visiteeId) return round[(i + 1) % round.size()]->id;
    return {};
}

const std::vector<std::string>& VisitManager::getAvailableFriendActions() {
    // The table is read at the first call and its ids are kept for later ones.
    if (availableActions_.empty()) {
        const Value rows = G::cnt->getTable(Tables::FRIEND_SETTLEMENT_ACTIONS);
        for (const Value& row : rows.items()) availableActions_.push_back(row["id"].toText());
    }
    return availableActions_;
}

bool VisitManager::isVisitingQuorvelVillage() const {
    return G::stateMgr->isInFriendMode() && visiteeId == Friends::TUTOR_ID;
}

void VisitManager::getExtraVisitAwards() const { G::c2s->getExtraVisitAwards(visiteeId); }

void VisitManager::postHelpFeed() {
    const std::int64_t now = G::timeMgr->getCurrentTime();
    if (std::int64_t& last = helpPostsTimes_[visiteeId]; now - last > day) last = now;
}

// --- The help of visitors

void VisitManager::sendVisitorMacrosIfPossible() const {
    if (G::questMgr->isQuestCompleted(G::cnt->getParameter("last_no_macros_quest").toText()))
        G::c2s->sendVisitorMacrosRequest();
}

void VisitManager::initVisitMacros() {
    // The old macros go first, so that a repeated call does not double them. If there is no raw
    // data, the list stays empty and macrosInited is not dispatched.
    stopAndHideMacros();
    if (visitMacrosRawData.isNothing()) return;
    for (const Value& visitor : visitMacrosRawData.items()) {
        std::vector<Ref<Tile>> tiles;
        // A missing coordinate counts as -1. Places for which getTile gives nothing are left out,
        // and a visitor without a single tile gets no macro, so a VisitMacro made here has at
        // least one.
        for (const Value& place : visitor["macros"].items())
            if (const Ref<Tile> tile = G::getTile(place["x"].toInt(-1), place["y"].toInt(-1))) tiles.push_back(tile);
        if (!tiles.empty()) sortedMacros.push_back(make<VisitMacro>(std::move(tiles), visitor["player_id"].toText()));
    }
    macrosInited.dispatch();
}

void VisitManager::showMacroMarkers() {
    if (isAway()) return;
    for (const Ref<VisitMacro>& macro : sortedMacros) macro->showMacroMarker();
}

void VisitManager::stopAndHideMacros() {
    // The list is emptied before the first macro is stopped, so anything that stopping sets off
    // can change sortedMacros without disturbing this loop.
    for (const Ref<VisitMacro>& macro : std::exchange(sortedMacros, {})) macro->stopAndHide();
}

}  // namespace fern
