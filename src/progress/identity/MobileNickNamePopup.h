#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The stone on which the player writes their name.
class MobileNickNamePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileNickNamePopup(std::string_view nickName);
};

}  // namespace fern
