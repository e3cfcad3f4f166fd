#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// What the content says of resources, and what they are worth.
class ResourceUtil : public Object {
public:
    const Value resourcesDefinitions;           // the whole table
    std::vector<std::string> resourcesIdsList;  // of goods and materials, which the stash shows

    ResourceUtil();

    std::vector<std::string> getPlayersResources() const;  // those of them that the player has
    static bool canAskForResource(std::string_view resourceId);
    static Value searchIn(std::string_view resourceId);  // where it can be found

    // What a cost list, or the part of it that the player lacks, costs in premium currency. None when the packets that
    // sell its resources never lead there.
    static std::optional<int> convertToPremiumWithDiscount(const Value& cost, double discount,
                                                           bool convertOnlyMissing = true);
    static int getHeartPriceForResource(std::string_view resourceId);  // 0 when hearts do not buy it
};

}  // namespace fern
