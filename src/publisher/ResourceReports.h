#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "platform/base/Object.h"

namespace fern {

class OrboIntegration;

// What the publisher hears of gains and spending: sums now and then, and at once the changes of currencies that it
// has a name for.
class ResourceReports : public Object {
public:
    explicit ResourceReports(OrboIntegration& owner) : owner_(owner) {}

    void count(std::string_view resourceId, int amount, std::string_view actionName);
    void flush();  // a line for every resource that has changed since the last time

    void reportDetails(std::string_view resourceId, int amount, std::string_view statisticSource,
                       std::string_view sourceDetail);

private:
    static constexpr std::string_view RESOURCES_TO_REPORT[] = {"gold", "premium", "energy", "heart",
                                                               "xp",   "wood",    "food",   "mana"};
    struct ResourceChangeInfo {
        std::int64_t spent = 0, earned = 0, purchased = 0, gifted = 0;
        bool operator==(const ResourceChangeInfo&) const = default;
    };

    OrboIntegration& owner_;
    std::array<ResourceChangeInfo, std::size(RESOURCES_TO_REPORT)> batches_;
};

}  // namespace fern
