#include "workshop/harbour/ShipmentCompletionComponent.h"

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "workshop/harbour/MobileHarbourOrderTab.h"
#include "workshop/harbour/TradeRewards.h"

namespace fern {

namespace {

constexpr int captionText = 7083;
constexpr int sendText = 7193;
constexpr int sendTitleText = 7180;
constexpr int sendQuestionText = 7181;

constexpr int REWARDS_REFRESH_TIMEOUT = 10, REFRESH_ID = 0;
constexpr int IN_LINE = 3, OFFSET_X = 114, OFFSET_Y = 50;

}  // namespace

ShipmentCompletionComponent::ShipmentCompletionComponent(const Ref<TradingBuilding>& harbour)
    : harbour_(harbour), crates_(harbour->getItemsList()) {
    addStretched(*this, "card", {-464, 182, 564, 152});
    addText("ink_small", {-444, 192, 330, 36}, G::cnt->getLockit(captionText), {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    sendButton_ = addButton("send", "button_mobile_green_ipad",
                            {MobileHarbourOrderTab::shipPlace.x, MobileHarbourOrderTab::shipPlace.y, 0.6, 0.9},
                            G::cnt->getLockit(sendText), bind(this, &ShipmentCompletionComponent::askToSend));
    sendButton_->setEnabled(harbour->takesCargo());
    sendButton_->setVisible(harbour->isUnlocked());

    const Value rewards = getFinishReward();
    for (int i = 0; i < int(rewards.size()); ++i) {
        const int x = -424 + OFFSET_X * (i % IN_LINE), y = 258 + OFFSET_Y * (i / IN_LINE);
        add(make<RewardPicture>(rewards[i], RewardLook{.size = 44, .amountStyle = {}}), {x, y});
        amounts_.push_back(
            addText("ink_small", {x + 27, y - 20, 62, 40}, {}, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false}));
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
    for (std::size_t i = 0; i < amounts_.size(); ++i) amounts_[i]->setText(rewards[i]["amount"].toText());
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
