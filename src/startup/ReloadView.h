#pragma once

#include <string>

#include "platform/base/Callback.h"

namespace fern {

// What the player sees while the game has lost its server: a picture that covers the game, and the question whether to
// try again.
class ReloadView : public Object {
public:
    // Placeholder: the reload image and the busy indicator.
    void showWaitingScreen() {}
    void hideWaitingScreen() {}

    // Without native dialogs the answer is yes, half a second later.
    void showReconnectDialog(const Callback<>& chosen);

private:
    void onAnswer(const std::string& label, const Callback<>& chosen);
};

}  // namespace fern
