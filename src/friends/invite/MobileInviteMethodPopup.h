#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Three ways to new neighbours. It takes the place of its opener, to which its back button returns.
class MobileInviteMethodPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileInviteMethodPopup();

private:
    static void goBack();

    // A popup's name and its arguments, from the last opening that had any.
    inline static std::vector<Value>& backTarget_ = perGame<std::vector<Value>>();
};

}  // namespace fern
