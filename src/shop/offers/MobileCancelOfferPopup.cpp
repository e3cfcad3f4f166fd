/*
 * Fills the general confirm dialog with two texts and a callback that cancels the offer. The
 * callback holds the offer's id alone, so the popup does not depend on the offer's data row.
 */
#include "shop/offers/MobileCancelOfferPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

namespace {
constexpr int headerText = 6042;
constexpr int questionText = 3562;
}  // namespace

Ref<MobilePopupWindow> MobileCancelOfferPopup::create(const Value& arguments) {
    return make<MobileCancelOfferPopup>(arguments[0].toText());
}

MobileCancelOfferPopup::MobileCancelOfferPopup(const std::string& offerId)
    : MobileConfirmPopup(G::cnt->getLockit(headerText), G::cnt->getLockit(questionText),
                         bind(G::offersMgr, &SpecialOffersManager::cancelOffer, offerId), {}) {}

}  // namespace fern
