/*
 * Shows a window that grows on its first arrival on the stage, keeps itself centred as the screen
 * changes, and reports how long it was open when it goes. remove() plays the slide and ends in
 * destroy(), which can also be called directly. Both check their state first, so a second call
 * does nothing.
 */
#include "gui/display/PopupWindow.h"

#include <cmath>

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/StageUtil.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"
#include "world/camera/Camera.h"

namespace fern {

using platform::Ease;
using platform::Tween;

PopupWindow::PopupWindow(std::string nameInStatistics)
    : statisticName(std::move(nameInStatistics)), showTime_(G::timeMgr->getCurrentTime()) {
    name = "popup_window";
    window->addChild(background);
    addChild(window);
    addEventListener("addedToStage", bind(this, &PopupWindow::onAddedToStage));
    // destroy() takes this off again with an equal binding.
    G::camera->screenResized.add(bind(this, &PopupWindow::fixPosition));
}

void PopupWindow::created() { playSfxWhenWindowOpen(); }

void PopupWindow::playSfxWhenWindowOpen() { G::sndEffectMgr->playEffect("open_window"); }

void PopupWindow::onAddedToStage() {
    // Moving the window to another parent can raise the event again; only the first time starts
    // the clock and the growth.
    if (std::exchange(wasShown_, true)) return;
    showTime_ = G::timeMgr->getCurrentTime();
    Tween::from(this, 0.2, {{"scaleX", 0.2}, {"scaleY", 0.2}}, {.ease = Ease::backOut});
}

// --- Its place

void PopupWindow::center() {
    setPosition(std::trunc(StageUtil::stageWidth / 2), std::trunc(StageUtil::stageHeight / 2));
}

// Moves `window` along with the other children. fixPosition() computes the place of `window`
// afresh and so must add the offset again.
void PopupWindow::setOffset(double x, double y) {
    offset_ = {x, y};
    for (int i = 0; i < childCount(); ++i) childAt(i)->setPosition(childAt(i)->x() + x, childAt(i)->y() + y);
}

// The other children have their offset already.
void PopupWindow::fixPosition() {
    correctPosition();
    window->setPosition(window->x() + offset_.x, window->y() + offset_.y);
}

void PopupWindow::correctPosition() {
    // Whole pixels only: a stage 1001 wide and a background of 400 give 300, not 300.5.
    window->setPosition(std::trunc((StageUtil::stageWidth - background->width()) / 2),
                        std::trunc((StageUtil::stageHeight - background->height()) / 2));
}

// --- Closing

void PopupWindow::remove() {
    // The flag is set before the slide starts, so a second click on the way out starts no second
    // tween.
    if (isDestroyed() || std::exchange(isRemoved_, true)) return;
    mouseEnabled = mouseChildren = false;
    Tween::to(this, 0.35, {{"x", StageUtil::stageWidth}, {"blur", 1}},
              {.ease = Ease::backIn, .onComplete = bind(this, &PopupWindow::destroy)});
    G::sndEffectMgr->playEffect("close_window");
}

void PopupWindow::setBlur(double share) {
    blur_ = std::max(share, 0.0);  // the slide draws back first
    setFilters({{.kind = platform::Filter::Kind::blur, .blurX = 50 * blur_, .blurY = 8 * blur_}});
}

void PopupWindow::destroy() {
    if (isDestroyed()) return;
    // Being taken off the parent may drop the last other reference, and `removed` is still needed
    // after that.
    const Ref<PopupWindow> alive = this;
    WindowCloseStatistic(statisticName, int(G::timeMgr->getCurrentTime() - showTime_), getAdditionalStatsData())
        .dispatchStatistic();
    DisplayUtil::destroyChildren(*this);
    G::camera->screenResized.remove(bind(this, &PopupWindow::fixPosition));
    VekSprite::destroy();
    // Listeners are told last, when isDestroyed() is already true.
    removed.dispatch();
    removed.removeAll();
}

const Property* PopupWindow::property(std::string_view wanted) const {
    // Makes the blur reachable by name for the tween in remove(); other names go on to the base
    // class.
    static constexpr Property table[] = {fern::property<&PopupWindow::blur, &PopupWindow::setBlur>("blur")};
    return findProperty(table, wanted, VekSprite::property(wanted));
}

}  // namespace fern
