#include "shop/bank/CouponRibbon.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "publisher/offers/SpecialOffer.h"

namespace fern {

namespace {
constexpr int couponText = 6297;
}

CouponRibbon::CouponRibbon(const Ref<SpecialOffer>& coupon) : coupon_(coupon) {
    addImage("ribbon_end", {-452, 0});
    addImage("ribbon_end", {452, 0, -1, 1});
    addImage("ribbon_center", {0, 0, 230, 1});
    couponText_ = addText("button_violet_ipad", {-390, -22, 780, 43}, {}, {.vAlign = IText::MIDDLE});

    addHelpButton(*this, {424, 0}, bind(this, &CouponRibbon::openCouponPopup));
    G::timeMgr->callAndAddToTimer(bind(this, &CouponRibbon::updateCouponText));
}

CouponRibbon::~CouponRibbon() = default;

void CouponRibbon::updateCouponText() {
    couponText_->setText(G::cnt->getLockit(couponText),
                         {coupon_->getPromotionText(), LockitUtil::getFormattedTimeText(coupon_->getSecondsLeft())});
}

void CouponRibbon::openCouponPopup() {
    const Value category = coupon_->getData()["category"];
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::SPECIAL_OFFERS_POPUP, {category});
}

void CouponRibbon::dispose() {
    G::timeMgr->timer.remove(bind(this, &CouponRibbon::updateCouponText));
    GUIContainer::dispose();
}

}  // namespace fern
