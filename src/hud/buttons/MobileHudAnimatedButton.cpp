/*
 * Shows a clip as a button and plays it along with the finger: one animation on pressing, another
 * on lifting or leaving. A flag remembers whether the press is still to be undone. Touches are
 * heard on the holder around the clip, so the clip can be replaced while the listeners stay.
 */
#include "hud/buttons/MobileHudAnimatedButton.h"

#include "core/G.h"
#include "media/Clips.h"
#include "platform/stage/Stage.h"

namespace fern {

MobileHudAnimatedButton::MobileHudAnimatedButton(std::string_view id, std::string clipName, int idleFrame, Point place)
    : HudElement(id), clipName_(std::move(clipName)), idleFrame_(idleFrame), clipHolder_(addGroup(place)) {
    makeClip();
    // Through this pointer a subclass's own buttonDown() runs, which lets it refuse the press.
    clipHolder_->addListener("touchBegin", bind(this, &MobileHudAnimatedButton::buttonDown));
    clipHolder_->addListener("touchEnd", bind(this, &MobileHudAnimatedButton::buttonUp));
    clipHolder_->addListener("touchTap", bind(this, [this] { tapped.dispatch(); }));
    G::stage->addEventListener("mouseMove", bind(this, &MobileHudAnimatedButton::onMouseMove));
}

MobileHudAnimatedButton::~MobileHudAnimatedButton() = default;

// Each new clip needs its own listener for the end of an animation. The old clip is taken off the
// holder first, or both would be drawn, and the new one starts idle.
void MobileHudAnimatedButton::makeClip() {
    buttonClip_ = Clips::make(clipName_);
    buttonClip_->addListener(lumencore::Clip::ANIMATION_FINISHED,
                             bind(this, &MobileHudAnimatedButton::onAnimationFinished));
    clipHolder_->node->removeRenderables();
    clipHolder_->node->addRenderable(buttonClip_);
    showIdle();
}

// Replaces the clip altogether, so an animation that was playing is not resumed.
void MobileHudAnimatedButton::reloadTextures() { makeClip(); }

void MobileHudAnimatedButton::play(const std::string& animation, int repeats) {
    buttonClip_->playAnimation(animation, 0, repeats);
}

// At rest it shows a frame of the same animation that a press plays from frame 0.
void MobileHudAnimatedButton::showIdle() { buttonClip_->playAnimation("up", idleFrame_, 0); }

// --- Under the finger

void MobileHudAnimatedButton::buttonDown() {
    play("up");
    touched_ = true;
}

void MobileHudAnimatedButton::onMouseMove() {
    // Leaving the button undoes the press at once, wherever the finger is lifted later.
    if (touched_ && !clipHolder_->node->getHitNode(G::stage->mouseX(), G::stage->mouseY())) deactivateAnimation();
}

void MobileHudAnimatedButton::buttonUp() {
    // Skipped when the finger has left before or the press was refused, so "down" plays once at
    // most for each press.
    if (touched_) deactivateAnimation();
}

void MobileHudAnimatedButton::deactivateAnimation() {
    play("down");
    touched_ = false;
}

// Sent to the holder, where the button's own touch listeners are as well.
void MobileHudAnimatedButton::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    clipHolder_->addListener(type, listener);
}

void MobileHudAnimatedButton::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    clipHolder_->removeListener(type, listener);
}

// Its mode lies unscaled on the corner of the screen.
std::optional<Rectangle> MobileHudAnimatedButton::getBounds() const {
    // Adds the holder's place to the clip's edge, then scales and shifts by the button: with x =
    // 100, holder 10, left edge -40 and scale 0.5, the result is 100 - 15 = 85. A scale on the
    // holder itself is not counted.
    const lumencore::Bounds& clip = buttonClip_->getBounds();
    return Rectangle{x() + (clipHolder_->x() + clip.left) * scaleX(), y() + (clipHolder_->y() + clip.top) * scaleY(),
                     clip.width() * scaleX(), clip.height() * scaleY()};
}

}  // namespace fern
