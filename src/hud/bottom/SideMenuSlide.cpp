/*
 * Turns a finger on the menu's tab into a slide between two places. Pressing takes hold of the
 * menu, moving drags it along, and releasing decides which way the rest of the slide goes. The
 * menu's own callbacks show and hide its entries on the way.
 */
#include "hud/bottom/SideMenuSlide.h"

#include <algorithm>
#include <cmath>

#include "core/G.h"
#include "gui/controls/Finger.h"
#include "gui/widgets/GUIImage.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileProgressBoard.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "world/input/UserInputManager.h"

namespace fern {

using platform::Tween;

namespace {
constexpr double travel = 277;      // units of the panel, in a second
constexpr double longestTap = 25;   // units
constexpr double flickSpeed = 0.5;  // units a millisecond
}  // namespace

// Shut means 277 units further right, turned into pixels: at a scale of 2 that is 554.
SideMenuSlide::SideMenuSlide(GUIContainer& mode, const Ref<MobileInventorySlider>& menu, Point openPlace, double scale)
    : menu_(menu), finger_(make<Finger>(mode)), scale_(scale), openX_(openPlace.x), closedX_(openX_ + travel * scale),
      y_(openPlace.y) {
    finger_->pressed.add(bind(this, &SideMenuSlide::onPressed));
    finger_->moved.add(bind(this, &SideMenuSlide::onMoved));
    finger_->released.add(bind(this, &SideMenuSlide::onReleased));
}

SideMenuSlide::~SideMenuSlide() = default;

void SideMenuSlide::close() {
    if (isOpen_) slide(false);
}

// The normal mode comes with the menu shut, also when it takes its own place.
void SideMenuSlide::restartShut(bool takesTouches) {
    // Does not place the menu itself. Letting go of the finger keeps a drag from before from
    // moving it on.
    takesTouches_ = takesTouches;
    isOpen_ = false;
    finger_->letGo();
    menu_->sliderIn();
}

// The time follows the distance: one second for the whole way, half a second from the middle.
// Updates are passed on only while it opens, as they make the entries appear.
void SideMenuSlide::slide(bool opens) {
    isOpen_ = opens;
    const double target = opens ? openX_ : closedX_;
    Tween::Options options{.ease = platform::Ease::bounceOut};
    if (opens) {
        G::gui->topPanel->raiseBoards();
        menu_->disableShaking();
        options.onUpdate = bind(menu_, &MobileInventorySlider::sliderUpdate, openX_);
    }
    options.onComplete = bind(menu_, opens ? &MobileInventorySlider::sliderOut : &MobileInventorySlider::sliderIn);
    Tween::to(menu_, std::abs(target - menu_->x()) / (closedX_ - openX_), {{"x", target}, {"y", y_}}, options);
}

void SideMenuSlide::onPressed(Point place) {
    if (!takesTouches_ || finger_->isSecondHalf()) return;
    // Only the tab's own node counts, so something lying above it keeps the touch.
    if (G::layers->guiLayer->getHitNode(place.x, place.y) != menu_->tab->node.get()) return;
    finger_->follow();
    // A slide under way would pull against the finger; the drag goes on from where the menu is
    // now.
    Tween::killOf(menu_.get());
    menu_->disableShaking();
    startMenuX_ = menu_->x();
    startTime_ = platform::Clock::now();
}

void SideMenuSlide::onMoved(Point place) {
    // The menu never leaves the stretch between open and shut. A second touch ends the drag as if
    // the finger had been lifted here.
    menu_->setPosition(std::clamp(startMenuX_ + place.x - finger_->start().x, openX_, closedX_), y_);
    if (G::inputMgr->getTouchPointsNum() <= 1) return;
    finger_->letGo();
    onReleased(place);
}

void SideMenuSlide::onReleased(Point place) {
    G::inputMgr->deleteClick = true;
    // Positive to the left, the way it opens. Up to 25 units is a tap and turns the state round. A
    // pull of 100 units is a flick if it took less than 200 milliseconds, and its direction
    // decides; after a slower one the nearer end wins.
    const double pulled = (finger_->start().x - place.x) / scale_;
    if (std::abs(pulled) <= longestTap) return slide(!isOpen_);
    const bool isFlick = std::abs(pulled) > flickSpeed * double(platform::Clock::now() - startTime_);
    slide(isFlick ? pulled > 0 : menu_->x() < (openX_ + closedX_) / 2);
}

}  // namespace fern
