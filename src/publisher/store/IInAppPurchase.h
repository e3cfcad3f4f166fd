#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what the store sells.
class IInAppPurchase : public Object {
public:
    virtual void clean() = 0;
    virtual void requestProductInfo() = 0;
    virtual void didVerifyReceipt(std::string_view transactionId, std::string_view id) = 0;
    virtual void didNotVerifyReceipt(std::string_view id) = 0;
    virtual bool isIAPProduct(std::string_view) const { return false; }
};

}  // namespace fern
