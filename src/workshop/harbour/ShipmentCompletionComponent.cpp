#include "workshop/harbour/ShipmentCompletionComponent.h"

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "workshop/harbour/MobileHarbourOrderTab.h"
#include "workshop/harbour/SimpleButton.h"
#include "workshop/harbour/TradeRewards.h"

namespace fern {

namespace {

constexpr int captionText = 7083;
constexpr int sendTitleText = 7180;
constexpr int sendQuestionText = 7181;

constexpr int REWARDS_REFRESH_TIMEOUT = 10, REFRESH_ID = 0;
constexpr int IN_LINE = 2, OFFSET_X = 160, OFFSET_Y = 56;

}  // namespace

ShipmentCompletionComponent::ShipmentCompletionComponent(const Ref<TradingBuilding>& harbour)
    : harbour_(harbour), crates_(harbour->getItemsList()) {
    addText("hint_2", {-449, 196, 340, 32}, G::cnt->getLockit(captionText), {.hAlign = IText::LEFT});
    sendButton_ = add(make<SimpleButton>("popups/send_ship", "popups/send_ship_bw",
                                         bind(this, &ShipmentCompletionComponent::askToSend), harbour->takesCargo()),
                      MobileHarbourOrderTab::shipPlace);
    sendButton_->containerId = "send";

    const Value rewards = getFinishReward();
    for (int i = 0; i < int(rewards.size()); ++i) {
        const int x = -424 + OFFSET_X * (i % IN_LINE), y = 260 + OFFSET_Y * (i / IN_LINE);
        add(make<RewardPicture>(rewards[i], RewardLook{.size = 50, .amountStyle = {}}), {x, y});
        amounts_.push_back(
            addText("hint_3", {x + 32, y - 20, 100, 40}, {}, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE}));
    }
    update();
}

ShipmentCompletionComponent::~ShipmentCompletionComponent() = default;

Value ShipmentCompletionComponent::getFinishReward() const {
    double multiplier = 1;
    if (const int stay = harbour_->getLoadTimeout(); harbour_->isUnlocked() && stay > 0) {
        const double waited = double(G::timeMgr->getCurrentTime() - harbour_->getArrivalTime());
        multiplier -= std::clamp(waited / stay, 0.0, 1.0) / 2;
    }
    return TradeRewards::ofShipment(crates_, G::cnt->getData(Tables::TRADING_BUILDINGS, harbour_->harbourId()),
                                    multiplier);
}

void ShipmentCompletionComponent::update() {
    if (harbour_->isUnlocked()) G::timerMgr->addObject(this, REWARDS_REFRESH_TIMEOUT, REFRESH_ID);
    const Value rewards = getFinishReward();
    for (std::size_t i = 0; i < amounts_.size(); ++i) amounts_[i]->setText("x" + rewards[i]["amount"].toText());
}

void ShipmentCompletionComponent::askToSend() {
    G::popwMgr->addPopupOnTop(PopupEnum::CONFIRM_POPUP,
                              {G::cnt->getLockit(sendTitleText), G::cnt->getLockit(sendQuestionText),
                               callbackValue<>(bind(this, &ShipmentCompletionComponent::send))});
}

void ShipmentCompletionComponent::send() {
    disable();
    if (harbour_->takesCargo()) harbour_->sendTrader();
}

void ShipmentCompletionComponent::disable() { sendButton_->disable(); }

void ShipmentCompletionComponent::dispose() {
    G::timerMgr->remove(this);
    GUIContainer::dispose();
}

}  // namespace fern
