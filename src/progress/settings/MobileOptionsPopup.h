#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The player's settings: volumes, notifications, the social log-in and the nickname, and the ways to language and
// support.
class MobileOptionsPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileOptionsPopup();

private:
    Ref<GUIContainer> addRow(int index, int labelText);
    void addLogIn(int index);
    void addNickname(int index);
    void addButtons(double y);
    void onMusicVolume(double percent, bool isDragging);
    void onSoundVolume(double percent);
};

}  // namespace fern
