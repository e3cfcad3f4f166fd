/*
 * Makes the whole row anew whenever the offers change, with one icon for each category that has an
 * active offer.
 */
#include "hud/bottom/MobileSpecialOfferIndicator.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/SingleOfferIndicator.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

namespace {
constexpr int pitch = 120;
}

MobileSpecialOfferIndicator::MobileSpecialOfferIndicator() : HudElement("offer_indicator") { update(); }

void MobileSpecialOfferIndicator::update() {
    removeAllChildren(true);
    const Value table = G::cnt->getTable(Tables::SPECIAL_OFFERS_CATEGORIES);
    std::vector<Value> categories(table.items().begin(), table.items().end());
    // Stable, so categories with the same position keep the order of the table.
    std::ranges::stable_sort(categories, {}, [](const Value& row) { return row["position"].toReal(); });

    for (const Value& category : categories) {
        const std::string id = category["id"].toText();
        const auto offers = G::offersMgr->getAllActiveOffersFromCategory(id);
        if (offers.empty()) continue;
        // The offer that ends first stands for its category. The list is not empty here, which
        // min() requires.
        const auto endsFirst = std::ranges::min(offers, {}, [](const auto& offer) { return offer->getEndTime(); });
        // Icons already added set the place, so a skipped category leaves no gap: x is -15, then
        // -135, then -255.
        add(make<SingleOfferIndicator>(*endsFirst), {-15 - pitch * numChildren(), 15})
            ->addListener("touchTap",
                          unowned([id] { G::popwMgr->addPopup(PopupEnum::SPECIAL_OFFERS_POPUP, {Value(id)}); }));
    }
    // Again and again: each load of the content drops the listeners.
    G::offersMgr->changed.add(bind(this, &MobileSpecialOfferIndicator::update));
}

}  // namespace fern
