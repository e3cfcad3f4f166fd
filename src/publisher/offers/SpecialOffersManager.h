#pragma once

#include <vector>

#include "platform/base/Signal.h"
#include "publisher/offers/SpecialOffer.h"

namespace fern {

// The offers that run: which one applies to a packet, a pack or a chest, and when they end.
class SpecialOffersManager : public Object {
public:
    using Offers = std::vector<Ref<SpecialOffer>>;

    Signal<> changed;  // one begins, goes on for longer, or ends; loses its listeners with every load of the content

    void init();

    // Where none applies, the answer is an offer of the value 1.
    Ref<SpecialOffer> getDiscountOffer(std::string_view packetCode, std::string_view itemTable) const;
    Ref<BaseOffer> getPackageMultiplicationOffer(std::string_view packageId) const;
    Ref<SpecialOffer> getPurchaseOffer() const { return highest(SpecialOffer::PURCHASE); }
    Ref<SpecialOffer> getChestOffer() const { return highest(SpecialOffer::CHEST_DEAL); }
    Offers getAllActiveOffersFromCategory(std::string_view category) const;

    void triggerNewOffer(std::string_view id, double value,
                         std::int64_t seconds);  // one that runs goes on for so much longer
    void offerUsed(std::string_view id);
    void cancelOffer(std::string_view id);
    void removeShortestOfferFromCategory(std::string_view category);
    Offers packBought(std::string_view id);  // uses the offers that make it larger, and answers which it has ended
    void packRefused(const Offers& ended);   // they run on

private:
    Ref<SpecialOffer> find(std::string_view id) const;
    Ref<SpecialOffer> highest(std::string_view type) const;
    void clean();
    void add(const Ref<SpecialOffer>& offer);
    void startExpiryCheck();
    void endExpiredOffers();
    void endOffer(std::string_view id);
    void showRunningOffers();

    Offers activeOffers_;  // by their end, as it was when one was last added
};

}  // namespace fern
