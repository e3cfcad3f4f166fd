#pragma once

#include <string_view>

#include "publisher/store/IInAppPurchase.h"

namespace fern {

// Placeholder: purchases at the store.
class OrboInAppPurchase : public IInAppPurchase {
public:
    void clean() override {}
    void requestProductInfo() override {}
    void didVerifyReceipt(std::string_view, std::string_view) override {}
    void didNotVerifyReceipt(std::string_view) override {}
    bool isIAPProduct(std::string_view) const override { return false; }
    Value getProductInfo(std::string_view) const override { return {{"isDefined", false}}; }
    void showPurchaseDialog(std::string_view, const Callback<>&, int, const Callback<>& denied) override { denied(); }
};

}  // namespace fern
