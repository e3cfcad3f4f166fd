#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// A line of the tutor, low over the village.
class MobileTutorialModalPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileTutorialModalPopup(const Value& textId);
};

}  // namespace fern
