#pragma once

#include "core/PerGame.h"
#include "platform/run/Timer.h"

namespace fern {

class GUICircleProgressBar;
class WorldObject;

// The long press on an object: a ring fills above the finger, then comes the mode in which things are moved, with the
// object in the player's hand.
class EditModeTimeSwitcher : public Object {
public:
    EditModeTimeSwitcher();

    void setWaitTime(unsigned seconds) { timer_->setDelay(seconds * 1000.0); }
    void startWait(const Ref<WorldObject>& object);
    void stopWait();

private:
    void showWait();
    void switchToEditMode();

    static Ref<GUICircleProgressBar>& ring_;

    const Ref<platform::Timer> timer_ = make<platform::Timer>(1000, 1);
    WeakRef<WorldObject> object_;
    std::int64_t since_ = 0;
};

}  // namespace fern
