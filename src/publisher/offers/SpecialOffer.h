#pragma once

#include <cstdint>

#include "platform/base/Value.h"
#include "publisher/offers/BaseOffer.h"

namespace fern {

// One running offer, or the empty one that changes nothing.
class SpecialOffer : public BaseOffer {
public:
    static constexpr std::string_view DISCOUNT = "discount";
    static constexpr std::string_view DROP_MULTIPLICATION = "drop_multiplication";
    static constexpr std::string_view PACKET_MULTIPLICATION = "packet_multiplication";
    static constexpr std::string_view PURCHASE = "purchase";
    static constexpr std::string_view CHEST_DEAL = "chest_deal";

    SpecialOffer(std::string_view id, double value, std::int64_t endTime);
    static Ref<SpecialOffer> createEmptyOffer();

    const std::string& getId() const { return id_; }
    const Value& getData() const { return data_; }  // nothing for the empty offer and for one that has ended
    std::int64_t getEndTime() const { return endTime_; }
    int getSecondsLeft() const;  // never below 0
    double getValue() const override { return value_; }
    bool isEmpty() const;

    // Runs longer, with the better of the two values.
    void updateData(double value, std::int64_t seconds);
    void offerUsed() override;
    void destroy() { data_ = {}; }

private:
    const std::string id_;
    Value data_;
    std::int64_t endTime_;
    double value_;
};

}  // namespace fern
