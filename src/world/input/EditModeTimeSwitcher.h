#pragma once

#include "platform/run/Timer.h"

namespace fern {

class WorldObject;

// The long press on an object: it switches to the mode in which things are moved, and puts the object under the finger.
class EditModeTimeSwitcher : public Object {
public:
    EditModeTimeSwitcher();

    void setWaitTime(unsigned seconds) { timer_->setDelay(seconds * 1000.0); }
    void startWait(const Ref<WorldObject>& object);
    void stopWait();

private:
    void switchToEditMode();

    const Ref<platform::Timer> timer_ = make<platform::Timer>(1000, 1);
    WeakRef<WorldObject> object_;
};

}  // namespace fern
