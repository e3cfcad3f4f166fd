/*
 * Shows the running offers of a category in one window, a page at a time. The constructor fetches
 * the list once and sorts it by end time; from then on it only shrinks, when the manager's
 * `changed` signal lets dropEndedOffers() take out what has ended and renew the tabs and, if need
 * be, the page. The first page's count-up waits until the window has finished its opening
 * animation.
 */
#include "shop/offers/MobileSpecialOffersPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "shop/offers/BaseSpecialOfferContainer.h"
#include "shop/offers/SpecialOfferTab.h"

namespace fern {

Ref<MobilePopupWindow> MobileSpecialOffersPopup::create(const Value& arguments) {
    const std::string category = arguments[0].toText();
    // The constructor calls front() on this list, so an empty category has to be turned away here.
    if (G::offersMgr->getAllActiveOffersFromCategory(category).empty()) return nullptr;
    return make<MobileSpecialOffersPopup>(category, arguments[1].toText(), arguments[2].toInt());
}

MobileSpecialOffersPopup::MobileSpecialOffersPopup(std::string_view category, const std::string& offerId, int offerTime)
    : MobilePopupWindow({.fullscreen = false, .overTopPanel = true}),
      categoryData_(G::cnt->getData(Tables::SPECIAL_OFFERS_CATEGORIES, category)),
      specialOffers_(G::offersMgr->getAllActiveOffersFromCategory(category)) {
    std::ranges::stable_sort(specialOffers_, {}, [](const auto& offer) { return offer->getEndTime(); });

    keepCentered();
    addStretched(*this, "board", {-460, -310, 920, 620})->setMouseEnabled(false);
    add(make<GUIXButton>("mobile", bind(this, &MobilePopupWindow::handleClose)), {446, -296});
    setupTabs();
    showOffer(offerId.empty() ? specialOffers_.front()->getId() : offerId, offerTime);

    listeners.on(G::offersMgr->changed, bind(this, &MobileSpecialOffersPopup::dropEndedOffers));
    animatedIn.addOnce(bind(this, &MobileSpecialOffersPopup::animateTimerText));
}

MobileSpecialOffersPopup::~MobileSpecialOffersPopup() = default;

void MobileSpecialOffersPopup::setupTabs() {
    // With a limit of 1 there is nothing to switch between: `tabs_` stays empty and showOffer()
    // has no tab to mark.
    if (categoryData_["limit"].toInt() <= 1) return;
    // The old tabs are set aside first because the size of `tabs_` gives each new one its place:
    // the first stands at -220, the second at -128.
    const auto former = std::exchange(tabs_, {});
    for (const auto& offer : specialOffers_) {
        const Callback<> tapped = bind(this, &MobileSpecialOffersPopup::showOffer, offer->getId(), 0);
        tabs_.push_back(
            add(make<SpecialOfferTab>(offer->getData(), tapped), {-473, -220 + 92 * int(tabs_.size()), 0.9}));
    }
    for (const auto& tab : former) disposeChild(tab);
}

void MobileSpecialOffersPopup::showOffer(const std::string& offerId, int addedTime) {
    for (const auto& tab : tabs_) tab->setSelected(tab->getOfferId() == offerId);
    // Choosing the shown offer again keeps its page, and with it a count-up that may be under way.
    if (currentOffer_ && currentOffer_->getId() == offerId) return;
    // An id that is not in the list leaves the page as it is. At the start that means no page,
    // hence the null checks on `currentOffer_`.
    for (const auto& offer : specialOffers_)
        if (offer->getId() == offerId) {
            const auto container = add(BaseSpecialOfferContainer::createOfferContainer(offer, addedTime));
            disposeChild(std::exchange(currentOffer_, container));
        }
}

void MobileSpecialOffersPopup::animateTimerText() {
    if (currentOffer_) currentOffer_->animateAddingTime();
}

// Several may have ended in the same second.
void MobileSpecialOffersPopup::dropEndedOffers() {
    // An ended offer is known by its missing row. The page keeps a row of its own, so its getId()
    // still answers below.
    if (std::erase_if(specialOffers_, [](const auto& offer) { return offer->getData().isNothing(); }) == 0) return;
    if (specialOffers_.empty()) return closeWhenStanding();

    setupTabs();
    if (!currentOffer_) return;
    const std::string shown = currentOffer_->getId();
    const bool runsOn = std::ranges::any_of(specialOffers_, [&](const auto& offer) { return offer->getId() == shown; });
    showOffer(runsOn ? shown : specialOffers_.front()->getId(), 0);
}

}  // namespace fern
