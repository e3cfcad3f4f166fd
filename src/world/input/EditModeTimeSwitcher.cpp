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
    platform::Device::instance().vibrate(1000);
    G::stateMgr->activateMoveMode();
    if (!G::stateMgr->isInMoveMode() || !object || object->destroyed()) return;
    object->performAction();  // lifts it, if it can be moved
    if (TouchUtil::movedObject == object) TouchUtil::touchStarted();
}

}  // namespace fern
