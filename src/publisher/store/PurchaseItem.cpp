/*
 * Notes what the player had spent when a purchase begins, and reports the new sum in cents once it
 * has succeeded.
 */
#include "publisher/store/PurchaseItem.h"

#include <algorithm>

#include "core/G.h"
#include "economy/Player.h"
#include "publisher/notifications/PushWooshManager.h"
#include "publisher/OrboIntegration.h"
#include "publisher/store/StoreId.h"

namespace fern {

namespace {
constexpr std::string_view centsSpent = "preciousness_level";
}

void PurchaseItem::begin() {
    stage = Stage::atTheStore;
    spentBefore = G::playerState[centsSpent].toInt64();
}

// The state of a reload in between may hold the price already.
void PurchaseItem::reportStatistics() const {
    const int price = data["price"].toInt();
    // With 1000 spent before and a price of 499 this is 1499, also when the state holds 1499
    // already; adding to the state would count the price twice.
    const std::int64_t spent = std::max(spentBefore + price, G::playerState[centsSpent].toInt64());
    if (spentBefore == 0)
        G::orboIntegration->report("ce_converted",
                                   {G::player->getCharacteristic(GameEnum::LEVEL), StoreId::ofRow(data).fullId()});
    // During the update of the tags the state holds the sum without this price, 1000 in the
    // example; the full sum follows right after.
    G::playerState.set(centsSpent, spent - price);
    PushWooshManager::updatePaymentsTags(price);
    G::playerState.set(centsSpent, spent);
    G::orboIntegration->report("ce_spent_dollars", {double(spent) / 100});
}

}  // namespace fern
