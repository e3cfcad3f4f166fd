#pragma once

#include "shop/tooltips/DeviceTooltip.h"

namespace fern {

// A picture with its name and a description, as high as they need.
class MobileTooltipGeneric : public DeviceTooltip {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileTooltipGeneric(std::string_view picturePath, const Value& nameTextId, const Value& descriptionTextId);
};

}  // namespace fern
