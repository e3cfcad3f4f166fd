/*
 * Leads from the chest deal's page to the chest popup: the button closes the offer window first
 * and then opens the popup.
 */
#include "shop/offers/ChestDealOfferContainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int lookText = 6204;
}

std::string ChestDealOfferContainer::getBtnText() const { return G::cnt->getLockit(lookText); }

void ChestDealOfferContainer::buttonPressed() {
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::CHEST_OFFER_POPUP);
}

}  // namespace fern
