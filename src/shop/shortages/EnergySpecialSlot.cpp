/*
 * Sells one energy pack and keeps its price and discount star current. showPrice() runs at the end
 * of the constructor and again when the packet reports a change. A press goes through askToBuy(),
 * which puts a question before payments that the store does not confirm itself, and on to buy().
 */
#include "shop/shortages/EnergySpecialSlot.h"

#include "buildings/effects/Effect.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/EnergyUtil.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/widgets/Widgets.h"
#include "shop/BuyArea.h"

namespace fern {

namespace {

constexpr int buyText = 41;

// The energy itself comes from the server.
void onPackBought(const std::string& packId, const AskingWindow& boughtIn) {
    G::energyUtil->packBought(packId);
    Effect::cancelEnergyDiscount();
    boughtIn.close();
}

}  // namespace

EnergySpecialSlot::EnergySpecialSlot(std::string_view slotId, Point size)
    : EnergySlot(slotId, size), purchasePacket_(G::pcktUtil->getPacket(slotId, energySlotData_["package"].text())) {
    const Value energyInfo = G::cnt->getData(Tables::ENERGY, purchasePacket_->getData()["item_id"]);
    addFace(energyInfo["amount"].toInt(), true);
    // While the pack is active a picture takes the button's place and `buyButton_` stays null,
    // which showPrice() allows for.
    if (EnergyUtil::isSpecialPackageActive(energyInfo["id"].toText()))
        addImage("thick_green_ipad", {buttonPlace_.x, buttonPlace_.y});
    else
        buyButton_ = addButton("buy", "button_gold_ipad", buttonPlace_, {}, bind(this, &EnergySpecialSlot::askToBuy));

    purchasePacket_->offerUpdated.add(bind(this, &EnergySpecialSlot::showPrice));
    // The button was made without a caption; this fills it in and adds the star.
    showPrice();
}

EnergySpecialSlot::~EnergySpecialSlot() = default;

void EnergySpecialSlot::showPrice() {
    // The packet may report a change after the card is disposed.
    if (isDisposed()) return;
    if (buyButton_) buyButton_->setText(G::cnt->getLockit(buyText) + " " + purchasePacket_->getPriceLabel());

    // A change can also alter or end the discount, so the star is made anew each time.
    disposeChild(discountStar_);
    discountStar_ = BuyArea::addDiscountStar(*this, *purchasePacket_, {60 - size_.x / 2, 96 - size_.y / 2});
}

void EnergySpecialSlot::askToBuy() {
    boughtIn_ = AskingWindow::present();
    if (purchasePacket_->isIAP()) return buy();  // the store asks by itself
    askBeforePaying(priceTag(purchasePacket_), bind(this, &EnergySpecialSlot::buy));
}

// The store may answer when the window has long been closed.
void EnergySpecialSlot::buy() {
    purchasePacket_->orboChargeStat = "spent_buy_packs";
    // The callback carries the item's id and the window and is not bound to the card, so that a
    // late answer still counts.
    purchasePacket_->buy(unowned(onPackBought, purchasePacket_->getData()["item_id"].toText(), boughtIn_));
}

}  // namespace fern
