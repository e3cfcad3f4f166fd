#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The tutor announces a story line. The game itself tells them as dialogues.
class MobilePlotStartPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobilePlotStartPopup(std::string_view plotQuestId);
};

}  // namespace fern
