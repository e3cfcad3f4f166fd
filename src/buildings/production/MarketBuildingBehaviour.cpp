/*
 * Sends traded collections off by balloon and hands out the rewards when it returns. A trade
 * starts a bar, the full bar sends the balloon, and its departure lets the manager look for
 * completed collections. A completed one joins the queue waiting_, brings the balloon back and is
 * collected by a click. isBusy_ blocks clicks while the bar runs or the balloon moves.
 */
#include "buildings/production/MarketBuildingBehaviour.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/Player.h"
#include "gui/IndicatorIcon.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/VekProgressBar.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "world/GameManager.h"

namespace fern {

namespace {

using Market = MarketBuildingBehaviour;

constexpr int sendingText = 1812;
constexpr int friendIsNeededText = 6003;

constexpr int barFull = 100, barStep = 2;

}  // namespace

Market::MarketBuildingBehaviour() = default;
MarketBuildingBehaviour::~MarketBuildingBehaviour() = default;

void Market::onCompletion(Building& building) {
    init(building);
    setState(Building::getIdleBuildingState());
}

// The manager comes last: it may announce a collection at once.
void Market::setState(const Value& state) {
    Building& building = owner();
    // Rebuilt from the saved ids, oldest first. With rewards waiting, the balloon is shown on the
    // ground without a flight.
    waiting_.clear();
    for (const Value& id : state["data"].items()) waiting_.push_back(id.toText());
    if (hasRewardsToCollect()) {
        showSignAtHome(IndicatorIcon::GET_REWARDS_BALOON);
        balloon_->showLanded(building.getPosition());
    }
    building.callOnPositionUpdate(bind(this, &Market::placeBar));

    // Marks that the callbacks below are registered, so that destroy undoes them once and does
    // nothing for a market that was never opened.
    isOpen_ = true;
    CollectionsManager& collections = *G::collectionsManager;
    collections.collectionTradedIn.add(bind(this, &Market::startSending));
    collections.collectionCompleted.add(bind(this, &Market::onCollectionCompleted));
    collections.setMarketAndInitChecking(building);
}

void Market::destroy() {
    if (!std::exchange(isOpen_, false)) return;
    CollectionsManager& collections = *G::collectionsManager;
    collections.collectionTradedIn.remove(bind(this, &Market::startSending));
    collections.collectionCompleted.remove(bind(this, &Market::onCollectionCompleted));
    collections.marketRemoved();
    removeBar();
    balloon_->hide();
    isBusy_ = false;
}

void Market::performBuildingAction() {
    if (isBusy_) return;
    if (hasRewardsToCollect()) return collectRewards();
    G::popwMgr->addPopup(PopupEnum::MARKET_POPUP);
}

bool Market::canRemoveFriend() const {
    // Friends must stay while rewards wait or a collection is still on its way.
    return !hasRewardsToCollect() && G::collectionsManager->getCollectionFirstToComplete().isNothing();
}

std::string Market::friendRemovalForbiddenText() const { return G::cnt->getLockit(friendIsNeededText); }

// --- Sending. The bar creeps until the server has confirmed the trade, and then runs.

void Market::startSending() {
    // A bar left over from an earlier trade would keep its callbacks, so it goes first.
    removeBar();
    isBusy_ = true;
    owner().playState(BuildingsStates::COMPLETED);
    progress_ = 0;
    progressBar_ =
        VekProgressBar::getProgressBar(ProgressbarStyle::WORK, 162, 24, 0, 0, barFull, G::cnt->getLockit(sendingText));
    placeBar();
    G::gameMgr->addProgressBarToLayer(progressBar_);
    G::timeMgr->timer.add(bind(this, &Market::fillBarSlowly));
    G::collectionsManager->newCollectionInProgress.addOnce(bind(this, &Market::onTradeConfirmed));
}

void Market::placeBar() {
    // Also called whenever the building moves, mostly with no bar showing.
    if (progressBar_) progressBar_->node->setPosition(owner().getGuiX(), owner().getGuiY());
}

void Market::fillBarSlowly() {
    // Adds 2 per timer tick and stops at 100, so after 50 ticks a full bar simply waits for the
    // confirmation.
    progress_ = std::min(progress_ + barStep, barFull);
    progressBar_->setValue(progress_);
}

void Market::onTradeConfirmed() {
    // Only the pace changes: the bar goes on from the value it has, now per frame instead of per
    // tick.
    G::timeMgr->timer.remove(bind(this, &Market::fillBarSlowly));
    G::enterFrame.add(bind(this, &Market::fillBar));
}

void Market::fillBar() {
    // Not capped here, since passing 100 is what ends the bar. Confirmed at 40, it shows 100 on
    // the 30th frame and flies off on the 31st; confirmed at 100, it ends on the first.
    progress_ += barStep;
    if (progress_ <= barFull) return progressBar_->setValue(progress_);
    removeBar();
    balloon_->flyAway(owner().getPosition(), bind(this, &Market::onSent));
}

void Market::removeBar() {
    if (!progressBar_) return;
    // The bar may go in either phase, so the callbacks of both are removed before it is dropped.
    G::collectionsManager->newCollectionInProgress.remove(bind(this, &Market::onTradeConfirmed));
    G::timeMgr->timer.remove(bind(this, &Market::fillBarSlowly));
    G::enterFrame.remove(bind(this, &Market::fillBar));
    G::gameMgr->removeProgressBarFromLayer(progressBar_);
    std::exchange(progressBar_, nullptr)->dispose();
}

void Market::onSent() {
    balloon_->hide();
    // Cleared before the check, which may announce a collection at once. That sets the flag again
    // for the landing, and clearing it afterwards would let clicks through too early.
    isBusy_ = false;
    G::collectionsManager->startCompletedCollectionChecking();
}

// --- Coming back

void Market::onCollectionCompleted(const std::string& collectionId) {
    waiting_.push_back(collectionId);
    showSignAtHome(IndicatorIcon::GET_REWARDS_BALOON);
    // The rewards are queued already, but clicks wait until the balloon is down.
    isBusy_ = true;
    balloon_->land(owner().getPosition(), bind(this, [this] { isBusy_ = false; }));
}

void Market::collectRewards() {
    // Takes the oldest collection, one for each click. The queue must not be empty, which
    // performBuildingAction has checked.
    const std::string id = waiting_.front();
    waiting_.pop_front();
    G::popwMgr->addPopup(PopupEnum::COLLECTION_COMPLETED_POPUP, {id});
    G::c2s->getCollectionRewards(owner().getAnchor());
    G::collectionsManager->updateCollectionCounter(id);
    std::vector<Value> facts{id, G::player->getCharacteristic("level")};
    facts.push_back(OrboIntegration::formatParam(facts));
    G::orboIntegration->report("ce_collection_complete", facts);

    balloon_->hide();
    owner().playState(BuildingsStates::COMPLETED);
    // The sign stays while more rewards wait. The search for completed collections goes on only
    // once the queue is empty.
    if (hasRewardsToCollect()) return;
    owner().hudIndicator->hide();
    G::collectionsManager->startCompletedCollectionChecking();
}

}  // namespace fern
