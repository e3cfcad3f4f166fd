#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The tutor explains something. Each button closes the window after it has done its own work.
class MobileShowMeInfo : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    // Without buttons it has one that says OK.
    MobileShowMeInfo(std::string_view title, std::string_view description, std::vector<Ref<GUIButton>> buttons);
};

}  // namespace fern
