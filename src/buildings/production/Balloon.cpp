/*
 * Flies a balloon between the market and the sky, using one node again and again. Both flights and
 * the landed view go through show, which first calls hide to stop running tweens and drop the old
 * clip, so a new flight can interrupt another.
 */
#include "buildings/production/Balloon.h"

#include "core/G.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Ease;
using platform::Tween;

namespace {

constexpr const char *emptyClip = "marketplace_baloon_empty", *fullClip = "marketplace_baloon_full";

constexpr int BALLOON_X_OFFSET = 80, BALLOON_UP_Y_OFFSET = -900, BALLOON_LAND_Y_OFFSET = -100;
constexpr double FLIGHT_TIME_IN_SEC = 9, fadeSeconds = 1;

}  // namespace

Balloon::Balloon() { node_->touchEnabled = false; }

void Balloon::flyAway(Point market, const Callback<>& gone) {
    G::sndEffectMgr->playEffect("fly_balloon");
    show(emptyClip, market, BALLOON_LAND_Y_OFFSET);
    Tween::to(node_, FLIGHT_TIME_IN_SEC, {{"y", market.y + BALLOON_UP_Y_OFFSET}}, {.ease = Ease::linear});
    // The fade starts at 8 seconds and ends with the flight at 9, so gone is called once the
    // balloon is invisible. With the market at y 500, it has risen from 400 to -400.
    Tween::to(node_, fadeSeconds, {{"alpha", 0}}, {.delay = FLIGHT_TIME_IN_SEC - fadeSeconds, .onComplete = gone});
}

void Balloon::land(Point market, const Callback<>& landed) {
    G::sndEffectMgr->playEffect("return_balloon");
    show(fullClip, market, BALLOON_UP_Y_OFFSET);
    Tween::from(node_, fadeSeconds, {{"alpha", 0}});
    Tween::to(node_, FLIGHT_TIME_IN_SEC, {{"y", market.y + BALLOON_LAND_Y_OFFSET}}, {.onComplete = landed});
}

void Balloon::showLanded(Point market) { show(fullClip, market, BALLOON_LAND_Y_OFFSET); }

void Balloon::show(const char* clipName, Point market, int height) {
    hide();
    node_->addRenderable(Clips::loopingEffect(clipName));
    node_->setPosition(market.x + BALLOON_X_OFFSET, market.y + height);
    // flyAway leaves the node at alpha 0, and land needs the full value here to fade in towards.
    node_->setAlpha(1);
    G::layers->balloon->addChild(node_);
}

void Balloon::hide() {
    Tween::killOf(node_.get());
    node_->removeRenderables();
    node_->detachFromParent();
}

}  // namespace fern
