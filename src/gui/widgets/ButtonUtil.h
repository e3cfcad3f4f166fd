#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What all kinds of buttons do alike.
class ButtonUtil {
public:
    static void sendClickStatistic(std::string_view buttonName);  // as NAME@WINDOW

    // Each of several quick taps on it counts. On other widgets the second half of a double tap does nothing, see
    // `platform::DoubleTap`.
    static void takeQuickTaps(GUIContainer& button);

    // For a listener of the back key: taps the button's picture as a finger would, if the key is meant for it. It is
    // meant for the buttons of the current window, and for those outside all windows while none shows.
    static void tapForBackKey(const GUIContainer& button, const GUIContainer& picture);
};

}  // namespace fern
