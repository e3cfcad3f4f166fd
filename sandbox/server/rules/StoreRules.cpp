#include "platform/io/Formats.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// A receipt is credited once and answered each time.
void payForItem(Request& request) {
    const std::string receipt = request.data["receipt-data"].toText();
    const std::string mark = md5Hex(asBytes(receipt));
    Value receipts = request.player.notes("receipts");

    const Value product = request.content.row("c_resources_multi", request.data["product_id"]);
    const bool known = !receipt.empty() && product.isObject();
    if (known && !holds(receipts, mark)) {
        receipts.push(mark);
        request.drop(Value::list({{{"type", product["resource_id"]}, {"amount", product["amount"]}}}), "package_buy");
    }
    request.say("payment_status", {{"status", known ? "success" : "refused"},
                                   {"transaction_id", mark},
                                   {"product_id", request.data["product_id"]}});
}

}  // namespace

extern const Rules storeRules = {
    {"buy", "accept_deal",
     [](Request& request) {
         request.drop(request.content.row("c_special_offers", request.data["deal_id"])["rewards"], "package_buy");
     }},
    {"payments", "paid_for_item", payForItem},
    {"player", "cancel_offer",
     [](Request& request) { eraseRow(request.player.list("special_offers"), "id", request.data["offer_id"]); }},
};

}  // namespace fern::sandbox
