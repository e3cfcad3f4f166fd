/*
 * Moves a ship between three stops read from its data row: where it appears, the pier and where it
 * disappears. `arriveIn`, `moor` and `depart` each go through `show`, which ends the voyage before
 * and makes the node if there is none. `sailTo` then starts the movement and its sound.
 * `voyageSeconds_` is above zero only while she sails, and `stop` resets it together with the
 * tween and the sound.
 */
#include "buildings/harbour/Ship.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/G.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"
#include "startup/Main.h"
#include "world/effects/AnimationFx.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using platform::Ease;
using platform::Tween;

Ship::Ship(const Value& row, const TileCoords& harbour, int arrivalSeconds, Callback<> tapped)
    : clipName_(row["anim_params"][0].toText()), soundId_(row["popup_params"][0].toText()),
      appearing_(readStop(row["anim_params"][1], harbour)), pier_(readStop(row["anim_params"][2], harbour)),
      disappearing_(readStop(row["anim_params"][3], harbour)), arrivalSeconds_(arrivalSeconds),
      tapped_(std::move(tapped)), animationFx_(make<AnimationFx>()) {}

Ship::~Ship() = default;

Point Ship::placeOf(const Value& offset, const TileCoords& harbour) {
    return TransformationUtil::tileCoordsToWorld({harbour.row + offset[0].toInt(), harbour.column + offset[1].toInt()});
}

Ship::Stop Ship::readStop(const Value& stop, const TileCoords& harbour) {
    return {stop[0].toText(), placeOf(stop[1], harbour)};
}

double Ship::departureSeconds() const {
    const double approach = distance(appearing_.place, pier_.place);
    // If the approach is 100 long and takes 20 seconds, a way out of 150 takes 30. Without an
    // approach there is no speed to go by, and the result is 0.
    return approach > 0 ? arrivalSeconds_ * distance(pier_.place, disappearing_.place) / approach : 0;
}

void Ship::arriveIn(double seconds) {
    // The part of the approach still ahead. With 5 of 20 seconds left it is 0.25, so the ship
    // starts a quarter of the way out from the pier. More seconds than the approach takes start it
    // at the far end.
    const double share = arrivalSeconds_ > 0 ? std::clamp(seconds / arrivalSeconds_, 0.0, 1.0) : 0;
    const Point from = appearing_.place, to = pier_.place;
    show(appearing_.animation, {to.x + share * (from.x - to.x), to.y + share * (from.y - to.y)});
    if (share > 0 && distance(from, to) > 0) sailTo(to, seconds, Ease::sineOut, bind(this, &Ship::stop));
}

void Ship::moor() { show(pier_.animation, pier_.place); }

void Ship::depart() {
    // With no time to sail the ship vanishes at once instead of gliding away.
    if (departureSeconds() <= 0) return remove();
    show(disappearing_.animation, pier_.place);
    sailTo(disappearing_.place, departureSeconds(), Ease::sineIn, bind(this, &Ship::remove));
}

void Ship::remove() {
    stop();
    animationFx_->disable();
    if (const auto node = std::exchange(node_, nullptr)) node->detachFromParent();
    clip_ = nullptr;
}

void Ship::show(const std::string& animation, Point place) {
    stop();
    // Made anew after `remove`, and otherwise kept from arrival to departure with its listener.
    if (!node_) {
        node_ = make<lumencore::Node>();
        clip_ = Clips::make(clipName_);
        node_->addRenderable(clip_);
        node_->addListener("touchTap", bind(this, [this] { tapped_(); }));
        G::layers->object->addChild(node_);
        animationFx_->setParent(node_, clip_);
        animationFx_->enable();
    }
    node_->setPosition(place.x, place.y);
    clip_->playAnimation(animation);
}

void Ship::sailTo(Point place, double seconds, double (*ease)(double), const Callback<>& arrived) {
    // Set before `startSound`, which does nothing unless `isMoving` and takes the length of the
    // tween from here.
    voyageSeconds_ = seconds;
    Tween::to(node_, seconds, {{"x", place.x}, {"y", place.y}}, {.ease = ease, .onComplete = arrived});
    startSound();
}

void Ship::stop() {
    voyageSeconds_ = 0;
    if (node_) Tween::killOf(node_.get());
    if (const auto sound = std::exchange(sound_, nullptr)) G::sndEffectMgr->stopSfx(sound);
}

void Ship::startSound() {
    if (!isMoving() || sound_) return;
    // Called again once the loading bar is full. The check above then keeps a ship silent that has
    // stopped meanwhile.
    if (G::main && !G::main->isLoadingBarCompleted)
        return G::main->loadingBarCompleted.addOnce(bind(this, &Ship::startSound));
    sound_ = G::sndEffectMgr->playEffect(soundId_, true);
    // She is heard most on her way: at one end of it she is slow, at the other far off.
    constexpr auto swell = [](double share) { return 1 - std::sin(std::numbers::pi * share); };
    // The tween aims at volume 0, and `swell` gives 1 at both ends and 0 halfway. So the sound is
    // silent at the start, full in the middle and silent again at the end.
    Tween::to(sound_, voyageSeconds_, {{"volume", 0}}, {.ease = swell});
}

}  // namespace fern
