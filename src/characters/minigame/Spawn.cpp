/*
 * Takes a character through rising, staying, ducking away and removal, where the end of one stage
 * starts the next. Death cuts in with a fade that leads to the same removal. A single tween_ holds
 * the stage that is running, so a new stage replaces it, and pausing or removing acts on it alone.
 */
#include "characters/minigame/Spawn.h"

#include "characters/minigame/MinigameCharacter.h"

namespace fern::minigame {

using platform::Tween;

Spawn::Spawn(const Transform& where) : transform(where) {}
Spawn::~Spawn() = default;

void Spawn::addEnemy(const Value& entry, double offset) {
    enemy_ = add(make<MinigameCharacter>(entry[0].toText(), entry[4].isTrue(), offset),
                 {0, 0, transform.direction * characterScale, characterScale});
    enemy_->setRotation(transform.startRotation);
    enemy_->onDead.addOnce(bind(this, &Spawn::fade));
    moveEnemy(
        {{"x", transform.direction * transform.offsetX}, {"y", transform.offsetY}, {"rotation", transform.endRotation}},
        bind(this, &Spawn::stayUp, entry[2].toReal()));
    enemyAdded.dispatch(this);
}

// An empty tween serves as the clock, so that pause() also stops the stay and a death can cancel
// the ducking.
void Spawn::stayUp(double seconds) { tween_ = Tween::empty(seconds, {.onComplete = bind(this, &Spawn::duckAway)}); }

void Spawn::duckAway() {
    moveEnemy({{"x", 0}, {"y", 0}, {"rotation", transform.startRotation}}, bind(this, &Spawn::removeEnemy, false));
}

void Spawn::fade() { moveEnemy({{"alpha", 0}}, bind(this, &Spawn::removeEnemy, true)); }

void Spawn::moveEnemy(const Tween::Targets& targets, const Callback<>& then) {
    if (tween_) tween_->kill();
    tween_ = Tween::to(enemy_, 0.5, targets, {.onComplete = then});
}

void Spawn::removeEnemy(bool byKill) {
    if (tween_) std::exchange(tween_, nullptr)->kill();
    // dispose() also comes here when the place is empty, and then no signal goes out.
    if (!enemy_) return;
    enemyRemoved.dispatch(this, byKill);
    disposeChild(std::exchange(enemy_, nullptr));
}

void Spawn::pause() {
    if (tween_) tween_->pause();
    if (enemy_) enemy_->pause();
}

void Spawn::resume() {
    if (tween_) tween_->resume();
    if (enemy_) enemy_->resume();
}

void Spawn::dispose() {
    removeEnemy();
    GUIContainer::dispose();
}

}  // namespace fern::minigame
