/*
 * Prices one packet and buys it, along one of two paths. A packet paid with game resources is
 * charged at once, reported and sent to the server. A product of the store goes to the purchase
 * dialog, and the answer arrives later through `onStoreAnswer()`. The discount offer is looked up
 * again whenever the offers change, and the prices of the first path go through it.
 */
#include "economy/packets/Packet.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "gui/NativeDialogManager.h"
#include "gui/PopupEnum.h"
#include "gui/PriceLabel.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/OrboIntegration.h"
#include "publisher/OrboStatisticsEvents.h"
#include "publisher/store/IInAppPurchase.h"

namespace fern {

namespace {
constexpr int unknownPriceText = 41;
constexpr int okText = 164;
constexpr int noStoreTitleText = 6064;
constexpr int noStoreText = 6065;
}  // namespace

Packet::Packet(std::string_view id, Value data)
    : id_(id), data_(std::move(data)), isStoreProduct_(G::iapMgr->isIAPProduct(id)) {
    takeBestOffer();
    constexpr int beforeWhoShowsIt = 1;
    G::offersMgr->changed.add(bind(this, &Packet::takeBestOffer), beforeWhoShowsIt);
}

Packet::~Packet() {
    // The manager may be gone before the last packet at shutdown.
    if (G::offersMgr) G::offersMgr->changed.remove(bind(this, &Packet::takeBestOffer));
}

// --- The price

// Also one that begins later: the server goes by it at once.
void Packet::takeBestOffer() {
    specialOffer = G::offersMgr->getDiscountOffer(data_["code"].text(), data_["item_table"].text());
    offerUpdated.dispatch();
}

Value Packet::getCost(bool usePrimaryCost) const {
    // Without an offer the discount value is 1.
    return CostUtil::applyDiscount(data_[usePrimaryCost ? "cost" : "alternative_cost"],
                                   specialOffer ? specialOffer->getValue() : 1);
}

int Packet::getPriceInCurrency(std::string_view currency, bool usePrimaryCost) const {
    // A store product is paid with money, so it costs 0 in any game currency.
    return isStoreProduct_ ? 0 : CostUtil::amountOf(getCost(usePrimaryCost), currency);
}

std::string Packet::getPriceLabel(bool usePrimaryCost) const {
    if (!isStoreProduct_) return priceLabel(getCost(usePrimaryCost));
    // The store's own price text is used if the data holds one; else a general text stands in.
    return data_.has("priceText") ? data_["priceText"].toText() : G::cnt->getLockit(unknownPriceText);
}

// --- Buying

bool Packet::canAfford(bool askForMore, bool usePrimaryCost) const {
    if (isStoreProduct_) return true;
    const Value cost = CostUtil::merged(getCost(usePrimaryCost));
    for (const Value& pair : cost.items()) {
        if (G::player->hasEnough(pair[0].text(), pair[1].toInt())) continue;
        // Only the first resource that falls short is named, since the loop ends there.
        if (askForMore) G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_RESOURCE, {pair[0], pair[1]});
        return false;
    }
    return true;
}

bool Packet::charge(bool usePrimaryCost) {
    // Whoever hears of the charge may destroy this packet.
    const Ref<Packet> self = this;
    // The charge may set off a new look at the offers and replace `specialOffer`. The offer and
    // the cost are therefore taken beforehand, so that the offer marked as used is the one that
    // set the price.
    const Ref<SpecialOffer> offer = specialOffer;
    const Value cost = getCost(usePrimaryCost);
    if (!G::player->checkAndCharge(cost, chargeStat, orboChargeStat, data_["item_id"].text())) return false;
    reportPurchase(cost);
    if (offer) offer->offerUsed();
    return true;
}

void Packet::reportPurchase(const Value& cost) const {
    const std::string_view table = data_["item_table"].text();
    std::string_view prefix = OrboStatisticsEvents::prefixOf(table);
    // Free packets and tables without a prefix are not reported.
    if (prefix.empty() || cost.size() == 0) return;
    if (table == Tables::BUILDINGS) {
        const Value type = G::cnt->getData(table, data_["item_id"])["building_type"];
        // A prefix for the type of building goes before the one for the table; without it the
        // table's prefix stays.
        if (const std::string_view ofType = OrboStatisticsEvents::prefixOf(type.text()); !ofType.empty())
            prefix = ofType;
    }
    // Only the first pair of the cost is reported: of 50 of one resource and 3 of another, the 50.
    G::orboIntegration->report("item_buy_for_resource",
                               {std::string(prefix) + data_["item_id"].toText(), 1, cost[0][0], cost[0][1]});
}

void Packet::buy(const Callback<>& callback, bool usePrimaryCost, const Callback<>& deniedCallback) {
    if (isStoreProduct_) return buyAtStore(callback, deniedCallback);
    // Made before the charge, which may destroy this packet; after it no member may be touched. If
    // the charge fails, neither callback runs: `deniedCallback` serves the store path alone.
    const Value orders = Value::list({order(1, usePrimaryCost)});
    if (!charge(usePrimaryCost)) return;
    G::c2s->buyPackets(orders, true);
    callback();
}

Value Packet::order(int amount, bool usePrimaryCost) const {
    return {{"packet_code", data_["code"]}, {"amount", amount}, {"is_primary_cost", usePrimaryCost}};
}

void Packet::buyAtStore(const Callback<>& callback, const Callback<>& deniedCallback) {
    // A product that is not marked as defined ends in a dialog, and neither callback is called.
    if (!data_["isDefined"].isTrue()) {
        G::dialogMgr->addDialog(false, G::cnt->getLockit(noStoreTitleText), G::cnt->getLockit(noStoreText),
                                {G::cnt->getLockit(okText)});
        return;
    }
    purchaseCompleted_.removeAll();  // however often the player taps, the store sells one
    purchaseDenied_.removeAll();
    purchaseCompleted_.addOnce(callback);
    purchaseDenied_.addOnce(deniedCallback);
    // The store keeps the packet until it has answered.
    const auto answer = [self = Ref<Packet>(this)](bool isPaid) { self->onStoreAnswer(isPaid); };
    G::iapMgr->showPurchaseDialog(id_, unowned(answer, true), 1, unowned(answer, false));
}

// The callback for the outcome that did not come is removed before the other is run, so that it
// cannot fire after a later purchase.
void Packet::onStoreAnswer(bool isPaid) {
    if (isPaid) {
        const Value product = G::cnt->getData(Tables::IAP_SHOP, id_);
        // The price in the table is in hundredths: 499 is reported as 4.99.
        G::orboIntegration->report("item_buy_for_money",
                                   {product["appstore_product_id"], 1, product["price"].toReal() / 100});
    }
    (isPaid ? purchaseDenied_ : purchaseCompleted_).removeAll();
    (isPaid ? purchaseCompleted_ : purchaseDenied_).dispatch();
}

}  // namespace fern
