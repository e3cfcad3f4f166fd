/*
 * Adds the bonuses of several offers into one value and passes a use on to each by id.
 */
#include "publisher/offers/MultiOffer.h"

#include <stdexcept>

#include "core/G.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

void MultiOffer::addOffer(const SpecialOffer& offer) {
    const std::string_view type = offer.getData()["type"].text();
    if (!offersIds_.empty() && type != type_) throw std::logic_error("Cannot add offers of different types!");
    type_ = type;
    offersIds_.push_back(offer.getId());
    // Only the part above 1 counts: 1.5 and 1.25 give 1 + 0.5 + 0.25 = 1.75.
    value_ += offer.getValue() - 1;
}

void MultiOffer::addOffers(const std::vector<Ref<SpecialOffer>>& offers) {
    for (const auto& offer : offers) addOffer(*offer);
}

void MultiOffer::offerUsed() {
    // Keeps this object alive should a listener drop it during the loop.
    const Ref<MultiOffer> alive = this;
    for (const std::string& id : offersIds_) G::offersMgr->offerUsed(id);
}

}  // namespace fern
