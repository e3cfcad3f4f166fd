/*
 * Adapts the general shop card to buildings: limits, the count on the card, a tooltip and the
 * placing of what is bought. Placed and stashed buildings count together, so the card listens to
 * the stash from construction until `dispose` and redraws when its count changes. `buy` first
 * checks the room on the map and then hands over to the base class; `completeTransaction` starts
 * the placement. What differs between types of buildings comes from `ShopBuildingType`.
 */
#include "shop/cards/MobileBuildingShopSlot.h"

#include "buildings/Purchase.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/packets/Packet.h"
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/ShopBuildingType.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/placement/BuyPlacement.h"
#include "world/WorldObjectFactory.h"

namespace fern {

namespace {

int countOwned(std::string_view id) {
    return G::bldgsUtil->getBuildingCount(id) + G::stash->getInStashCount(Tables::STASH_BUILDINGS, id);
}

}  // namespace

MobileBuildingShopSlot::MobileBuildingShopSlot(std::string_view id) : MobileShopSlot(id, Tables::BUILDINGS) {
    G::stash->changed.add(bind(this, &MobileBuildingShopSlot::onStashChanged));
}

void MobileBuildingShopSlot::dispose() {
    G::stash->changed.remove(bind(this, &MobileBuildingShopSlot::onStashChanged));
    MobileShopSlot::dispose();
}

bool MobileBuildingShopSlot::isAtLimit(const Value& building) {
    // A limit of 0 means no limit. With a limit of 3, two on the map and one in the stash already
    // reach it.
    const int limit = building["limit"].toInt();
    return limit != 0 && countOwned(building["id"].text()) >= limit;
}

std::string MobileBuildingShopSlot::houseSlotLabel(const Packet& price) {
    // Empty when the price is real money or premium; otherwise it shows that the building takes up
    // one place. `buy` likewise skips the check for room when the card costs premium.
    return price.isIAP() || price.getPriceInCurrency("premium") > 0 ? "" : "\t%i{currency_home} 1";
}

std::string MobileBuildingShopSlot::getPriceSuffix() const { return houseSlotLabel(*packet_); }

std::string MobileBuildingShopSlot::getOrboUnlockStat() const {
    return std::string(ShopBuildingType::of(productData_).unlockStat);
}

// --- The face

void MobileBuildingShopSlot::setupGraphics() {
    MobileShopSlot::setupGraphics();
    addHelpButton(*this, cornerPlace(), bind(this, &MobileBuildingShopSlot::showTooltip));
}

std::string MobileBuildingShopSlot::getCountText() const {
    // No count while visiting someone else.
    if (!ShopBuildingType::of(productData_).showsCount || G::visitMgr->isAway()) return {};
    return std::to_string(countOwned(containerId)) + "/" + std::to_string(productData_["limit"].toInt());
}

// A gift may be the last that is allowed.
void MobileBuildingShopSlot::onStashChanged() {
    // Comparing texts avoids a redraw when the stash changes in ways that do not touch this
    // building; cards without a count are left alone.
    if (countLabel_ && countLabel_->text() != getCountText()) show();
}

void MobileBuildingShopSlot::showTooltip() {
    // The tooltip gets this card's own `buy` and `premiumUnlock` as callbacks, so a purchase made
    // there passes the same checks.
    G::popwMgr->addPopupOnTop(ShopBuildingType::of(productData_).tooltip,
                              {containerId, callbackValue<>(bind(this, &MobileBuildingShopSlot::buy)),
                               callbackValue<>(bind(this, &MobileShopSlot::premiumUnlock))});
}

// --- Buying

void MobileBuildingShopSlot::buy() {
    if (!packet_) return;
    // With 10 buildings on the map and 10 allowed, a purchase without premium ends here and the
    // shop gives way to the popup about happiness.
    if (costsPremium() || G::bldgMgr->buildingsOnMap < G::bldgMgr->allowedBuildings) return MobileShopSlot::buy();
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addAnswer(PopupEnum::OUT_OF_HAPPINESS_POPUP);
}

void MobileBuildingShopSlot::completeTransaction() {
    // Nothing is created unless build mode could be entered.
    if (G::stateMgr->activateBuildMode())
        WorldObjectFactory::create(containerId, "building",
                                   Purchase::placementFor(containerId, BuyPlacementTypes::BUILDING));
}

}  // namespace fern
