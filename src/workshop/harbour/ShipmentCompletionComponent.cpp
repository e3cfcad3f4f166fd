/*
 * Draws a card with the shipment's rewards and a send button, and keeps the amounts current with a
 * timer that renews itself. The constructor lays out the card for its shape, addRewards() creates
 * the pictures and empty amount texts, and update() fills them in from getFinishReward(). Sending
 * goes from askToSend() through a confirmation to send(). The crates are copied at construction,
 * so later changes to the harbour's list don't alter the amounts, but the elapsed stay does.
 */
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

constexpr double largestPicture = 72, largeAmountsFrom = 60;

bool isHigh(const Rectangle& card) { return card.height > card.width; }

// A high card has the button across its bottom, a wide one at its right. On a wide card that also
// hurries the ship, the button starts 4 below the centre and is 62 high, which leaves the upper
// half to the other button.
Rectangle sendAreaIn(const Rectangle& card, bool isHurried) {
    if (isHigh(card)) return {card.x + 16, card.bottom() - 92, card.width - 32, 76};
    if (isHurried) return {card.right() - 204, card.center().y + 4, 188, 62};
    return {card.right() - 204, card.center().y - 38, 188, 76};
}

// Same size as the send button and 8 above it. On a wide card the pair runs from 66 above the
// centre to 66 below it.
Rectangle hurryAreaIn(const Rectangle& card) {
    Rectangle area = sendAreaIn(card, true);
    area.y -= area.height + 8;
    return area;
}

// A field for each reward, with the picture at its left.
struct Fields {
    int inLine = 1;
    Point size;
    double picture = 0;
};

// Tries each number of columns and keeps the one with the largest picture. Three rewards in a room
// of 400 by 100 give pictures of 28 in one column, 42 in two and 56 in three, so three win. On a
// tie the fewer columns stay. With no rewards the loop is skipped and inLine remains 1.
Fields fieldsIn(const Rectangle& room, int count) {
    Fields best;
    for (int inLine = 1; inLine <= count; ++inLine) {
        const Point size{room.width / inLine, room.height / ((count + inLine - 1) / inLine)};
        const double picture = std::min({size.x * 0.42, size.y * 0.84, largestPicture});
        if (picture > best.picture) best = {inLine, size, picture};
    }
    return best;
}

}  // namespace

GUIContainer::Place ShipmentCompletionComponent::hurryPlaceIn(const Rectangle& area) {
    return buttonPlace(hurryAreaIn(area));
}

ShipmentCompletionComponent::ShipmentCompletionComponent(const Ref<TradingBuilding>& harbour, const Rectangle& area,
                                                         bool isHurried)
    : harbour_(harbour), crates_(harbour->getItemsList()) {
    addStretched(*this, "card", area);
    const Rectangle send = sendAreaIn(area, isHurried);
    sendButton_ = addButton("send", "button_mobile_green_ipad", buttonPlace(send), G::cnt->getLockit(sendText),
                            bind(this, &ShipmentCompletionComponent::askToSend));
    sendButton_->setEnabled(harbour->takesCargo());

    if (isHigh(area)) {
        addText("ink", {area.x + 16, area.y + 14, area.width - 32, 84}, G::cnt->getLockit(captionText),
                {.vAlign = IText::MIDDLE});
        // The rewards end above the topmost button, which is the hurrying one when there are two.
        const double bottom = isHurried ? hurryAreaIn(area).y : send.y;
        addRewards({area.x + 44, area.y + 106, area.width - 60, bottom - area.y - 114});
    } else {
        addText("ink_small", {area.x + 20, area.y + 10, send.x - area.x - 36, 36}, G::cnt->getLockit(captionText),
                {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
        addRewards({area.x + 20, area.y + 46, send.x - area.x - 36, area.height - 54});
    }
    // Fills in the texts that addRewards() left empty and starts the refresh timer, so it must
    // come after the layout.
    update();
}

ShipmentCompletionComponent::~ShipmentCompletionComponent() = default;

void ShipmentCompletionComponent::addRewards(const Rectangle& room) {
    const Value rewards = getFinishReward();
    const auto [inLine, field, picture] = fieldsIn(room, int(rewards.size()));
    for (int i = 0; i < int(rewards.size()); ++i) {
        // The remainder is the column and the whole quotient the row; the added half centres the
        // picture vertically in its field.
        const double x = room.x + field.x * (i % inLine), y = room.y + field.y * (i / inLine + 0.5);
        add(make<RewardPicture>(rewards[i], RewardLook{.size = int(picture), .amountStyle = {}}), {x + picture / 2, y});
        const double text = picture + 6;
        // Kept in the order of the rewards, because update() matches texts and amounts by
        // position.
        amounts_.push_back(addText(picture < largeAmountsFrom ? "ink_small" : "ink_large",
                                   {x + text, y - 22, field.x - text - 4, 44}, {},
                                   {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false}));
    }
}

// The multiplier loses half of the share of the stay that has passed: 900 of 3600 gives 1 - 0.25 /
// 2 = 0.875. The clamp holds it at 0.5 once the stay is over. A locked harbour or a stay of 0
// keeps it at 1, which also avoids a division by zero.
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
    // Each finished timer calls update() again, which sets the next one. At a locked harbour none
    // is set, as the multiplier doesn't change there.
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
    // Disabled first, so that a second tap can't send again. The harbour is asked once more
    // because its state may have changed while the question was open.
    disable();
    if (harbour_->takesCargo()) harbour_->sendTrader();
}

void ShipmentCompletionComponent::disable() { sendButton_->disable(); }

void ShipmentCompletionComponent::dispose() {
    // Without this the timer could finish on a component that has been disposed of.
    G::timerMgr->remove(this);
    GUIContainer::dispose();
}

}  // namespace fern
