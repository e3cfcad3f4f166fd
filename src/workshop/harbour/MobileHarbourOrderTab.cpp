#include "workshop/harbour/MobileHarbourOrderTab.h"

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/VisitManager.h"
#include "workshop/harbour/FriendCrate.h"
#include "workshop/harbour/PlayerCrate.h"
#include "workshop/harbour/ShipmentCompletionComponent.h"
#include "world/GameState.h"

namespace fern {

namespace {

constexpr int hurryText = 381;
constexpr int captionText = 7081;
constexpr int leavesInText = 7082;
constexpr int chooseCrateText = 7084;
constexpr int arrivesInText = 7085;

constexpr int SPEED_UP_REFRESH_TIMEOUT = 1;
constexpr int cratesInRow = 4;

bool isVisiting() { return G::stateMgr->isInFriendMode(); }
int secondsUntil(std::int64_t time) { return Value(time - G::timeMgr->getCurrentTime()).toInt(); }

}  // namespace

MobileHarbourOrderTab::MobileHarbourOrderTab(const Ref<TradingBuilding>& harbour) : harbour_(harbour) {
    if (!isVisiting()) bookmarkLabel->addImage("dock_main");
}

MobileHarbourOrderTab::~MobileHarbourOrderTab() = default;

void MobileHarbourOrderTab::show() {
    MobileTab::show();
    if (isVisiting()) {
        harbour_->getListLoadedByFriend(G::visitMgr->visiteeId);
        harbour_->onItemsListLoadedByFriend.addOnce(bind(this, &MobileHarbourOrderTab::setupGraphics));
    } else if (!harbour_->isItemsListLoaded()) {
        harbour_->onItemListLoaded.addOnce(bind(this, &MobileHarbourOrderTab::setupOwnGraphics));
    } else {
        setupOwnGraphics();
    }
}

void MobileHarbourOrderTab::hide() {
    G::timerMgr->remove(this);
    harbour_->onItemListLoaded.remove(bind(this, &MobileHarbourOrderTab::setupOwnGraphics));
    harbour_->onItemsListLoadedByFriend.remove(bind(this, &MobileHarbourOrderTab::setupGraphics));
    if (const auto crates = std::exchange(crates_, nullptr)) crates->dispose();
    MobileTab::hide();
    timeText_ = nullptr;
    invitation_ = nullptr;
    speedUpButton_ = nullptr;
    completion_ = nullptr;
}

void MobileHarbourOrderTab::setupGraphics(const Value& loadedList) {
    speedUpRow_ = G::cnt->getData(Tables::STATE_CHANGE, "complete_work", {"target_state"});
    const Rectangle details{detailsPlace.x - 166, detailsPlace.y - 268, 332, 536};
    addStretched(*container_, "card", details);
    if (selectedIndex_ < 0) addInvitation(details);
    container_->addText("heading", {-464, -216, 330, 54}, G::cnt->getLockit(captionText),
                        {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    addCrates(loadedList);
    if (!isVisiting()) completion_ = container_->add(make<ShipmentCompletionComponent>(harbour_));
    addCountdown();
    G::timerMgr->addObject(this, getTime(), TIME_ID);
}

// Before a crate is tapped, the ship lies at the pier, and the fisher asks for one.
void MobileHarbourOrderTab::addInvitation(const Rectangle& area) {
    invitation_ = container_->addGroup();
    invitation_->addImage("harbour_scene", {area.x + area.width / 2, area.y + area.height / 2});
    invitation_->addImage("fisher", {area.x + 82, area.y + 504, 0.6});
    invitation_->addImage("harbour_bubble", {area.x + 232, area.y + 372});
    invitation_->addText("ink_small", {area.x + 158, area.y + 340, 160, 62}, G::cnt->getLockit(chooseCrateText),
                         {.vAlign = IText::MIDDLE});
}

// --- Crates

void MobileHarbourOrderTab::addCrates(const Value& loadedList) {
    crates_ = make<MobileRadioButtonGroup>();
    crates_->onChangedSignal.add(bind(this, &MobileHarbourOrderTab::onCrateTap));
    int position = 0;
    for (const TradingItem& item : harbour_->getItemsList()) {
        const Ref<BaseCrate> card = isVisiting() ? Ref<BaseCrate>(make<FriendCrate>(harbour_, item))
                                                 : Ref<BaseCrate>(make<PlayerCrate>(harbour_, item));
        const auto button = make<MobileRadioButton>(position, card, card);
        button->addTo(*container_, -398 + 138 * (position % cratesInRow), -78 + 148 * (position / cratesInRow));
        crates_->addToGroup(button);
        button->setPressed(position == selectedIndex_);
        if (std::ranges::count(loadedList.items(), Value(item.index)) > 0) card->markAsLoaded(true);
        ++position;
    }
}

void MobileHarbourOrderTab::onCrateTap(MobileRadioButton& button) {
    selectedIndex_ = button.id;
    container_->disposeChild(std::exchange(invitation_, nullptr));
}

// --- The countdown

void MobileHarbourOrderTab::addCountdown() {
    const bool offersSpeedUp = canSpeedUpTrader();
    container_->addImage("clock", {-110, -188});
    timeText_ = container_->addText("ink_small", {-84, -208, 188, 40}, {},
                                    {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    showTime(getTime());
    if (!offersSpeedUp) return;
    speedUpButton_ = container_->addButton("buy", "button_gold_ipad", {shipPlace.x, shipPlace.y, 0.62, 0.9}, getSpeedUpTraderLabel(),
                                           bind(this, &MobileHarbourOrderTab::speedUpTrader));
    G::timerMgr->addObject(this, SPEED_UP_REFRESH_TIMEOUT, SPEED_UP_ID);
}

int MobileHarbourOrderTab::getTime() const {
    return std::max(secondsUntil(harbour_->isUnlocked() ? harbour_->getDepartTime() : harbour_->getArrivalTime()), 0);
}

void MobileHarbourOrderTab::showTime(int seconds) {
    shownSeconds_ = seconds;
    timeText_->setText(G::cnt->getLockit(harbour_->isUnlocked() ? leavesInText : arrivesInText) + " " +
                       LockitUtil::getFormattedTimeText(seconds));
}

void MobileHarbourOrderTab::onTimerUpdate(double actual, double total, int id, const Value&) {
    if (const int seconds = int(total - actual); id == TIME_ID && seconds != shownSeconds_) showTime(seconds);
}

void MobileHarbourOrderTab::onTimerFinish(int id, const Value&) {
    if (id == TIME_ID) {
        if (completion_) completion_->disable();
    } else if (canSpeedUpTrader()) {
        speedUpButton_->setText(getSpeedUpTraderLabel());
        G::timerMgr->addObject(this, SPEED_UP_REFRESH_TIMEOUT, SPEED_UP_ID);
    } else {
        refresh();
    }
}

// --- Hurrying the ship

bool MobileHarbourOrderTab::canSpeedUpTrader() const {
    return !isVisiting() && speedUpRow_["resource_cost"].size() > 0 &&
           secondsUntil(harbour_->getArrivalTime()) > harbour_->getArriveTimout() + 1;
}

std::string MobileHarbourOrderTab::getSpeedUpResource() const { return speedUpRow_["resource_cost"][0][0].toText(); }

int MobileHarbourOrderTab::getSpeedUpTraderAmount() const {
    const double secondsForOne = std::max(speedUpRow_["target_time_offset"].toInt(), 1);
    return CostUtil::roundUp(secondsUntil(harbour_->getArrivalTime()) / secondsForOne);
}

std::string MobileHarbourOrderTab::getSpeedUpTraderLabel() const {
    return G::cnt->getLockit(hurryText) + " " + priceLabel(getSpeedUpResource(), getSpeedUpTraderAmount());
}

void MobileHarbourOrderTab::speedUpTrader() {
    if (!canSpeedUpTrader()) return refresh();
    const std::string resource = getSpeedUpResource();
    const int amount = getSpeedUpTraderAmount();
    if (!G::player->hasEnough(resource, amount))
        return G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_RESOURCE, {resource});
    G::player->add(resource, -amount, {}, "spent_speedup_trader", harbour_->harbourId());
    harbour_->speedUp();
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
