#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>

#include "core/PerGame.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/store/IInAppPurchase.h"
#include "publisher/store/PurchaseItem.h"

namespace fern {

namespace platform {
class Timer;
}
class StoreEvent;
struct TProductDetails;
struct TPurchaseDetails;

// Purchases through the publisher's store, one at a time. Every load of the content makes a new one.
//
// The store keeps what was paid until it is consumed, and that happens only upon the server's verdict. So whatever
// fails in between, the receipt is sent again; the server credits it once.
class OrboInAppPurchase : public IInAppPurchase {
public:
    OrboInAppPurchase();
    ~OrboInAppPurchase() override;

    void clean() override;
    void requestProductInfo() override;
    Value getProductInfo(std::string_view id) const override;
    void showPurchaseDialog(std::string_view id, const Callback<>& callback, int quantity = 1,
                            const Callback<>& deniedCallback = {}) override;

    void didVerifyReceipt(std::string_view transactionId, std::string_view id) override;
    void didNotVerifyReceipt(std::string_view id) override;
    void couldNotCheckReceipt(std::string_view id) override;

    Value getIAPPacket(std::string_view id) const override;
    bool isSupported() const override;
    bool isIAPProduct(std::string_view id) const override { return !getIAPPacket(id).isNothing(); }
    bool isIAPVisible(std::string_view id) const override;
    bool isPaid(std::string_view id) const override;

private:
    std::string rowIdOf(std::string_view storeId) const;                   // empty for a stranger
    std::vector<TPurchaseDetails> purchasesOf(std::string_view id) const;  // which the store holds
    void storeDetails(const TProductDetails& details);

    void attemptToBuy();
    void onStoreEvent(StoreEvent& event);
    void endPurchase(bool isVerified);

    void verifyPendingPurchases();
    void verify(const TPurchaseDetails& purchase);
    bool takeAnswer(std::string_view id);
    void settle(std::string_view id, bool isVerified);
    static bool isAwaitedByHead(std::string_view id);

    // Its head is the purchase under way. It outlasts reloads.
    inline static auto& queue_ = perGame<std::deque<PurchaseItem>>();

    std::map<std::string, Value, std::less<>> products_;                           // by row id
    std::map<std::string, std::string> rowIds_;                                    // by short id
    std::set<std::string, std::less<>> beingVerified_;                             // row ids
    std::map<std::string, SpecialOffersManager::Offers, std::less<>> usedOffers_;  // by row id, until the verdict
    const Ref<platform::Timer> retry_;
    bool hasStoreAnswered_ = false;
};

}  // namespace fern
