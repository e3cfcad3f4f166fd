#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class SpecialOffer;

// The bank's reminder of a running coupon: what it gives, and for how long yet.
class CouponRibbon : public GUIContainer {
public:
    CouponRibbon(double width, const Ref<SpecialOffer>& coupon);
    ~CouponRibbon() override;

    void dispose() override;

private:
    void updateCouponText();
    void openCouponPopup();

    const Ref<SpecialOffer> coupon_;
    Ref<GUITextField> couponText_;
};

}  // namespace fern
