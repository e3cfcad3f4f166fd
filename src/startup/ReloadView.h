#pragma once

#include "platform/base/Callback.h"

namespace fern {

class RefreshBackground;

// What the player sees while the game has lost its server: a picture that covers the game, and the question whether to
// try again.
class ReloadView : public Object {
public:
    ReloadView();
    ~ReloadView() override;

    void showWaitingScreen();  // the picture, and the busy indicator
    void hideWaitingScreen();

    // Without native dialogs the answer is yes, half a second later.
    void showReconnectDialog(const Callback<>& chosen);
    // The same after a log-in elsewhere, as long as no window can say so.
    void showSecondLoginDialog(const Callback<>& chosen);
    // The same for a package that lacks something that the game cannot start without.
    void showDamageDialog(const Callback<>& chosen);

private:
    Ref<RefreshBackground> image_;  // made once
};

}  // namespace fern
