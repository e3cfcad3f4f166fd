/*
 * Answers questions about resources from the content and converts costs into premium currency. The
 * conversion replaces a resource by the price of the packet that sells it, and does the same with
 * that price until only premium is left. If any part cannot get there, the whole conversion gives
 * no result.
 */
#include "economy/ResourceUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "platform/base/Numbers.h"

namespace fern {

namespace {

using Currencies = std::vector<std::string>;

Value rowOf(std::string_view resourceId) { return G::cnt->getData(Tables::RESOURCES, resourceId); }

Value costOfOne(std::string_view resourceId, bool usePrimaryCost) {
    return G::pcktUtil->getPacket(resourceId, rowOf(resourceId)["code"].text())->getCost(usePrimaryCost);
}

// `passed` are the currencies through which the conversion has come here.
std::optional<std::int64_t> premiumPriceOf(const std::string& id, int count, double discount, Currencies passed) {
    // A currency met again on the same path means a circle, such as A sold for B and B for A,
    // which would never end.
    if (std::ranges::find(passed, id) != passed.end()) return {};
    // The list is passed by value, so each branch extends its own copy. Two currencies of one
    // price may therefore lead through the same third one without being taken for a circle.
    passed.push_back(id);

    std::int64_t sum = 0;
    const Value cost = CostUtil::multiplyCost(costOfOne(id, true), count);
    for (const Value& pair : cost.items()) {
        const int amount = pair[1].toInt();
        // The discount is a factor on the price, so 0.5 halves it. It is applied only where
        // premium is reached and so does not compound over the steps. The minimum price holds for
        // each such entry.
        if (pair[0] == GameEnum::PREMIUM)
            sum += std::max(G::cnt->getParameter("minimum_price").toInt(), CostUtil::roundDown(discount * amount));
        else if (const auto price = premiumPriceOf(pair[0].toText(), amount, discount, passed))
            sum += *price;
        else
            return {};
    }
    return sum;
}

}  // namespace

ResourceUtil::ResourceUtil() : resourcesDefinitions(G::cnt->getTable(Tables::RESOURCES)) {
    for (const Value& row : resourcesDefinitions.items())
        if (row["type"] == GameEnum::INGAME_SPECIAL || row["type"] == GameEnum::INVENTORY)
            resourcesIdsList.push_back(row["id"].toText());
}

std::vector<std::string> ResourceUtil::getPlayersResources() const {
    std::vector<std::string> held;
    for (const std::string& id : resourcesIdsList)
        if (G::player->hasAny(id)) held.push_back(id);
    return held;
}

bool ResourceUtil::canAskForResource(std::string_view resourceId) { return rowOf(resourceId)["can_be_asked"].isSet(); }

Value ResourceUtil::searchIn(std::string_view resourceId) { return rowOf(resourceId)["search_in"]; }

std::optional<int> ResourceUtil::convertToPremiumWithDiscount(const Value& cost, double discount,
                                                              bool convertOnlyMissing) {
    std::int64_t sum = 0;
    for (const Value& pair : cost.items()) {
        const std::string id = pair[0].toText();
        const int amount = pair[1].toInt();
        if (id == GameEnum::PREMIUM) {
            // Premium in the cost itself counts in full, with no discount or minimum, and even
            // when only what is missing is converted.
            sum += amount;
            continue;
        }
        // What passes this test lacks at least 1, so the difference below stays above 0: of 10
        // needed with 4 in hand, 6 are converted.
        if (convertOnlyMissing && G::player->hasEnough(id, amount)) continue;
        const int held = convertOnlyMissing ? G::player->getCharacteristic(id) : 0;
        const auto price = premiumPriceOf(id, amount - held, discount, {});
        // A total without this resource would be too low, so one that cannot be converted voids
        // the whole result.
        if (!price) return {};
        sum += *price;
    }
    return cutToInt(sum);
}

int ResourceUtil::getHeartPriceForResource(std::string_view resourceId) {
    if (!rowOf(resourceId)["alternative_cost"].isSet()) return 0;
    // The price in hearts belongs to the alternative cost, hence `false` for the primary one.
    return CostUtil::amountOf(costOfOne(resourceId, false), GameEnum::HEART);
}

}  // namespace fern
