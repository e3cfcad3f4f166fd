/*
 * Draws an offer's picture and promotion text with a countdown below, which a timer refreshes for
 * as long as the icon lives. Listeners put on the whole are handed to the picture, and disposing
 * ends the timer's calls.
 */
#include "hud/bottom/SingleOfferIndicator.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "publisher/offers/PromotionText.h"
#include "publisher/offers/SpecialOffer.h"

namespace fern {

SingleOfferIndicator::SingleOfferIndicator(SpecialOffer& offer) : offer_(&offer) {
    addImage("hud_offer_burst", {0, 12})->setMouseEnabled(false);
    const auto holder = addGroup({0, 12, 0.5});
    icon_ = holder->add(make<GUIImage>(), {0, 0, 1.22});
    GUIAssets::drawImage(*icon_, "resources/" + offer.getData()["icon"].toText(), true);
    addPromotionText(*holder, *offer_, offer_->getData()["icon_text_params"]);
    addImage("clock_sign", {0, 70})->setMouseEnabled(false);
    countdown_ = addText("sign_small", {-50, 55, 100, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    // Comes last, because showTimeLeft() writes to the countdown made just above.
    G::timeMgr->callAndAddToTimer(bind(this, &SingleOfferIndicator::showTimeLeft));
}

SingleOfferIndicator::~SingleOfferIndicator() = default;

void SingleOfferIndicator::showTimeLeft() {
    int left = offer_->getSecondsLeft();
    // From an hour upwards the time is cut to whole minutes: 3725 becomes 3720 and stays so until
    // 3719, which gives 3660. The text is set only when this value changes; -1 at the start lets
    // the first one through.
    if (left >= 3600) left -= left % 60;  // the text has no seconds then, and is not made anew for each
    if (std::exchange(shownSeconds_, left) != left) countdown_->setText(LockitUtil::getFormattedTimeText(left));
}

// Relies on icon_, which the constructor makes.
void SingleOfferIndicator::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    icon_->addListener(type, listener);
}

void SingleOfferIndicator::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    icon_->removeListener(type, listener);
}

void SingleOfferIndicator::dispose() {
    // Names the same method as the constructor did, to take that very listener off the timer
    // before the base class disposes the rest.
    G::timeMgr->timer.remove(bind(this, &SingleOfferIndicator::showTimeLeft));
    GUIContainer::dispose();
}

}  // namespace fern
