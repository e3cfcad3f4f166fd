#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// An offer of the publisher that the player has accepted: rewards for money, for gold or runes, or for nothing.
class DealInfo {
public:
    static constexpr std::string_view REAL_DEAL = "real_deal";
    static constexpr std::string_view GOLD_DEAL = "gold_deal";
    static constexpr std::string_view RUNE_DEAL = "rune_deal";
    static constexpr std::string_view GO_TO_LINK = "go_to_link";
    static constexpr std::string_view GIFT = "gift";

    // From {type: KIND, KIND: {item, itemtype, qty, ...}}. What makes no sense is logged, and gives none.
    static std::optional<DealInfo> read(const std::string& offerId, const Value& offerData);

    Value getEventData() const;
    void dealAccepted() const;  // the rewards come from the server

private:
    bool readRewards(const Value& deal);
    bool readTerms(const Value& deal);
    void buyAtStore() const;
    void reportStatistic(std::string_view reportType, const std::vector<Value>& extra = {}) const;

    std::string type_;
    std::string id_;  // of the offer; of the store's product for a real deal
    Value rewards_ = Value::list();
    std::string costResource_;
    int cost_ = 0;
    std::string link_;
};

}  // namespace fern
