/*
 * Fits the stash card to potions, with the name looked up through the recipe row's text_id and a
 * button label of its own.
 */
#include "workshop/stash/MobilePotionStashSlot.h"

#include "buildings/effects/Effect.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/StashedObject.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {
constexpr int useText = 94;
}  // namespace

MobilePotionStashSlot::MobilePotionStashSlot(const Ref<StashedObject>& stashedObject)
    : MobileStashSlot(stashedObject, Tables::RECIPE, "quests/") {}

std::string MobilePotionStashSlot::getProductName() const { return G::cnt->getLockit(productData_["text_id"]); }

std::string MobilePotionStashSlot::getButtonLabel() const { return G::cnt->getLockit(useText); }

void MobilePotionStashSlot::takeFromStash() {
    // The popup is removed first, so that nothing the potion opens can be taken for the current
    // one.
    G::popwMgr->removeCurrentPopup();
    Effect::usePotion(stashedObject_->objectId);
}

}  // namespace fern
