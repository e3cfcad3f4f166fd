/*
 * Runs a harbour's ship through a four-state machine whose timing all comes from one number, the
 * arrival time. setState() reads an order and starts a trip; startTrip() fixes the times, puts the
 * machine into the state that fits the clock and then updates crates, record and icon. Each change
 * of state comes back through onStateChanged(), which moves the ship and corrects late timers. A
 * full ship or an expired loading wait ends in sendTrader(), which asks the server at home and
 * starts the next trip itself on a visit. init() must come first, because it makes the machine,
 * the ship and the pier.
 */
#include "buildings/harbour/TradingBuilding.h"

#include <algorithm>

#include "buildings/harbour/Pier.h"
#include "buildings/harbour/Ship.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "gui/IndicatorIcon.h"
#include "gui/Options.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "platform/run/Tween.h"
#include "publisher/OrboIntegration.h"
#include "social/Friends.h"
#include "social/VisitManager.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int cameraLead = 15;  // seconds before the arrival

std::int64_t now() { return G::timeMgr->getCurrentTime(); }
bool isVisiting() { return G::stateMgr->isInFriendMode(); }

// To the machine a timeout of 0 means "wait for a trigger".
unsigned waitOf(int seconds) { return unsigned(std::max(seconds, 1)); }

// Gives 0 when the visited player is not among the neighbours; packageIdOf() then matches only
// rows whose range starts at 0 or below.
int levelOfVisitee() {
    for (const Ref<FriendData>& neighbour : Friends::getNeighboursCopy())
        if (neighbour->id == G::visitMgr->visiteeId) return neighbour->level;
    return 0;
}

// Both ends of a row's level range count, and the first row that fits wins. With no fitting row
// the id stays empty.
std::string packageIdOf(const std::string& resource, int level) {
    const Value rows = G::cnt->getTable(Tables::TRADING_ITEMS);
    for (const Value& row : rows.items())
        if (row["item"] == resource && row["level"][0].toInt() <= level && level <= row["level"][1].toInt())
            return row["id"].toText();
    return {};
}

int countSet(const Value& times) { return int(std::ranges::count_if(times.items(), &Value::isTrue)); }

}  // namespace

TradingBuilding::TradingBuilding() = default;
TradingBuilding::~TradingBuilding() = default;

// --- Its life

void TradingBuilding::init(Building& building) {
    // onCompletion() calls init() as well, so a harbour that already has its ship must not build a
    // second machine or register its replies twice. destroy() clears ship_, after which init()
    // works again.
    if (ship_) return;
    setOwner(building);
    building.playState(BuildingsStates::WORK);

    id_ = building.id;
    row_ = G::cnt->getData(Tables::TRADING_BUILDINGS, id_);
    arrivalSeconds_ = std::max(row_["state_after_finish"][1][1].toInt(), 0);
    // The return duration includes the approach: 300 seconds with an approach of 60 leave 240 at
    // sea. A duration shorter than the approach gives 0, not a negative time.
    sailingSeconds_ = std::max(row_["return_duration"].toInt(), arrivalSeconds_) - arrivalSeconds_;
    loadSeconds_ = std::max(row_["load_time"].toInt(), 0);

    building.dfa = make<DFA>(std::vector<std::string>{MOVING, ARRIVING, LOADING, WAITING});
    building.dfa->addTransition(MOVING, MOVING, ARRIVING, waitOf(sailingSeconds_))
        .addTransition(ARRIVING, ARRIVING, LOADING, waitOf(arrivalSeconds_))
        .addTransition(LOADING, LOADING, WAITING, waitOf(loadSeconds_))
        .addTransition(WAITING, WAITING, MOVING, 0);
    building.dfa->stateChanged.add(bind(this, &TradingBuilding::onStateChanged));

    ship_ =
        make<Ship>(row_, building.getAnchor(), arrivalSeconds_, bind(this, &TradingBuilding::performBuildingAction));
    pier_ = make<Pier>(building.node, building.getClip(), row_["anim_params"][5].toText());
    if (isVisiting()) getListLoadedByFriend(G::visitMgr->visiteeId);
    registerReplies();
}

void TradingBuilding::onCompletion(Building& building) {
    init(building);
    G::orboIntegration->report("ce_ship_first_ship_arrived", {G::player->getCharacteristic(GameEnum::LEVEL)});
    G::c2s->getTraderInfo(tile());
}

// The pending sendTrader() and the camera's callbacks are bound to this object, so they have to go
// before it does. ship_ and pier_ are emptied before their last calls run, so a second destroy()
// stops at the first line.
void TradingBuilding::destroy() {
    if (!ship_) return;
    G::dispatcher->dispatchMgr->unregisterAll(id_);
    G::enterFrame.remove(bind(this, &TradingBuilding::sendTrader));
    stopCameraFollow();
    std::exchange(ship_, nullptr)->remove();
    std::exchange(pier_, nullptr)->showCrates(0);
    items_.clear();

    onLockStatusChanged.removeAll();
    onItemListLoaded.removeAll();
    for (auto* signal : {&friendAskedSignal, &onItemLoadedByFriend}) signal->removeAll();
    for (auto* signal :
         {&onItemsListLoadedByFriend, &onRankingInfoLoaded, &onGlobalRankingPageLoaded, &onFriendsRankingPageLoaded})
        signal->removeAll();
}

void TradingBuilding::performBuildingAction() {
    G::popwMgr->addPopup(PopupEnum::HARBOUR_SHIP_POPUP, {Ref<TradingBuilding>(this)});
}

// --- Trips

void TradingBuilding::setState(const Value& state) {
    // A saved state is a list of pairs, with the arrival in the first and the crates in the
    // second. A message from the server has named fields, and its "start_loading" is taken as the
    // arrival time.
    const Value& saved = state["data"];
    const Value crates = saved.isList() ? saved[1][1] : state["items"];
    const Value arrival = saved.isList() ? saved[0][1] : state["start_loading"];
    // The old crates are kept for the loop below: after speedUp() the loaded ones replace their
    // namesakes in the new order. recordArrival() clears speededUp_, so at home this happens for
    // one answer only.
    const std::vector<TradingItem> before = std::exchange(items_, {});
    for (const Value& crate : crates.items()) items_.push_back(TradingItem::read(crate));
    // The answer to a hurried ship brings no new order, and knows nothing of what has been loaded since.
    if (speededUp_)
        for (const TradingItem& crate : before)
            if (TradingItem* item = crate.loaded ? findItem(crate.index) : nullptr) *item = crate;
    startTrip(arrival.toUnsigned());
}

// The order matters: enterCorrectState() chooses the state from the times that setupNewTimes() has
// just set, and onCargoChanged() shows crates according to that state. Being late in the sequence,
// it can also send off at once a ship whose crates all arrive loaded.
void TradingBuilding::startTrip(std::int64_t arrival) {
    G::enterFrame.remove(bind(this, &TradingBuilding::sendTrader));  // that was meant for the last ship
    findPackageIds();
    isNewTraderRequested_ = false;
    isItemsListLoaded_ = true;
    setupNewTimes(arrival);
    enterCorrectState();
    onItemListLoaded.dispatch();
    onItemListLoaded.removeAll();

    if (!isVisiting()) recordArrival();
    findPackageIds();  // the recorded level may be another now
    onCargoChanged();
    setupIndicator();
}

void TradingBuilding::setupNewTimes(std::int64_t arrival) {
    arrivedTime_ = arrival;
    // On a visit a trip that is already over is replaced by a new one with empty crates. With
    // arrival 1000, loading 100, sailing 240 and approach 60, a visit at 1200 finds 1100 < 1200
    // and sets the arrival to 1500 and the departure to 1600.
    if (isVisiting() && arrival + loadSeconds_ < now()) {
        arrivedTime_ = now() + sailingSeconds_ + arrivalSeconds_;
        emptyCrates();
    }
    // The departure that was in force until now moves to prevDepartTime_, by which
    // setupAnimation() decides whether a ship is still to be seen sailing off.
    prevDepartTime_ = std::exchange(departTime_, arrivedTime_ + loadSeconds_);
}

void TradingBuilding::speedUp() {
    // With exactly the approach left, enterCorrectState() picks MOVING, not ARRIVING, and
    // advanceTime() then counts the whole sailing wait as used up.
    setupNewTimes(now() + arrivalSeconds_);
    speededUp_ = true;
    enterCorrectState();
    G::c2s->speedUpTrader(tile());
}

void TradingBuilding::sendTrader() {
    if (isVisiting()) {
        emptyCrates();
        startTrip(now() + sailingSeconds_ + arrivalSeconds_);
    } else {
        // At home nothing else changes until the answer arrives through setState(). Meanwhile
        // isNewTraderRequested_ makes takesCargo() false, so no crate from a late message goes
        // onto the leaving ship.
        G::c2s->sendTrader(tile());
    }
    isNewTraderRequested_ = true;
}

// --- The machine

const std::string& TradingBuilding::state() const { return owner().dfa->getCurrentState(); }

void TradingBuilding::enterCorrectState() {
    const std::int64_t left = arrivedTime_ - now();
    // The old value is restored, not simply set to false, because a change of state can lead
    // through sendTrader() and startTrip() back into this method while an outer call is still
    // catching up.
    const bool wasCatchingUp = std::exchange(isCatchingUp_, true);
    // With an approach of 60 seconds, 60 or more left means MOVING, 59 to 1 ARRIVING, and 0 or
    // less LOADING. A trip whose loading time is over also enters LOADING, and advanceTime() takes
    // it on from there.
    owner().dfa->changeState(left <= 0 ? LOADING : left < arrivalSeconds_ ? ARRIVING : MOVING);
    isCatchingUp_ = wasCatchingUp;
    advanceTime();
}

void TradingBuilding::advanceTime() {
    // Works back from the arrival to the moment when the present state should have begun. MOVING
    // uses waitOf() because the machine waits at least one second there, even if the sailing time
    // is 0. WAITING has no timer, so there is nothing to correct.
    std::int64_t began = arrivedTime_;
    if (state() == MOVING)
        began -= arrivalSeconds_ + std::int64_t(waitOf(sailingSeconds_));
    else if (state() == ARRIVING)
        began -= arrivalSeconds_;
    else if (state() != LOADING)
        return;

    // By so much the state began later than it should have.
    const Ref<DFA> machine = owner().dfa;
    // With arrival 1000, approach 60 and sailing 240, MOVING should have begun at 700. If the
    // machine entered it at 750, it is 50 behind. The clamp keeps the result strictly between
    // FREEZE and COMPLETE, so that no clock difference can be mistaken for one of these marks.
    const std::int64_t behind =
        std::clamp<std::int64_t>(machine->getTimeoutStart() - began, DFA::FREEZE + 1, DFA::COMPLETE - 1);
    // advance() may itself change the state, which calls onStateChanged(); the flag keeps that
    // from calling advance() again in the middle of this one.
    const bool wasCatchingUp = std::exchange(isCatchingUp_, true);
    machine->advance(int(behind));
    isCatchingUp_ = wasCatchingUp;
}

void TradingBuilding::onStateChanged(const std::string&, const std::string& to) {
    if (to == WAITING) return sendTrader();
    // Listeners hear of the lock only when it flips, so going from MOVING to ARRIVING, both
    // locked, dispatches nothing.
    if (std::exchange(isUnlocked_, to == LOADING) != (to == LOADING)) onLockStatusChanged.dispatch(isUnlocked_);
    setupAnimation();
    // A wait that ran out while the game slept ends late, and the next must be shorter for it.
    if (!isCatchingUp_) advanceTime();
}

// --- What is seen

void TradingBuilding::setupAnimation() {
    if (state() == LOADING) return ship_->moor();
    if (state() == ARRIVING) {
        ship_->arriveIn(double(arrivedTime_ - now()));
        if (!isVisiting()) cameraFollow();
        return;
    }
    // From here on the ship is at sea. One that is already under way is left alone; otherwise it
    // sails off if the previous departure is recent enough, and is removed if not. Before the
    // first trip prevDepartTime_ is 0, which lies so far back that no departure is shown.
    if (ship_->isMoving()) return;
    if (double(now() - prevDepartTime_) <= ship_->departureSeconds())
        ship_->depart();
    else
        ship_->remove();
}

void TradingBuilding::cameraFollow() {
    const Callback<> again = bind(this, &TradingBuilding::cameraFollow);
    stopCameraFollow();
    // An arrival in 60 seconds gives a wait of 45, so the method calls itself again 15 seconds
    // before the ship lands. With 30 seconds or less left there is no delay and the camera may
    // move at once.
    if (const std::int64_t wait = arrivedTime_ - now() - cameraLead; wait > cameraLead) {
        Tween::delayedCall(double(wait), again, this);
        return;
    }
    if (state() == MOVING) return;
    if (G::stateMgr->isInNormalMode() && !G::popwMgr->showsWindow())
        return G::camera->animateTo(Ship::placeOf(row_["anim_params"][4], owner().getAnchor()));
    if (G::popwMgr->getCurrentPopupType() == PopupEnum::HARBOUR_SHIP_POPUP) return;
    // Something else has the screen, so the method tries again when the mode changes or the last
    // popup closes. Whichever comes first, stopCameraFollow() at the top takes both listeners off,
    // so they never pile up.
    G::stateMgr->changed.add(again);
    G::popwMgr->noMorePopups.add(again);
}

void TradingBuilding::stopCameraFollow() {
    const Callback<> again = bind(this, &TradingBuilding::cameraFollow);
    Tween::killOf(this);
    G::stateMgr->changed.remove(again);
    G::popwMgr->noMorePopups.remove(again);
}

void TradingBuilding::setupIndicator() const {
    // asked alone is not enough, since a crate that a friend has loaded keeps that mark.
    const auto needsHelp = [](const TradingItem& item) { return item.asked && !item.loaded; };
    if (isVisiting() && std::ranges::any_of(items_, needsHelp))
        return owner().hudIndicator->show(IndicatorIcon::BLUE_BOX);
    owner().hudIndicator->hide();
}

// --- Crates

void TradingBuilding::emptyCrates() {
    for (TradingItem& item : items_) item.loaded = item.asked = false;
}

void TradingBuilding::findPackageIds() {
    const int level = isVisiting() ? levelOfVisitee() : G::options->getLevelDurringArrival(id_);
    for (TradingItem& item : items_) item.packageId = packageIdOf(item.id, level);
}

// A ship without crates is full too.
void TradingBuilding::onCargoChanged() {
    const int loaded = int(std::ranges::count_if(items_, &TradingItem::loaded));
    pier_->showCrates(state() == MOVING ? 0 : loaded);
    if (loaded < int(items_.size())) return;
    // The ship leaves in the next frame, not here, so that callers can finish first:
    // loadResource() sends its loadCrate message only after this returns. addOnce and the removal
    // in startTrip() keep a full ship from being sent for the wrong trip.
    G::enterFrame.addOnce(bind(this, &TradingBuilding::sendTrader));
}

// --- The device's record, for analytics

void TradingBuilding::recordArrival() {
    // A recorded arrival of 0 means that there is no earlier ship. The margin of one sailing time
    // keeps the same ship, read again, from being reported: with sailing 240 and 1000 recorded, a
    // new arrival of 1000 reports nothing, while 1500 does. The report must come before the new
    // arrival is written below.
    const std::int64_t recorded = G::options->getTraderArrivalTimestamp(id_);
    if (recorded != 0 && recorded < arrivedTime_ - sailingSeconds_) {
        const Value record = G::options->getTrader(id_);
        const char* interest = countSet(record["shown"]) > 0 ? "checked ship content" : "ignored the ship";
        G::orboIntegration->report("ce_ship_sail_away", {countSet(record["packed"]), interest, getPackagingTime()});
    }
    G::options->setTraderArrivalTimestamp(id_, arrivedTime_, int(items_.size()), std::exchange(speededUp_, false));
}

std::int64_t TradingBuilding::getPackagingTime() const {
    const Value record = G::options->getTrader(id_);
    const auto shown = record["shown"].items(), packed = record["packed"].items();
    // std::ranges::min and max need at least one element.
    if (shown.empty() || packed.empty()) return 0;
    const std::int64_t first = std::ranges::min(shown, {}, &Value::toUnsigned).toUnsigned();
    return std::max<std::int64_t>(std::ranges::max(packed, {}, &Value::toUnsigned).toUnsigned() - first, 0);
}

}  // namespace fern
