#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class SpecialOffer;

// One thing for sale, with its price: in resources, less the best discount on offer, or in money at the device's store.
// It has a primary cost and may have an alternative one. Made by `PacketsUtil::getPacket`.
class Packet : public Object {
public:
    std::string chargeStat;      // what the charge is for, for the game's analytics
    std::string orboChargeStat;  // what the charge is for, for the publisher's analytics
    Ref<SpecialOffer> specialOffer;
    Signal<> offerUpdated;  // offers have changed, and the prices perhaps with them

    Packet(std::string_view id, Value data);
    ~Packet() override;

    bool isIAP() const { return isStoreProduct_; }
    const Value& getData() const { return data_; }  // its row, or what the store says of the product

    Value getCost(bool usePrimaryCost = true) const;
    int getPriceInCurrency(std::string_view currency, bool usePrimaryCost = true) const;
    std::string getPriceLabel(bool usePrimaryCost = true) const;

    // With `askForMore`, who is short of something is shown how to get it.
    bool canAfford(bool askForMore = false, bool usePrimaryCost = true) const;
    bool charge(bool usePrimaryCost = true);  // without a word to the server
    // Charges and tells the server, which answers with drops. Only the store ever calls `deniedCallback`.
    void buy(const Callback<>& callback, bool usePrimaryCost = true, const Callback<>& deniedCallback = {});
    Value order(int amount, bool usePrimaryCost) const;  // as the server is asked for it

private:
    void takeBestOffer();
    void reportPurchase(const Value& cost) const;
    void buyAtStore(const Callback<>& callback, const Callback<>& deniedCallback);
    void onStoreAnswer(bool isPaid);

    const std::string id_;
    const Value data_;
    const bool isStoreProduct_;
    Signal<> purchaseCompleted_;
    Signal<> purchaseDenied_;
};

}  // namespace fern
