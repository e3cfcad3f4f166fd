#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// A window of good news: a fanfare, balloons and fireworks, and the offer to tell everyone.
class CelebrationPopup : public MobilePopupWindow {
protected:
    explicit CelebrationPopup(const char* fanfare);

    // All but what it is about: that stands in the middle of the sky, and the balloons leave it this much room.
    void addStage(int titleText, const char* fourthFirework, double room);
    void addButtons(const Callback<>& share);  // both close the window

public:
    // What the player gets, on a card with its name and its amount below.
    static void addRewardCard(GUIContainer& parent, const Rectangle& area, std::string_view picture,
                              std::string_view name, std::string_view amount);
};

}  // namespace fern
