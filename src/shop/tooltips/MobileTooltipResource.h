#pragma once

#include "shop/tooltips/MobileTooltipGeneric.h"

namespace fern {

// Explains a resource.
class MobileTooltipResource : public MobileTooltipGeneric {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileTooltipResource(const Value& resource);  // its row
};

}  // namespace fern
