/*
 * Keeps the running offers in one list and answers from it which of them applies to a purchase.
 * The list is filled from the player's saved state, grows when an offer is triggered, and shrinks
 * when one is used up, cancelled or found expired by a timer. An ended offer also loses its data,
 * so it can't be put back as it is. Buying a pack has two steps for that reason: the first returns
 * the offers it ended, and the second rebuilds them if the purchase is refused.
 */
#include "publisher/offers/SpecialOffersManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "publisher/offers/MultiOffer.h"
#include "publisher/OrboIntegration.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"

namespace fern {

namespace {

bool endsSooner(const Ref<SpecialOffer>& a, const Ref<SpecialOffer>& b) { return a->getEndTime() < b->getEndTime(); }

bool isOfType(const SpecialOffer& offer, std::string_view type) { return offer.getData()["type"].text() == type; }

// A target is a pair: first the kind, such as "id" or "table", then the name.
bool hasTarget(const SpecialOffer& offer, std::string_view kind, std::string_view name) {
    return std::ranges::any_of(offer.getData()["targets"].items(), [&](const Value& target) {
        return target[0].text() == kind && target[1].toText() == name;
    });
}

// Less than a whole percent makes no offer better than another. The allowance is for the error of reals.
bool isClearlyLess(double value, double other) { return other * 100 - value * 100 >= 1 - 1e-9; }

// Its buttons would lead a pupil where the tutorial has no way back.
void showOffer(std::vector<Value> arguments) {
    if (Tutorial::isCompleted()) G::popwMgr->addPopup(PopupEnum::SPECIAL_OFFERS_POPUP, std::move(arguments));
}

}  // namespace

// An unknown offer is reported with the rest of the state, whose ids are checked after this.
void SpecialOffersManager::init() {
    clean();
    const std::int64_t now = G::timeMgr->getCurrentTime();
    // An entry needs a content row and an end later than now; one that ends at this very second is
    // already over, as in `endExpiredOffers`.
    for (const Value& saved : G::playerState["special_offers"].items())
        if (const std::int64_t end = saved["end_time"].toInt64();
            end > now && G::cnt->hasRow(Tables::SPECIAL_OFFERS, saved["id"]))
            activeOffers_.push_back(make<SpecialOffer>(saved["id"].toText(), saved["value"].toReal(1), end));
    std::ranges::stable_sort(activeOffers_, endsSooner);
    startExpiryCheck();
    if (G::main) G::main->loadingBarCompleted.addOnce(bind(this, &SpecialOffersManager::showRunningOffers));
}

void SpecialOffersManager::clean() {
    // The member is emptied before the offers lose their data, so the list never holds one without
    // it here.
    for (const auto& offer : std::exchange(activeOffers_, {})) offer->destroy();
    changed.removeAll();
}

void SpecialOffersManager::showRunningOffers() {
    const Offers offers = getAllActiveOffersFromCategory("default");
    if (!offers.empty()) showOffer({"default", offers.back()->getId()});
}

// --- Which one applies

Ref<SpecialOffer> SpecialOffersManager::getDiscountOffer(std::string_view packetCode,
                                                         std::string_view itemTable) const {
    // Starts from the value 1, so a discount must take off at least a whole percent: 0.99 replaces
    // the empty offer, 0.995 does not. Between near equals the earlier one in the list stays.
    Ref<SpecialOffer> best = SpecialOffer::createEmptyOffer();
    for (const auto& offer : activeOffers_)
        if (isOfType(*offer, SpecialOffer::DISCOUNT) && isClearlyLess(offer->getValue(), best->getValue()) &&
            (hasTarget(*offer, "id", packetCode) || hasTarget(*offer, "table", itemTable)))
            best = offer;
    return best;
}

Ref<BaseOffer> SpecialOffersManager::getPackageMultiplicationOffer(std::string_view packageId) const {
    // Without a match it keeps the value 1 and holds no ids, so using it ends nothing.
    const auto sum = make<MultiOffer>();
    for (const auto& offer : activeOffers_)
        if (isOfType(*offer, SpecialOffer::PACKET_MULTIPLICATION) && hasTarget(*offer, "id", packageId))
            sum->addOffer(*offer);
    return sum;
}

Ref<SpecialOffer> SpecialOffersManager::highest(std::string_view type) const {
    // The first offer of the type replaces the empty one whatever its value. A later one must be
    // higher by a whole percent: after 1.5, 1.505 is passed over and 1.52 is taken.
    Ref<SpecialOffer> best = SpecialOffer::createEmptyOffer();
    for (const auto& offer : activeOffers_)
        if (isOfType(*offer, type) && (best->isEmpty() || isClearlyLess(best->getValue(), offer->getValue())))
            best = offer;
    return best;
}

SpecialOffersManager::Offers SpecialOffersManager::getAllActiveOffersFromCategory(std::string_view category) const {
    Offers offers = activeOffers_;
    std::erase_if(offers, [&](const auto& offer) { return offer->getData()["category"].text() != category; });
    return offers;
}

Ref<SpecialOffer> SpecialOffersManager::find(std::string_view id) const {
    for (const auto& offer : activeOffers_)
        if (offer->getId() == id) return offer;
    return nullptr;
}

// --- Beginning and end

void SpecialOffersManager::triggerNewOffer(std::string_view id, double value, std::int64_t seconds) {
    const Ref<SpecialOffer> running = find(id);
    const Ref<SpecialOffer> offer =
        running ? running : make<SpecialOffer>(id, value, G::timeMgr->getCurrentTime() + seconds);
    // Read before `add`, whose expiry check would empty the data of an offer that has no seconds
    // left.
    const Value category = offer->getData()["category"];
    running ? running->updateData(value, seconds) : add(offer);
    changed.dispatch();
    G::orboIntegration->report("ce_offer_activated", {offer->getId()});
    showOffer({category, offer->getId(), seconds});
}

void SpecialOffersManager::add(const Ref<SpecialOffer>& offer) {
    activeOffers_.push_back(offer);
    std::ranges::stable_sort(activeOffers_, endsSooner);
    startExpiryCheck();
}

void SpecialOffersManager::offerUsed(std::string_view id) {
    // Only an offer marked "once" ends by being used; the others run until their time is up or
    // they are cancelled.
    if (const Ref<SpecialOffer> offer = find(id); offer && offer->getData()["once"].isSet()) endOffer(id);
}

void SpecialOffersManager::cancelOffer(std::string_view id) {
    const std::string offerId(id);  // it may be the offer's own
    endOffer(offerId);
    G::c2s->cancelOffer(offerId);
}

void SpecialOffersManager::removeShortestOfferFromCategory(std::string_view category) {
    const Offers offers = getAllActiveOffersFromCategory(category);
    // Searched for, because a prolonged offer is not sorted again and the first may no longer end
    // soonest. The copied list also keeps the offer, and so the id passed on, alive while it is
    // ended.
    if (!offers.empty()) endOffer((*std::ranges::min_element(offers, endsSooner))->getId());
}

SpecialOffersManager::Offers SpecialOffersManager::packBought(std::string_view id) {
    // A copy from before the use. Taking away what still runs afterwards leaves the ended ones: of
    // A, B and C, if only A was marked "once", A remains.
    Offers ended = activeOffers_;
    getPackageMultiplicationOffer(id)->offerUsed();
    if (G::cnt->getData(Tables::IAP_SHOP, id)["shop_type"] == "package_shop") getChestOffer()->offerUsed();
    std::erase_if(ended, [&](const auto& offer) { return std::ranges::count(activeOffers_, offer) > 0; });
    return ended;
}

void SpecialOffersManager::packRefused(const Offers& ended) {
    // Built anew from id, value and end, since the old objects have lost their data. One triggered
    // again in the meantime is left as it is, and one whose time has passed goes with the next
    // expiry check.
    for (const auto& offer : ended)
        if (!find(offer->getId())) add(make<SpecialOffer>(offer->getId(), offer->getValue(), offer->getEndTime()));
    changed.dispatch();
}

void SpecialOffersManager::endOffer(std::string_view id) {
    const Ref<SpecialOffer> offer = find(id);
    if (!offer) return;
    offer->destroy();
    std::erase(activeOffers_, offer);
    changed.dispatch();
}

void SpecialOffersManager::startExpiryCheck() {
    const Callback<> check = bind(this, &SpecialOffersManager::endExpiredOffers);
    // Taken off first, so that repeated additions do not pile up checks on the timer.
    G::timeMgr->timer.remove(check);
    if (!activeOffers_.empty()) G::timeMgr->callAndAddToTimer(check);
}

void SpecialOffersManager::endExpiredOffers() {
    // The time is read once for both passes. Otherwise an offer could end between them and be
    // erased without being destroyed.
    const auto hasEnded = [now = G::timeMgr->getCurrentTime()](const auto& offer) {
        return offer->getEndTime() <= now;
    };
    for (const auto& offer : activeOffers_)
        if (hasEnded(offer)) offer->destroy();
    if (std::erase_if(activeOffers_, hasEnded) > 0) changed.dispatch();
}

}  // namespace fern
