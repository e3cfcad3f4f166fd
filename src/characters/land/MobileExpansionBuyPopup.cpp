#include "characters/land/MobileExpansionBuyPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {
constexpr int titleText = 1981;
constexpr int priceText = 1982;
constexpr int premiumText = 1983;
constexpr int buyText = 41;
}  // namespace

Ref<MobilePopupWindow> MobileExpansionBuyPopup::create(const Value& arguments) {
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
    const auto amountOf = [&](const std::string& currency) {
        const int amount = packet_->getPriceInCurrency(currency);
        return amount == 0 ? "" : "%i{currency_" + currency + "} " + std::to_string(amount);
    };
    const std::string hearts = amountOf("heart"), gold = amountOf("gold");
    const int divide = 220 + (hearts.empty() ? -70 : 0) + (gold.empty() ? 70 : 0);  // one alone stands in the middle

    addStretched(*this, "paper_mobile_horizontal_ipad", {textLeft, -140, textWidth, 270});
    addText("hint_2", {textLeft + 24, -118, textWidth - 48, 60}, G::cnt->getLockit(priceText),
            {.vAlign = IText::MIDDLE});
    const Ref<GUIContainer> amounts = addGroup({divide, -26, 1.4});
    amounts->addText("expansion_amount", {-140, -18, 120, 36}, hearts,
                     {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
    amounts->addText("expansion_amount", {0, -18, 140, 36}, gold, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    buyButton_ = addButton("buy", "button_mobile_green_ipad", {220, 60, 0.85}, G::cnt->getLockit(buyText),
                           bind(this, &MobileExpansionBuyPopup::buy, true));
    if (!packet_->canAfford()) buyButton_->disable();
}

void MobileExpansionBuyPopup::addPremiumPrice() {
    addText("hint_2", {textLeft, 235, 195, 70}, G::cnt->getLockit(premiumText),
            {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE})
        ->containerId = "buy_premium_tip";
    premiumButton_ = addButton("buy_premium", "button_gold_ipad", {325, 270, 0.8}, packet_->getPriceLabel(false),
                               bind(this, &MobileExpansionBuyPopup::buy, false));
}

void MobileExpansionBuyPopup::buy(bool usePrimaryCost) {
    payOnce([&] {
        packet_->buy(bind(this, &MobileExpansionBuyPopup::purchaseCompleted), usePrimaryCost);
        return isBought_;
    });
}

// The land takes no taps until the server has answered, so that it is not offered twice.
void MobileExpansionBuyPopup::purchaseCompleted() {
    isBought_ = true;
    buyButton_->disable();
    if (premiumButton_) premiumButton_->disable();
    G::mapBuilder->disableExpansion(landId_);
    closeWhenStanding();
}

void MobileExpansionBuyPopup::dispose() {
    packet_->destroy();
    ExpansionPopup::dispose();
}

}  // namespace fern
