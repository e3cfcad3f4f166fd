#include <algorithm>

#include "platform/io/Formats.h"
#include "sandbox/server/features/Goods.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// The stand-in store writes its receipts as PACKAGE.PRODUCT#NUMBER@TIME, with the moment at which the player bought.
bool isReceiptFor(const Value& product, std::string_view receipt) {
    return receipt.find("." + product["googleplay_product_id"].toText() + "#") != receipt.npos;
}

std::int64_t timeOf(std::string_view receipt, std::int64_t latest) {
    return std::min(Value(receipt.substr(receipt.rfind('@') + 1)).toInt64(latest), latest);
}

void credit(Request& request, const Value& product) {
    Value state = request.player.state();
    state.set("preciousness_level", state["preciousness_level"].toInt64() + product["price"].toInt());
    if (request.content.row(Tables::SPECIAL_SHOP, product["id"]).isObject())
        request.count("buy_package", product["id"]);
    const Value goods = goodsWithOffers(request, product["type"].text(), product["id"]);
    if (KindNames::ofTable(product["type"].text()).type.empty()) return request.drop(goods, "package_buy");
    // The game places it at once, or puts it away by itself.
    request.player.give(goods, request.content);
    request.player.record.set(inHand, product["id"]);
}

// A receipt is credited once and answered each time. The game takes any status but "success" for a refusal, save
// "unknown_product": that may yet become known.
void payForItem(Request& request) {
    const std::string receipt = request.data["receipt-data"].toText(), mark = md5Hex(asBytes(receipt));
    const Value product = request.content.row(Tables::IAP_SHOP, request.data["product_id"]);
    const std::string_view status = product.isNothing()              ? "unknown_product"
                                    : isReceiptFor(product, receipt) ? "success"
                                                                     : "refused";
    if (Value credited = request.player.notes("receipts"); status == "success" && !holds(credited, mark)) {
        credited.push(mark);
        request.askedAt = timeOf(receipt, request.askedAt);
        credit(request, product);
    }
    request.say("payment_status",
                {{"status", status}, {"transaction_id", mark}, {"product_id", request.data["product_id"]}});
}

// A gift may be asked for again, when its answer was lost.
bool isGivenAgain(Request& request) {
    const std::string mark = request.data["deal_id"].toText() + "@" + request.data["accepted_at"].toText();
    Value given = request.player.notes("given_deals");
    if (!request.data.has("accepted_at")) return false;
    if (holds(given, mark)) return true;
    given.push(mark);
    return false;
}

void acceptDeal(Request& request) {
    if (isGivenAgain(request)) return;
    const Value deal = request.content.row("publisher_deals", request.data["deal_id"]);
    if (deal["type"] == "real_deal") return;  // its goods come for a receipt
    if (deal.has("price")) request.player.add(deal["type"] == "gold_deal" ? "gold" : "premium", -deal["price"].toInt());
    request.drop(goodsOf(deal["itemtype"].text(), deal["item"], deal["qty"].toInt(), request.content),
                 deal["type"].toText());
}

}  // namespace

extern const Rules storeRules = {
    {"buy", "accept_deal", acceptDeal},
    {"payments", "paid_for_item", payForItem},
    {"player", "cancel_offer",
     [](Request& request) { eraseRow(request.player.list("special_offers"), "id", request.data["offer_id"]); }},
};

}  // namespace fern::sandbox
