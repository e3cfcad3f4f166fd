#pragma once

#include <limits>

#include "platform/base/Signal.h"
#include "platform/stage/Stage.h"

namespace fern {

// Knows whether the application has just been in the background, where connections die without anybody's fault. While
// the device sleeps they may survive, but the server's village goes on alone: so the game is rebuilt when it wakes.
class AppActivationMonitor : public Object {
public:
    static constexpr int CONNECTION_INITIALIZATION_DELAY = 500;  // milliseconds

    bool shouldAutoReload = false;  // a failed request rebuilds the game without asking
    Signal<> returned;              // the application has come from the background

    AppActivationMonitor();
    void addActivationListeners(const Ref<platform::Stage>& stage);
    void recalculateAutoReloadFlag();  // the link calls it at every reply
    bool isInBackground() const { return activeSince_ == never; }

private:
    void noticeSleep();
    void onActivate();
    void onDeactivate();

    static constexpr double never = std::numeric_limits<double>::max();
    double activeSince_;
};

}  // namespace fern
