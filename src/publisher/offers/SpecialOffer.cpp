/*
 * Keeps an offer's value and end beside its content row. The empty offer is known by a reserved
 * id, reads no content, and does nothing when used.
 */
#include "publisher/offers/SpecialOffer.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "platform/base/Numbers.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

namespace {
constexpr std::string_view emptyOfferId = "SpecialOffer_EMPTY_OFFER";
}  // namespace

SpecialOffer::SpecialOffer(std::string_view id, double value, std::int64_t endTime)
    : id_(id), endTime_(endTime), value_(value) {
    if (!isEmpty()) data_ = G::cnt->getData(Tables::SPECIAL_OFFERS, id);
}

Ref<SpecialOffer> SpecialOffer::createEmptyOffer() { return make<SpecialOffer>(emptyOfferId, 1.0, 0); }

bool SpecialOffer::isEmpty() const { return id_ == emptyOfferId; }

int SpecialOffer::getSecondsLeft() const { return std::max(0, cutToInt(endTime_ - G::timeMgr->getCurrentTime())); }

void SpecialOffer::updateData(double value, std::int64_t seconds) {
    // Added to the old end, not to the present time: 100 seconds left and 60 more make 160.
    endTime_ += seconds;
    // The lower value is better for a discount, so 0.8 and 0.7 give 0.7; otherwise 1.5 and 2 give
    // 2.
    value_ = data_["type"].text() == DISCOUNT ? std::min(value_, value) : std::max(value_, value);
}

void SpecialOffer::offerUsed() {
    if (!isEmpty()) G::offersMgr->offerUsed(id_);
}

}  // namespace fern
