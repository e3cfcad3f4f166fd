/*
 * Draws one friend's card in two layers with different lifetimes: the portrait is built once and
 * then hidden or shown, while the details are made anew by each build and disposed of by release.
 * Two timers keep the marks current while the card is shown: one waits for the energy to refill,
 * the other for the trade to end. Trading data set while the card is hidden is stored and drawn by
 * the next build.
 */
#include "friends/list/VillageSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/neighbours/FriendData.h"
#include "social/VisitManager.h"

namespace fern {

VillageSlot::VillageSlot(const Ref<FriendData>& data) : friendData(data), level(data->level) {}

VillageSlot::~VillageSlot() = default;

void VillageSlot::build() {
    if (!portrait_) {
        portrait_ = addGroup();
        addStretched(*portrait_, "card", {-width_ / 2, -height / 2, width_, height})
            ->addListener("touchTap", bind(this, [this] {
                              G::popwMgr->addPopupOnTop(PopupEnum::USER_INFO_POPUP, {friendData->id});
                          }));
        FriendParts::addFramedAvatar(*portrait_, friendData->id, {0, -38, 0.98})->setMouseEnabled(false);
    }
    portrait_->setVisible(true);

    details_ = addGroup();
    // Lets taps through to the card in the portrait beneath, which opens the popup.
    details_->setMouseEnabled(false);
    FriendParts::addLevelStar(*details_, level, {-52, 3, 0.94});
    updateEnergyMark();
    const bool isVisited = G::visitMgr && G::visitMgr->visiteeId == friendData->id;
    details_->add(
        make<MobileUserNameTextField>(friendData, isVisited ? "condition_done" : "village_name_4", width_ - 12, 34),
        {6 - width_ / 2, 22});
    updateTradingMark();
}

void VillageSlot::release() {
    // The timers go first, because onTimerFinish works on details_, which is null after this.
    G::timerMgr->remove(this);
    portrait_->setVisible(false);
    disposeChild(std::exchange(details_, nullptr));
    tradingMark_ = nullptr;
}

void VillageSlot::dispose() {
    hide();
    BaseSlot::dispose();
}

void VillageSlot::setTradingData(std::string buildingId, std::int64_t endTime) {
    tradingBuilding_ = std::move(buildingId);
    tradingEnd_ = endTime;
    if (isShown()) updateTradingMark();
}

void VillageSlot::updateEnergyMark() {
    if (friendData->isActionAvailable()) {
        details_->addImage("energy_friends_upper_bar", {-26, 77, 0.8});
        return;
    }
    // With a last refill at 1000, a timeout of 3600 and the time at 1600, the timer runs for 3000.
    const std::int64_t refill =
        friendData->lastEnergyReplenishTime + G::cnt->getParameter("pez_regeneration_timeout").toInt64();
    G::timerMgr->addObject(this, double(refill - G::timeMgr->getCurrentTime()), REPLENISH_ID);
}

void VillageSlot::updateTradingMark() {
    // New data may come while an older timer runs, and that timer would take the new mark away too
    // early.
    G::timerMgr->removeObject(this, TRADER_ID);
    details_->disposeChild(std::exchange(tradingMark_, nullptr));
    const std::int64_t secondsLeft = tradingEnd_ - G::timeMgr->getCurrentTime();
    if (secondsLeft <= 0) return;
    tradingMark_ = details_->addImage(tradingBuilding_ + "_icon", {28, 77, 0.54});
    G::timerMgr->addObject(this, double(secondsLeft), TRADER_ID);
}

void VillageSlot::onTimerFinish(int id, const Value&) {
    // If the action is still not available, this starts another wait instead of drawing the mark.
    if (id == REPLENISH_ID) return updateEnergyMark();
    details_->disposeChild(std::exchange(tradingMark_, nullptr));
}

}  // namespace fern
