/*
 * Leads a window through its life, from hidden to open to gone. The signal `showed` starts the
 * opening tween, onScaledIn and `stand` finish it, and `wake` a moment later lets in the first
 * taps. `remove` slides the window out and ends in `destroy`, which may also be called directly
 * and does its work once; its signal `removed` tells the manager to go on. What opening changes
 * outside the window, such as postponed image loading, the top panel's layer and hidden world
 * layers, has to be undone on each way out.
 */
#include "gui/windows/MobilePopupWindow.h"

#include <cxxabi.h>

#include "core/analytics/Statistics.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "hud/top/MobileHeartHudElement.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "quests/tutorial/Tutorial.h"
#include "world/camera/Camera.h"

namespace fern {

namespace {

using platform::Ease;
using platform::Tween;

constexpr double openingSeconds = 0.3;
constexpr double openingScale = 0.05;
constexpr double restAfterOpening = 0.2;
constexpr int forEver = -1;

// Adds nothing but its type, by which setOffset knows the groups that must not move.
class ScreenGroup : public GUIContainer {};

// Without its namespaces. Analytics hears it as it is spelled here: a class that is renamed is a new window to them.
std::string classNameOf(const MobilePopupWindow& window) {
    const char* mangled = typeid(window).name();
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr),
                                                       std::free);
    const std::string name = plain ? plain.get() : mangled;
    // "fern::MobileShopPopup" becomes "MobileShopPopup". Without a colon rfind gives npos, and
    // npos + 1 is 0, so the whole name stays.
    return name.substr(name.rfind(':') + 1);
}

Point middleOf(const MobilePopupWindow& window) {
    const int offset = window.isOverTopPanel() ? 0 : G::uiScale->getPopupOffset();
    return {double(G::stage->stageWidth() / 2), double(G::stage->stageHeight() / 2 + offset)};
}

}  // namespace

MobilePopupWindow::MobilePopupWindow(const WindowTraits& traits)
    : traits_(traits), showTime_(G::timeMgr->getCurrentTime()) {
    // Both run once. The window stays invisible until the manager fires `showed`, so one that
    // waits in the queue is not seen.
    showed.addOnce(bind(this, &MobilePopupWindow::animateIn));
    animatedIn.addOnce(bind(this, &MobilePopupWindow::playEffects));
    G::sndEffectMgr->playEffect(traits.openSound);
    setVisible(false);
    updateTouches();
}

MobilePopupWindow::~MobilePopupWindow() = default;

// --- Opening

void MobilePopupWindow::animateIn() {
    wasShown_ = true;
    setVisible(true);
    Tween::from(this, openingSeconds, {{"scaleX", openingScale}, {"scaleY", openingScale}},
                {.ease = Ease::quintOut, .onComplete = bind(this, &MobilePopupWindow::onScaledIn)});
    // Holds back image loading while the window grows. `stand` ends this, or `destroy` if the
    // window goes before that.
    GUIAssets::setPostponeImageLoading(true);
    if (isOverTopPanel()) G::gui->moveTopPanelToLowerLayer();
}

void MobilePopupWindow::onScaledIn() {
    // layersDisabled_ is shared by all windows, so only the first fullscreen one hides the world.
    // layersDisabledByThis_ remembers which one it was, and that one brings the world back.
    if (!isRemoved_ && !layersDisabled_ && isFullscreenPopup()) {
        G::layers->disableWorldLayers();
        layersDisabled_ = layersDisabledByThis_ = true;
    }
    G::enterFrame.addOnce(bind(this, &MobilePopupWindow::stand));
}

void MobilePopupWindow::stand() {
    // This comes a frame after the tween, and the window may have been destroyed in between.
    if (isDestroyed_) return;
    GUIAssets::setPostponeImageLoading(false);
    // Set before animatedIn fires, so that its listeners find the window open and
    // closeWhenStanding no longer puts off the closing.
    animationCompleted = true;
    Tween::delayedCall(restAfterOpening, bind(this, &MobilePopupWindow::wake));
    G::eventBus->dispatchEvent(getOpenedEvent());
    animatedIn.dispatch();
}

Ref<PopupOpenedEvent> MobilePopupWindow::getOpenedEvent() const { return make<PopupOpenedEvent>(windowTypeName); }

// --- Deciding

bool MobilePopupWindow::hasAttention() const {
    return !isDecided_ && !isRemoved_ && G::popwMgr->currentPopup() == this;
}

void MobilePopupWindow::setDecided(bool decided) {
    isDecided_ = decided;
    updateTouches();
}

// Taps get in only when none of the three flags is set. Whoever changes one of them has to call
// this afterwards.
void MobilePopupWindow::updateTouches() { setMouseEnabled(!isResting_ && !isDecided_ && !isRemoved_); }

void MobilePopupWindow::wake() {
    isResting_ = false;
    updateTouches();
}

void MobilePopupWindow::answer(const Callback<>& action) {
    payOnce([&] {
        guarded(action);
        // Follows the action, which therefore still finds the window open.
        closeWhenStanding();
        return true;
    });
}

// --- Closing

void MobilePopupWindow::closeWhenStanding() {
    // In the middle of opening, the closing waits for animatedIn. A window that was never shown
    // would wait for that signal in vain, so it is removed at once.
    if (wasShown_ && !animationCompleted) return animatedIn.addOnce(bind(this, &MobilePopupWindow::remove));
    remove();
}

void MobilePopupWindow::handleClose() {
    // Does nothing while a tween moves the window, so a tap on the close button breaks off neither
    // opening nor leaving.
    if (!Tween::isRunningOn(this)) remove();
}

// The window remains a child of the manager until the slide is over; isRemoved_ marks it as
// leaving from the start, and makes a second call harmless.
void MobilePopupWindow::remove() {
    if (isRemoved_) return;
    beginClosing();
    Tween::to(this, REMOVE_POPUP_ANIMATION_DURATION, {{"x", double(G::stage->fullScreenWidth())}},
              {.ease = Ease::backIn, .onComplete = bind(this, &MobilePopupWindow::destroy)});
    G::sndEffectMgr->playEffect("close_window");
}

// Runs twice for a window that slides out, from `remove` and from `destroy`. Emptying `closing`
// and exchanging the flag make the second run tell nobody and leave the world layers alone.
void MobilePopupWindow::beginClosing() {
    isRemoved_ = true;
    updateTouches();
    listeners.release();
    closing.dispatch();
    closing.removeAll();
    if (std::exchange(layersDisabledByThis_, false)) showWorldAgain();
}

void MobilePopupWindow::showWorldAgain() {
    if (std::exchange(layersDisabled_, false)) G::layers->enableWorldLayers();
}

// Whatever fails in a subclass, the window leaves and the next one comes.
void MobilePopupWindow::destroy() {
    if (std::exchange(isDestroyed_, true)) return;
    // Keeps the window alive to the end of this method, even if removeChild drops the last other
    // reference.
    const Ref<MobilePopupWindow> alive = this;
    beginClosing();
    Tween::killOf(this);
    // `stand` returns early for a destroyed window, so loading has to be resumed here if the
    // opening was cut short.
    if (wasShown_ && !animationCompleted) GUIAssets::setPostponeImageLoading(false);

    guarded([&] { G::eventBus->dispatchEvent(getClosedEvent()); });
    if (wasShown_ && isOverTopPanel()) G::gui->moveTopPanelToHigherLayer();
    guarded([&] {
        const int secondsOpen = int(G::timeMgr->getCurrentTime() - showTime_);
        WindowCloseStatistic(traits_.statisticPrefix + classNameOf(*this), secondsOpen, getAdditionalStatsData())
            .dispatchStatistic();
    });
    guarded([&] { dispose(); });
    // Has to precede `removed`: the manager's listener looks at its children to find the windows
    // that are left.
    G::popwMgr->removeChild(alive);
    removed.dispatch();
    removed.removeAll();
}

void MobilePopupWindow::dispose() {
    // The nodes of effects hang directly on this window's node and are no child widgets, so they
    // are detached by hand.
    for (const Effect& effect : std::exchange(effects_, {})) effect.node->detachFromParent();
    GUIContainer::dispose();
    heartsHud_ = nullptr;
}

Ref<PopupClosedEvent> MobilePopupWindow::getClosedEvent() const {
    return make<PopupClosedEvent>(windowTypeName, Value::object());
}

// --- Layout

double MobilePopupWindow::getPopupScale() const {
    return isOverTopPanel() ? G::uiScale->menuScale : G::uiScale->popupsScale;
}

double MobilePopupWindow::getEffectivePopupWidth() const { return G::stage->fullScreenWidth() / getPopupScale(); }

// The screen in the window's own units, with the origin at the window's middle. For a stage and
// screen of 960 by 640, scale 0.5 and no offset, this is x -960, y -640, 1920 wide and 1280 high.
// An offset of 20 moves y to -680.
Rectangle MobilePopupWindow::getScreenArea() const {
    const double scale = getPopupScale();
    const Point middle = middleOf(*this);
    return {-middle.x / scale, -middle.y / scale, getEffectivePopupWidth(), G::stage->fullScreenHeight() / scale};
}

Ref<GUIContainer> MobilePopupWindow::addScreenGroup() { return add(make<ScreenGroup>()); }

void MobilePopupWindow::center() {
    const Point middle = middleOf(*this);
    setPosition(middle.x, middle.y);
}

void MobilePopupWindow::keepCentered() {
    center();
    // beginClosing releases this listener, so a resize cannot pull a window back to the middle
    // while it slides out.
    listeners.on(G::camera->screenResized, bind(this, &MobilePopupWindow::center));
}

// Adds to the present positions, so repeated calls add up, and children added later are not moved.
void MobilePopupWindow::setOffset(double x, double y) {
    for (const Ref<GUIContainer>& child : children())
        if (!refCast<ScreenGroup>(child)) child->setPosition(child->x() + x, child->y() + y);
}

// Nobody has told a newcomer of hearts yet.
void MobilePopupWindow::showHeartsHud() {
    if (!Tutorial::isCompleted()) return;
    // Made on the first call and then only shown or hidden. It stands 95 units from the left edge
    // of the screen, however wide that is.
    if (!heartsHud_) heartsHud_ = add(make<MobileHeartHudElement>(), {getScreenArea().x + 95, -285});
    heartsHud_->setVisible(true);
}

void MobilePopupWindow::hideHeartsHud() {
    if (heartsHud_) heartsHud_->setVisible(false);
}

// --- Effects

void MobilePopupWindow::addOneTimeAnimation(const std::string& name, double x, double y, double scaleX, double scaleY) {
    addEffect(name, {x, y}, {scaleX, scaleY}, 1);
}

void MobilePopupWindow::addRepeatableAnimation(const std::string& name, double x, double y, double scaleX,
                                               double scaleY) {
    addEffect(name, {x, y}, {scaleX, scaleY}, forEver);
}

// Only prepares the clip. playEffects is bound to animatedIn for one run, so an effect has to be
// added before that to be started by it.
void MobilePopupWindow::addEffect(const std::string& name, Point place, Point scale, int repeats) {
    const Ref<lumencore::Clip> clip = Clips::make(name, G::device->materialMgr->materialBasicAlphaDefault);
    const Effect effect{make<lumencore::Node>(), clip, repeats};
    effect.node->touchEnabled = false;
    effect.node->setPosition(place.x, place.y);
    effect.node->setScaleX(scale.x);
    effect.node->setScaleY(scale.y);
    effect.node->addRenderable(effect.clip);
    node->addChild(effect.node);
    effects_.push_back(effect);
}

// Those without end begin at different moments, so that equal ones do not look alike.
void MobilePopupWindow::playEffects() {
    constexpr int framesApart = 37;
    int next = 0;
    for (const Effect& effect : effects_) {
        // std::exchange gives the old value and moves `next` on: three endless effects start at
        // frames 0, 37 and 74, while those that play once start at 0.
        const int start = effect.repeats == forEver ? std::exchange(next, next + framesApart) : 0;
        effect.clip->playAnimation("1", start, effect.repeats);
    }
}

}  // namespace fern
