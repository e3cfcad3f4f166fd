/*
 * Turns a long press on an object into the edit mode. startWait runs a timer and a check on each
 * frame, which shows the ring once the press is too long for a tap. stopWait cancels both, and the
 * timer's completion leads to switchToEditMode. The ring is shared by all instances.
 */
#include "world/input/EditModeTimeSwitcher.h"

#include "core/G.h"
#include "gui/widgets/GUICircleProgressBar.h"
#include "gui/widgets/GUIImage.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/input/TouchUtil.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {

constexpr int longestTap = 350;  // in milliseconds

Ref<GUICircleProgressBar> addRing(double wait) {
    constexpr double aboveFinger = 84, size = 0.7;
    const double unit = G::uiScale->bottomPanelScale;
    const auto ring = make<GUICircleProgressBar>(ProgressbarStyle::CIRCLE_FIGHT, 1, 1, 0, 0, wait);
    const Point place = TransformationUtil::stageToWorld({G::stage->mouseX(), G::stage->mouseY() - aboveFinger * unit});
    ring->addImage("icon_edit", {0, 0, 0.8});
    ring->setPosition(place.x, place.y);
    // The ring lies in the world, so dividing by the zoom keeps its size on the screen: with a
    // unit of 1 and a zoom of 2 the scale is 0.35.
    ring->setScale(size * unit / G::camera->currentZoom());
    G::layers->textLayer->addChild(ring->node);
    return ring;
}

}  // namespace

Ref<GUICircleProgressBar>& EditModeTimeSwitcher::ring_ = perGame<Ref<GUICircleProgressBar>>();

EditModeTimeSwitcher::EditModeTimeSwitcher() {
    timer_->completed.add(bind(this, &EditModeTimeSwitcher::switchToEditMode));
}

void EditModeTimeSwitcher::startWait(const Ref<WorldObject>& object) {
    if (!Tutorial::isCompleted()) return;
    // Set before the check below, so a second call during a wait changes the object but does not
    // restart the time.
    object_ = object;
    if (timer_->isRunning()) return;
    timer_->start();
    since_ = platform::Clock::now();
    G::enterFrame.add(bind(this, &EditModeTimeSwitcher::showWait));
}

void EditModeTimeSwitcher::stopWait() {
    object_ = nullptr;
    timer_->reset();
    G::enterFrame.remove(bind(this, &EditModeTimeSwitcher::showWait));
    // Emptying ring_ lets the next press make a new ring, and makes a repeated stopWait harmless.
    if (const Ref<GUICircleProgressBar> ring = std::exchange(ring_, nullptr)) {
        ring->node->detachFromParent();
        ring->dispose();
    }
}

void EditModeTimeSwitcher::showWait() {
    const double passed = double(platform::Clock::now() - since_) - longestTap;
    if (passed < 0) return;
    // The ring covers only what is left after a tap: with a delay of 1000 ms it runs from 0 to
    // 650.
    if (!ring_) ring_ = addRing(timer_->delay() - longestTap);
    ring_->setValue(passed);
}

void EditModeTimeSwitcher::switchToEditMode() {
    // Taken before stopWait, which clears object_.
    const Ref<WorldObject> object = object_.lock();
    stopWait();
    // What has gone under the finger, perhaps with the whole village, has not told whether it was lifted since.
    if (!object || object->destroyed()) return;
    platform::Device::instance().vibrate(1000);
    if (!G::stateMgr->activateMoveMode()) return;
    object->performAction();  // lifts it, if it can be moved
    // The finger is already down and will send no new touchBegin, so the drag is started here.
    if (AbstractPlacementBehaviour::inHand() == object) TouchUtil::touchStarted();
}

}  // namespace fern
