#include "world/input/EditModeTimeSwitcher.h"

#include "core/G.h"
#include "platform/device/Device.h"
#include "quests/tutorial/Tutorial.h"
#include "world/GameState.h"
#include "world/input/TouchUtil.h"

namespace fern {

EditModeTimeSwitcher::EditModeTimeSwitcher() {
    timer_->completed.add(bind(this, &EditModeTimeSwitcher::switchToEditMode));
}

void EditModeTimeSwitcher::startWait(const Ref<WorldObject>& object) {
    if (!Tutorial::isCompleted()) return;
    object_ = object;
    timer_->start();
}

void EditModeTimeSwitcher::stopWait() {
    object_ = nullptr;
    timer_->reset();
}

void EditModeTimeSwitcher::switchToEditMode() {
    const Ref<WorldObject> object = object_.lock();
    stopWait();
    // What has gone under the finger, perhaps with the whole village, has not told whether it was lifted since.
    if (!object || object->destroyed()) return;
    platform::Device::instance().vibrate(1000);
    if (!G::stateMgr->activateMoveMode()) return;
    object->performAction();  // lifts it, if it can be moved
    if (TouchUtil::movedObject == object) TouchUtil::touchStarted();
}

}  // namespace fern
