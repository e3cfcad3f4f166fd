/*
 * Offers a piece of land at its main price and, if the packet has a second cost, for runes on a
 * button beside it. Both buttons lead to `buy`, the one for runes only after a question. The main
 * price is written anew whenever the offer or the player's status changes. Once the purchase is
 * completed, `isBought_` keeps the buttons off, the land stops taking taps and the window closes.
 */
#include "characters/land/MobileExpansionBuyPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "quests/tutorial/TutorialStep.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {
constexpr int titleText = 1981;
constexpr int priceText = 1982;
constexpr int premiumText = 1983;
constexpr int buyText = 41;

constexpr double margin = 20;
constexpr double premiumWidth = 240, widestButton = 380, buttonHeight = 78;
}  // namespace

Ref<MobilePopupWindow> MobileExpansionBuyPopup::create(const Value& arguments) {
    // The only argument is the land's id, as `SingleExpansion::openWindow` passes it.
    return make<MobileExpansionBuyPopup>(G::cnt->getData(Tables::EXPANSIONS, arguments[0]));
}

MobileExpansionBuyPopup::MobileExpansionBuyPopup(const Value& land)
    : ExpansionPopup(titleText, land["name_text_id"]), landId_(land["id"].toText()),
      packet_(G::pcktUtil->getPacket(landId_, land["price"].toText())) {
    packet_->orboChargeStat = "spent_buy_expansion";
    addPrice();
    if (packet_->getCost(false).size() > 0) addPremiumPrice();
    showHeartsHud();
    center();
}

MobileExpansionBuyPopup::~MobileExpansionBuyPopup() = default;

void MobileExpansionBuyPopup::addPrice() {
    const double width =
        packet_->getCost(false).size() > 0 ? card.width - premiumWidth - 3 * margin : card.width - 2 * margin;
    const double buttonWidth = std::min(width, widestButton);
    price_ = addGroup();
    price_->addText("ink_small", {card.x + margin, card.y + 10, width, 56}, G::cnt->getLockit(priceText),
                    {.vAlign = IText::MIDDLE});
    buyButton_ = price_->addButton(
        "buy", "button_mobile_green_ipad",
        buttonPlace({card.x + margin + (width - buttonWidth) / 2, card.y + 68, buttonWidth, buttonHeight}), {},
        bind(this, &MobileExpansionBuyPopup::buy, true));
    listeners.on(packet_->offerUpdated, bind(this, &MobileExpansionBuyPopup::updatePrice));
    listeners.on(G::player->statusChanged, bind(this, &MobileExpansionBuyPopup::updatePrice));
    // The button is made without a text, so this first call fills it in.
    updatePrice();
}

void MobileExpansionBuyPopup::updatePrice() {
    const auto amountOf = [&](const std::string& currency) {
        const int amount = packet_->getPriceInCurrency(currency);
        // A currency that costs nothing is left out; 50 hearts become "%i{currency_heart} 50 ".
        return amount == 0 ? "" : "%i{currency_" + currency + "} " + std::to_string(amount) + " ";
    };
    buyButton_->setText(G::cnt->getLockit(buyText) + " " + amountOf("heart") + amountOf("gold"));
    // The status can change again after the purchase, and `isBought_` then keeps the button from
    // coming back on.
    buyButton_->setEnabled(packet_->canAfford() && !isBought_);
}

void MobileExpansionBuyPopup::addPremiumPrice() {
    const double left = card.right() - margin - premiumWidth;
    addText("ink_small", {left, card.y + 10, premiumWidth, 56}, G::cnt->getLockit(premiumText),
            {.vAlign = IText::MIDDLE})
        ->containerId = "buy_premium_tip";
    premiumButton_ =
        addButton("buy_premium", "button_violet_ipad", buttonPlace({left, card.y + 68, premiumWidth, buttonHeight}), {},
                  bind(this, &MobileExpansionBuyPopup::askToBuyForPremium));
    showPriceOn(premiumButton_, {}, *packet_, false);
    premiumButton_->node->addListener(TutorialStep::HIDDEN, bind(this, &MobileExpansionBuyPopup::centerPrice));
}

// Moves the group by half the room that the other button took: (240 + 20) / 2 = 130. Its middle
// was 130 left of the card's middle, so it is now centred.
void MobileExpansionBuyPopup::centerPrice() { price_->setX((premiumWidth + margin) / 2); }

void MobileExpansionBuyPopup::askToBuyForPremium() {
    askBeforePaying(priceTag(packet_, false), bind(this, &MobileExpansionBuyPopup::buy, false));
}

void MobileExpansionBuyPopup::buy(bool usePrimaryCost) {
    payOnce([&] {
        // The result is true only once `purchaseCompleted` has run, be it within this call or
        // earlier.
        packet_->buy(bind(this, &MobileExpansionBuyPopup::purchaseCompleted), usePrimaryCost);
        return isBought_;
    });
}

// The land takes no taps until the server has answered, so that it is not offered twice.
void MobileExpansionBuyPopup::purchaseCompleted() {
    isBought_ = true;
    buyButton_->disable();
    // There is no such button when the land has no price in runes.
    if (premiumButton_) premiumButton_->disable();
    // `SingleExpansion::onBought` lets the land take taps again.
    G::mapBuilder->disableExpansion(landId_);
    closeWhenStanding();
}

}  // namespace fern
