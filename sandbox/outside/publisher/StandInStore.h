#pragma once

#include <filesystem>
#include <map>

#include "platform/io/Files.h"
#include "platform/run/Clock.h"
#include "publisher/sdk/XPromo.h"
#include "sandbox/outside/publisher/Question.h"

namespace fern::sandbox {

// A store that takes no money. What is bought stays on disk until the game consumes it, as with a real one.
class StandInStore : public Object {
public:
    explicit StandInStore(const std::filesystem::path& folder);

    std::map<std::string, TProductDetails> products;  // by their full ids
    const Ref<Question> question = make<Question>();  // whether to buy
    bool forgesNext = false;                          // the next receipt is a false one

    void stock(std::span<const Value> rows);  // of the table "c_iap_shop"
    // As if it had been paid. The receipt says when the player asked for it, in seconds since 1970.
    void addPurchase(const std::string& productId, std::int64_t time = platform::Clock::secondsSince1970());

    // --- For the game
    void restart() { finished_.clear(); }  // what the last run has not heard is lost
    Value requestPurchase(const std::string& productId);
    std::vector<TPurchaseDetails> purchases() const;
    void consume(const std::string& productId);
    void dispatchEvents(IStoreHandler& handler);

private:
    void save() const;

    const platform::StorageDirectory folder_;
    Value kept_;  // {sold: how many so far, pending: [{product, token}]}
    int requests_ = 0;
    std::vector<Value> finished_;  // ids of requests; nothing for one that failed
};

}  // namespace fern::sandbox
