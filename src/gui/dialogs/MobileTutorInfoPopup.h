#pragma once

#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The base of short dialogs: the tutor says a header and a text, above a row of buttons.
class MobileTutorInfoPopup : public MobilePopupWindow {
public:
    // Side by side beneath what the tutor says, as she stands before the window's offset. Two fill the bubble's width.
    static void addButtons(GUIContainer& window, const std::vector<Ref<GUIButton>>& buttons);

protected:
    MobileTutorInfoPopup() : MobilePopupWindow({.fullscreen = false}) {}

    virtual void setup() = 0;  // makes the buttons and calls `setupGraphics`
    virtual void setPopupOffset() { setOffset(-16, -38); }
    void setupGraphics(std::string_view header, std::string_view text, const std::vector<Ref<GUIButton>>& buttons,
                       const TextParameters& names = {}, TutorMood mood = TutorMood::happy);

    void created() override;
};

}  // namespace fern
