#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// What is sold for money. Products are named by the ids of their rows in "c_iap_shop". Nothing is credited here: the
// game server checks every receipt, and sends the goods.
class IInAppPurchase : public Object {
public:
    virtual void clean() = 0;
    virtual void requestProductInfo() = 0;
    // {isDefined: false} until the store has told the `priceText` and the rest. Nothing for what is no product.
    virtual Value getProductInfo(std::string_view id) const = 0;

    // `callback` comes when the server has accepted the receipt, `deniedCallback` when the purchase ends otherwise.
    virtual void showPurchaseDialog(std::string_view id, const Callback<>& callback, int quantity = 1,
                                    const Callback<>& deniedCallback = {}) = 0;

    // --- The server's answers
    virtual void didVerifyReceipt(std::string_view transactionId, std::string_view id) = 0;
    virtual void didNotVerifyReceipt(std::string_view id) = 0;  // and never will
    virtual void couldNotCheckReceipt(std::string_view id) = 0;

    // --- Without a store, and for testers, there are no products: their rows are sold for the game's own currencies.
    virtual Value getIAPPacket(std::string_view id) const = 0;
    virtual bool isSupported() const = 0;
    virtual bool isIAPProduct(std::string_view id) const = 0;
    virtual bool isIAPVisible(std::string_view id) const = 0;  // false for a product whose price is not known yet
    virtual bool isPaid(std::string_view id) const = 0;        // and the server has not credited it yet
    Signal<> paidProductsChanged;
    std::string_view getStoreType() const { return "GooglePlay"; }
};

}  // namespace fern
