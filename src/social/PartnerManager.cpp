/*
 * Replaces the current popup with the one for missing resources, handing it the premium price.
 */
#include "social/PartnerManager.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

void PartnerManager::requestMorePremium(int price) {
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopupOnTop(PopupEnum::OUT_OF_RESOURCE, {"premium", price});
}

}  // namespace fern
