/*
 * Draws a strip with the coupon's promotion text and the time left, and refreshes both from a
 * callback on the shared timer. The constructor registers that callback and `dispose` removes it,
 * so both must name the same method. The help button replaces the current popup with the special
 * offers window.
 */
#include "shop/bank/CouponRibbon.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "publisher/offers/SpecialOffer.h"

namespace fern {

namespace {
constexpr int couponText = 6297;
}

CouponRibbon::CouponRibbon(double width, const Ref<SpecialOffer>& coupon) : coupon_(coupon) {
    addStretched(*this, "coupon_ribbon", {-width / 2, -27, width, 54});
    couponText_ = addText("button_violet_ipad", {60 - width / 2, -20, width - 130, 40}, {},
                          {.vAlign = IText::MIDDLE, .multiline = false});

    addHelpButton(*this, {width / 2 - 54, 0}, bind(this, &CouponRibbon::openCouponPopup));
    // The text field was made empty; this callback is what fills it.
    G::timeMgr->callAndAddToTimer(bind(this, &CouponRibbon::updateCouponText));
}

CouponRibbon::~CouponRibbon() = default;

void CouponRibbon::updateCouponText() {
    couponText_->setText(G::cnt->getLockit(couponText),
                         {coupon_->getPromotionText(), LockitUtil::getFormattedTimeText(coupon_->getSecondsLeft())});
}

void CouponRibbon::openCouponPopup() {
    // Read before the popup is removed, since that can take this ribbon down as well.
    const Value category = coupon_->getData()["category"];
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::SPECIAL_OFFERS_POPUP, {category});
}

void CouponRibbon::dispose() {
    G::timeMgr->timer.remove(bind(this, &CouponRibbon::updateCouponText));
    GUIContainer::dispose();
}

}  // namespace fern
