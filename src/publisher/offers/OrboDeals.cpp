/*
 * Turns moments in the game into placement names for the publisher's integration, and carries out
 * the deals that come back. The data of a closed window is compared with a table of placements,
 * while entering and reloading wait for the loading bar. An accepted offer is read into a deal,
 * which waits until the game can take it.
 */
#include "publisher/offers/OrboDeals.h"

#include "core/content/Content.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/ObjectUtil.h"
#include "gui/PopupEnum.h"
#include "link/ClientToServer.h"
#include "publisher/offers/DealInfo.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/OrboIntegration.h"
#include "publisher/sdk/OfferEvent.h"
#include "startup/Main.h"

namespace fern {

namespace {

// What the event of a closed window must hold.
struct Placement {
    const char* name;
    Value data;
};

Value leftWithout(std::string_view resource) {
    return {{"name", PopupEnum::OUT_OF_RESOURCE}, {"resourceId", resource}, {"requestedMore", false}};
}

// With "gold" the data holds the name, the attempt and the gold flag. With "purchaseAttempted" it
// sets a key that is already there, so that placement asks for no particular resource.
Value leftBankWith(const char* flag) {
    Value data{{"name", PopupEnum::PREMIUM_SHOP}, {"purchaseAttempted", true}};
    data.set(flag, true);
    return data;
}

std::vector<Placement> placements() {
    return {
        {"on_the_map_out_of_runes", leftWithout(GameEnum::PREMIUM)},
        {"on_the_map_out_of_hearts", leftWithout(GameEnum::HEART)},
        {"on_the_map_out_of_gold", leftWithout(GameEnum::GOLD)},
        {"on_the_map_out_of_food", leftWithout(GameEnum::FOOD)},
        {"on_the_map_out_of_wands", leftWithout(GameEnum::WAND)},
        {"on_the_map_out_of_swords", leftWithout(GameEnum::SWORD)},
        {"on_the_map_out_of_energy", {{"name", "BuyEnergyPopup"}}},
        {"level_up", {{"name", "LevelUpPopup"}}},
        {"after_closing_window", Value()},
        {"purchase_attempted", leftBankWith("purchaseAttempted")},
        {"purchase_attempted_runes", leftBankWith("premium")},
        {"purchase_attempted_gold", leftBankWith("gold")},
        {"purchase_attempted_hearts", leftBankWith("heart")},
    };
}

// Not while the game reloads: the purse is empty then, and requests are given up.
void carryOut(const DealInfo& deal) {
    // Tries again on the next frame and checks both conditions anew, so neither the event nor the
    // acceptance happens before both hold.
    if (!G::isGameInitialized() || G::c2s->isReconnecting()) return G::enterFrame.addOnce(unowned(carryOut, deal));
    G::eventBus->dispatchEvent(make<OrboDealEvent>(deal.getEventData()));
    deal.dealAccepted();
}

}  // namespace

OrboDeals::OrboDeals() { G::eventBus->addEventListener(PopupClosedEvent::TYPE, bind(this, &OrboDeals::onPopupEvent)); }

void OrboDeals::checkAppEnterOffer() { G::main->loadingBarCompleted.addOnce(bind(this, &OrboDeals::onAppEntered)); }
void OrboDeals::checkAppReloadOffer() { G::main->loadingBarCompleted.addOnce(bind(this, &OrboDeals::onAppReloaded)); }
void OrboDeals::onAppEntered() { G::orboIntegration->showOffer("appOpen"); }
void OrboDeals::onAppReloaded() { G::orboIntegration->showOffer("on_the_map"); }

void OrboDeals::onPopupEvent(IngameEvent& event) {
    // Does not stop at the first match: one closed window can ask for several placements, in the
    // order of the table.
    for (const Placement& placement : placements()) {
        const IngameEventFilter filter(Value{{"type", PopupClosedEvent::TYPE}, {"data", placement.data}});
        if (filter.matches(event)) G::orboIntegration->showOffer(placement.name);
    }
}

void OrboDeals::onOfferEvent(OfferEvent& event) {
    if (event.subType != OfferEvent::OFFER_ACCEPTED) return;
    // Data that gives no deal ends here, without an event or an acceptance.
    if (const std::optional<DealInfo> deal = DealInfo::read(event.offerId, event.offerData)) carryOut(*deal);
}

Value OrboDeals::getChestDeal(int tier) {
    // The constant serves as the id of a content row here. The row is read whether or not such an
    // offer runs, so the caller has to know that a chest deal is on.
    const Value chests = G::cnt->getData(Tables::SPECIAL_OFFERS, SpecialOffer::CHEST_DEAL)["targets"];
    return ArrayUtil::find(chests, "tier", tier);
}

}  // namespace fern
