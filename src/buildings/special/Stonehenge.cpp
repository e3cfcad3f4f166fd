/*
 * Keeps the clock of the free draw as a two-state machine on the building, EMPTY until the wait is
 * over and then CHARGED. The wait is worked out anew from the last draw and the number of menhirs,
 * so setState, draw and addMenhir all call updateState. A draw asks the server for its reward; the
 * answer goes to the oldest waiting callback, or straight to takeReward when that callback is
 * dead. init must have run first, for without the machine updateState does nothing.
 */
#include "buildings/special/Stonehenge.h"

#include "buildings/SavedTime.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/drops/DropManager.h"
#include "economy/Player.h"
#include "gui/IndicatorIcon.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"

namespace fern {

Stonehenge::Stonehenge()
    : timeout_(G::cnt->getParameter("stonehenge_cooldown_time").toInt()),
      menhirSpeedup_(G::cnt->getParameter("menhir_speedup_rate").toInt()) {}

void Stonehenge::init(Building& building) {
    setOwner(building);
    destroy();
    building.dfa = make<DFA>(std::vector<std::string>{EMPTY, CHARGED});
    // At least 1, so that the cast to unsigned never sees a negative timeout. updateState puts in
    // the time that the menhirs leave.
    building.dfa->addTransition(CHARGING, EMPTY, CHARGED, unsigned(std::max(timeout_, 1)))
        .addTransition(DRAWING, CHARGED, EMPTY, 0);
    building.dfa->stateChanged.add(bind(this, &Stonehenge::onStateChanged));
}

void Stonehenge::onCompletion(Building& building) {
    init(building);
    setState({});
}

void Stonehenge::setState(const Value& state) {
    menhirCount = std::clamp(state["data"]["menhir_count"].toInt(), 0, mostMenhirs);
    lastDrawTime_ = state["data"]["previous_draw"].toInt64();
    updateState();
}

void Stonehenge::destroy() {
    if (const Ref<Building> building = getOwner(); building && building->dfa)
        std::exchange(building->dfa, nullptr)->destroy();
}

// A flight of "Show me" may arrive when the player has opened it already.
void Stonehenge::performBuildingAction() {
    if (const Ref<MobilePopupWindow> window = window_.lock(); window && !window->isRemoved()) return;
    window_ = G::popwMgr->addPopup(PopupEnum::GACHA_POPUP, {Ref<Stonehenge>(this)});
}

// --- Charging

void Stonehenge::updateState() {
    const Ref<Building> building = getOwner();
    if (!building || !building->dfa) return;
    // With a timeout of 100, a speedup of 15 and 2 menhirs the wait is 70. If 50 have passed, the
    // machine goes to EMPTY and is advanced by 50, which leaves 20.
    const int chargingTime = timeout_ - menhirCount * menhirSpeedup_, waited = secondsSince(lastDrawTime_);
    building->getClip()->playAnimation(animationFor(menhirCount));
    if (chargingTime > 0) building->dfa->changeTransitionTimeout(CHARGING, unsigned(chargingTime));

    if (chargingTime <= 0 || waited > chargingTime) return building->dfa->changeState(CHARGED);
    building->dfa->changeState(EMPTY);
    building->dfa->advance(waited);
}

void Stonehenge::onStateChanged(const std::string&, const std::string& to) {
    if (to == EMPTY) {
        owner().playState(BuildingsStates::EMPTY);
        owner().hudIndicator->hide();
    } else if (!G::stateMgr->isInFriendMode()) {
        G::player->setCharacteristic("gacha_attempt", 0);
        owner().playState(BuildingsStates::WORK);
        owner().hudIndicator->show(IndicatorIcon::SEND_TO_WORK);
    }
}

// --- Draws

bool Stonehenge::isFreeDrawAvailable() const { return owner().isIn(CHARGED); }

bool Stonehenge::draw(const Callback<const Value&>& show) {
    // The free draw is tested first, so a charged circle never reaches the payment.
    if (!isFreeDrawAvailable() &&
        !G::player->checkAndCharge(G::cnt->getParameter("gacha_draw_cost"), "gacha", "spent_gacha"))
        return false;
    lastDrawTime_ = G::timeMgr->getCurrentTime();
    unanswered_.push_back(show);
    G::dispatcher->dispatchMgr->registerCallback(this, "gacha_reward", bind(this, &Stonehenge::onReward));
    G::c2s->requestGachaReward();
    G::player->add("gacha_attempt", 1);
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "draw_gacha");
    updateState();
    return true;
}

// Each draw has one answer, whichever windows are open by then.
void Stonehenge::onReward(const Value& data) {
    if (unanswered_.empty()) return;
    // Copied and taken off the queue before it runs, so a show that draws again adds to a queue
    // without the answered draw.
    const Callback<const Value&> show = unanswered_.front();
    unanswered_.pop_front();
    show.alive() ? show(data["rewards"][0]) : takeReward(data["rewards"][0]);
}

void Stonehenge::takeReward(const Value& reward) {
    const Value type = reward["type"];
    // A menhir's type is read by index like a list, so it has to be caught before the list case
    // drops it on the hero.
    if (isMenhir(reward)) return addMenhir();
    if (type.isList()) return G::dropMgr->dropOnHero(Value::list({reward}), "gacha_collection");
    if (!type.isText()) return;
    const bool isCollected = G::cnt->getData(Tables::RESOURCES, type)["type"] == "collection";
    G::player->add(type.text(), std::max(reward["amount"].toInt(), 0), {}, isCollected ? "" : "earned_gacha");
}

void Stonehenge::addMenhir() {
    // A sixth menhir leaves the count at 5. Below that the wait shrinks at once, even halfway
    // through charging, since it is still measured from the last draw.
    menhirCount = std::min(menhirCount + 1, mostMenhirs);
    updateState();
}

}  // namespace fern
