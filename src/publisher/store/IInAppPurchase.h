#pragma once

#include <string_view>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: what the store sells.
class IInAppPurchase : public Object {
public:
    std::string_view getStoreType() const { return "GooglePlay"; }

    virtual void clean() = 0;
    virtual void requestProductInfo() = 0;
    virtual void didVerifyReceipt(std::string_view transactionId, std::string_view id) = 0;
    virtual void didNotVerifyReceipt(std::string_view id) = 0;
    virtual bool isIAPProduct(std::string_view id) const = 0;
    virtual Value getProductInfo(std::string_view id) const = 0;
    virtual void showPurchaseDialog(std::string_view id, const Callback<>& callback, int quantity = 1,
                                    const Callback<>& deniedCallback = {}) = 0;
};

}  // namespace fern
