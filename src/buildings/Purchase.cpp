/*
 * Answers price questions about shop rows by way of their packets, and guides the player from one
 * purchase to the next. goOnAfter builds the next object with placementFor, the same choice of
 * placement that a first purchase gets.
 */
#include "buildings/Purchase.h"

#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/windows/MobilePopupManager.h"
#include "publisher/store/IInAppPurchase.h"
#include "shop/MobileShopPopup.h"
#include "world/GameState.h"
#include "world/placement/BuyPlacement.h"
#include "world/WorldObject.h"
#include "world/WorldObjectFactory.h"

namespace fern {

namespace {

Ref<Packet> packetOf(const Value& row) { return G::pcktUtil->getPacket(row["id"].text(), row["cost"].text()); }

}  // namespace

bool Purchase::canAfford(const Value& row) { return packetOf(row)->canAfford(); }

bool Purchase::costsPremium(const Value& row) {
    // A row without a cost is not premium, and the test comes first so that no packet is asked
    // for.
    return !row["cost"].isMissing() && packetOf(row)->getPriceInCurrency("premium") > 0;
}

Value Purchase::priceOf(const Value& row) { return row["cost"].isMissing() ? Value() : packetOf(row)->getCost(); }

void Purchase::offerAnew(std::string_view id) {
    const auto shelf = MobileShopPopup::locate({}, id);
    G::stateMgr->switchToNormalMode();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"price_changed", shelf.tab, shelf.position});
}

Ref<AbstractPlacementBehaviour> Purchase::placementFor(std::string_view id, std::string_view command) {
    return make<BuyPlacement>(std::string(G::iapMgr->isIAPProduct(id) ? BuyPlacementTypes::PREMIUM : command));
}

void Purchase::goOnAfter(const WorldObject& bought, std::string_view command) {
    const bool isLimited = bought.data["limit"].isSet();
    const bool isFromStore = G::iapMgr->isIAPProduct(bought.id);  // which has sold just this one
    // The store test stands before canAfford, so a store product is never priced through a packet
    // here. Leaving build mode also ends the chain, even if the player could pay for more.
    if (isLimited || isFromStore || !canAfford(bought.data) || !G::stateMgr->isInBuildMode())
        return G::stateMgr->deactivateBuildMode();
    WorldObjectFactory::create(bought.id, bought.getBackendType(), placementFor(bought.id, command));
}

}  // namespace fern
