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
#include "workshop/harbour/TradeRewards.h"

namespace fern {

namespace {

constexpr int captionText = 7083;
constexpr int sendText = 7193;
constexpr int sendTitleText = 7180;
constexpr int sendQuestionText = 7181;

constexpr int REWARDS_REFRESH_TIMEOUT = 10, REFRESH_ID = 0;

// Of a low card, and of a high one.
struct Layout {
    int inLine;
    Point first, pitch;  // of the rewards, from the upper left corner
    int pictureSize;
    std::string_view amountStyle;
};
constexpr Layout low{3, {40, 92}, {114, 50}, 44, "ink_small"}, high{1, {82, 164}, {0, 92}, 72, "ink_large"};

bool isHigh(const Rectangle& area) { return area.height > area.width; }

}  // namespace

GUIContainer::Place ShipmentCompletionComponent::buttonPlaceIn(const Rectangle& area) {
    if (isHigh(area)) return buttonPlace({area.x + 16, area.bottom() - 92, area.width - 32, 76});
    return buttonPlace({area.right() - 204, area.center().y - 28, 188, 76});
}

ShipmentCompletionComponent::ShipmentCompletionComponent(const Ref<TradingBuilding>& harbour, const Rectangle& area)
    : harbour_(harbour), crates_(harbour->getItemsList()) {
    const Layout& layout = isHigh(area) ? high : low;
    addStretched(*this, "card", area);
    if (isHigh(area))
        addText("ink", {area.x + 16, area.y + 14, area.width - 32, 84}, G::cnt->getLockit(captionText),
                {.vAlign = IText::MIDDLE});
    else
        addText("ink_small", {area.x + 20, area.y + 10, area.width - 40, 36}, G::cnt->getLockit(captionText),
                {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    sendButton_ = addButton("send", "button_mobile_green_ipad", buttonPlaceIn(area), G::cnt->getLockit(sendText),
                            bind(this, &ShipmentCompletionComponent::askToSend));
    sendButton_->setEnabled(harbour->takesCargo());
    sendButton_->setVisible(harbour->isUnlocked());

    const Value rewards = getFinishReward();
    for (int i = 0; i < int(rewards.size()); ++i) {
        const double x = area.x + layout.first.x + layout.pitch.x * (i % layout.inLine);
        const double y = area.y + layout.first.y + layout.pitch.y * (i / layout.inLine);
        add(make<RewardPicture>(rewards[i], RewardLook{.size = layout.pictureSize, .amountStyle = {}}), {x, y});
        const double text = x + layout.pictureSize * 0.6;
        amounts_.push_back(addText(layout.amountStyle, {text, y - 22, x + 100 - text, 44}, {},
                                   {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false}));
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
