/*
 * Sells products by asking the player, and keeps what was bought in a JSON file until it is
 * consumed. A purchase takes two paths: the purchase itself goes into kept_, which is saved at
 * each change and read through purchases(), while the end of the request waits in finished_ for
 * dispatchEvents(). The first therefore outlives the program, and the second does not.
 */
#include "sandbox/outside/publisher/StandInStore.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "platform/io/Formats.h"
#include "publisher/store/StoreId.h"

namespace fern::sandbox {

namespace {
constexpr std::string_view file = "store.json";
constexpr int noMoneyText = 7232;
constexpr int buyText = 41;
}  // namespace

StandInStore::StandInStore(const std::filesystem::path& folder)
    : folder_(folder),
      kept_(folder_.exists(file) ? readJson(folder_.readText(file)) : Value{{"sold", 0}, {"pending", Value::list()}}) {}

void StandInStore::stock(std::span<const Value> rows) {
    for (const Value& row : rows) {
        const std::string id = StoreId::ofRow(row).fullId();
        const unsigned cents = row["price"].toUnsigned();
        // Adding 100 keeps the leading zero of the cents: 1205 gives "12" and "105", whose first
        // digit is cut off, hence "$12.05".
        const std::string price = "$" + std::to_string(cents / 100) + "." + std::to_string(100 + cents % 100).substr(1);
        products[id] = {id, price, "Fern Hollow", "", cents};
    }
}

Value StandInStore::requestPurchase(const std::string& productId) {
    const Value request = ++requests_;
    const auto product = products.find(productId);
    if (product == products.end() || question->isOpen()) {
        // The caller gets a number even so, and learns of the failure at the next dispatch, from
        // the nothing queued here.
        finished_.emplace_back();
        return request;
    }
    const std::int64_t now = platform::Clock::secondsSince1970();
    question->ask(product->second.title, product->second.price + "\n" + G::cnt->getLockit(noMoneyText),
                  G::cnt->getLockit(buyText), bind(this, [this, productId, request, now](bool buys) {
                      // The purchase is recorded before the request is reported as finished, so
                      // purchases() already lists it when the handler hears of it.
                      if (buys) addPurchase(productId, now);
                      finished_.push_back(buys ? request : Value());
                  }));
    return request;
}

void StandInStore::addPurchase(const std::string& productId, std::int64_t time) {
    kept_.set("sold", kept_["sold"].toInt() + 1);
    // The count of sales never goes down, not even on consuming, so two purchases in the same
    // second still get different tokens. The third sale, of "gems" at time 1700, gives
    // "gems#3@1700".
    const std::string token = (std::exchange(forgesNext, false) ? "forged" : productId) + "#" + kept_["sold"].toText() +
                              "@" + std::to_string(time);
    Value(kept_["pending"]).push({{"product", productId}, {"token", token}});
    save();
}

std::vector<TPurchaseDetails> StandInStore::purchases() const {
    std::vector<TPurchaseDetails> all;
    for (const Value& purchase : kept_["pending"].items())
        all.push_back({purchase["product"].toText(), purchase["token"].toText()});
    return all;
}

void StandInStore::consume(const std::string& productId) {
    Value list = kept_["pending"];
    std::vector<Value>& pending = list.edit();
    // New purchases are added at the end, so the first match is the oldest. Of a product bought
    // twice, one purchase stays pending.
    const auto oldest = std::ranges::find_if(pending, [&](const Value& one) { return one["product"] == productId; });
    if (oldest == pending.end()) return;
    pending.erase(oldest);
    save();
}

void StandInStore::dispatchEvents(IStoreHandler& handler) {
    for (const Value& request : std::exchange(finished_, {})) handler.onRequestFinished(request);
}

void StandInStore::save() const { folder_.writeText(file, writeJson(kept_)); }

}  // namespace fern::sandbox
