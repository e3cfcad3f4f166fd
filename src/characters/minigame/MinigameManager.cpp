/*
 * Runs the rounds on timers and counts health and lives as the spawn points report them.
 * prepareEnemies clears points and listeners, so addSpawn and the listeners of a round come after
 * it; prepareParams zeroes the counts. When the countdown of start ends, the finish timer and the
 * first wave begin, and each wave sets the timer for the next. Points move between emptySpawns and
 * filledSpawns through their signals, and win, loss and the end of time all lead to stop.
 */
#include "characters/minigame/MinigameManager.h"

#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/MinigameCharacter.h"
#include "characters/minigame/Spawn.h"
#include "core/G.h"
#include "platform/base/Chance.h"

namespace fern {

namespace {

void moveOver(const MinigameManager::SpawnPoint& point, std::vector<MinigameManager::SpawnPoint>& from,
              std::vector<MinigameManager::SpawnPoint>& to) {
    // Copied first, since the point may be a reference into `from`, which the erasing would spoil.
    to.push_back(point);
    std::erase(from, to.back());
}

}  // namespace

MinigameManager::MinigameManager() : boostMgr(make<minigame::BoostManager>()) {}
MinigameManager::~MinigameManager() = default;

// --- Setting up

void MinigameManager::prepareEnemies(const Value& entries) {
    clear();
    entries_.clear();
    offsets_.clear();
    double sum = 0;
    for (const Value& entry : entries.items()) {
        offsets_[entry[0].toText()] = entry[3].toReal();
        // Weights of 3, 0 and 2 leave two entries with the sums 3 and 5; a draw of 3.5 in
        // spawnWave then takes the second, the first whose sum is above it.
        if (entry[1].toReal() > 0) entries_.push_back({entry.clone(), sum += entry[1].toReal()});
    }
}

void MinigameManager::prepareParams(const Params& params) {
    params_ = params;
    lives_ = params.lives;
    health_ = currentHealth_ = 0;
}

void MinigameManager::addSpawn(const SpawnPoint& point) {
    emptySpawns.push_back(point);
    point->enemyAdded.add(bind(this, &MinigameManager::onEnemyAdded));
    point->enemyRemoved.add(bind(this, &MinigameManager::onEnemyRemoved));
}

// --- A round

void MinigameManager::start(int countdown) {
    started = finished = false;
    G::timerMgr->addObject(this, countdown, START_ID);
}

void MinigameManager::onTimerUpdate(double actual, double total, int id, const Value&) {
    if (id == START_ID) onStartUpdate.dispatch(actual, total);
    if (id == FINISH_ID) onFinishUpdate.dispatch(actual, total);
}

void MinigameManager::onTimerFinish(int id, const Value&) {
    if (id == FINISH_ID) return stop(currentHealth_ > params_.minHealth);
    if (id == SPAWN_ID) return spawnWave();
    started = true;
    G::timerMgr->addObject(this, params_.finishTimeout, FINISH_ID);
    spawnWave();
    onStarted.dispatch();
}

void MinigameManager::spawnWave() {
    // The loop ends because addEnemy leads to onEnemyAdded, which fills the point and adds a foe's
    // health: with hps at 10 and foes of 4, three come up. A friend only fills a point.
    while (!entries_.empty() && !emptySpawns.empty() && health_ < params_.hps) {
        const SpawnPoint point = emptySpawns[Chance::below(emptySpawns.size())];
        const auto picked =
            std::ranges::upper_bound(entries_, Chance::next() * entries_.back().weightSum, {}, &Entry::weightSum);
        point->addEnemy(picked->row, offsets_[picked->row[0].toText()]);
    }
    G::timerMgr->addObject(this, params_.spawnTimeout, SPAWN_ID);
}

void MinigameManager::onEnemyAdded(const SpawnPoint& point) {
    if (!point->enemy()->isFriendly) health_ += point->enemy()->totalHealth;
    moveOver(point, emptySpawns, filledSpawns);
}

void MinigameManager::onEnemyRemoved(const SpawnPoint& point, bool byKill) {
    const minigame::MinigameCharacter& character = *point->enemy();
    if (!character.isFriendly) {
        // The total is taken off, not what was left of it, to match what onEnemyAdded put on.
        health_ -= character.totalHealth;
        if (byKill) onFoeKilled.dispatch(point, currentHealth_ += character.totalHealth);
    }
    moveOver(point, filledSpawns, emptySpawns);
    if (!isRunning()) return;

    const bool costsALife = character.isFriendly == byKill;  // a friend was hit, or a foe got away
    if (costsALife && lives_ > 0) {
        onLifeLost.dispatch(point, --lives_);
        if (lives_ == 0) stop(false);
    } else if (currentHealth_ >= params_.totalHealth) {
        stop(true);
    }
}

void MinigameManager::stop(bool success) {
    // Set before the listeners run, so that a reset from one of them takes characters away without
    // costing lives.
    finished = true;
    boostMgr->clear();
    G::timerMgr->remove(this);
    onFinished.dispatch(success, params_.totalHealth > 0 ? double(currentHealth_) / params_.totalHealth : 0);
}

void MinigameManager::pause(bool pauseBoosts) {
    if (finished) return;
    G::timerMgr->pause(this);
    if (pauseBoosts) boostMgr->pause();
    for (const SpawnPoint& point : filledSpawns) point->pause();
}

// A freeze that was paid for outlasts a pause.
void MinigameManager::resume() {
    if (finished) return;
    // The boosts go first, because the characters read their pause state when they set their
    // touches. A freeze then holds timers and characters again, but leaves the boosts running.
    boostMgr->resume();
    if (boostMgr->shouldAnimationsBePaused()) return pause(false);
    G::timerMgr->resume(this);
    for (const SpawnPoint& point : filledSpawns) point->resume();
}

// Each removal reports to onEnemyRemoved, which takes the point out of filledSpawns and so ends
// the loop; the copy holds the point meanwhile.
void MinigameManager::reset() {
    while (!filledSpawns.empty()) SpawnPoint(filledSpawns.back())->removeEnemy();
    lives_ = params_.lives;
}

void MinigameManager::clear() {
    finished = true;  // nothing that goes now counts
    G::timerMgr->remove(this);
    boostMgr->clear();
    onStartUpdate.removeAll();
    onStarted.removeAll();
    onFinishUpdate.removeAll();
    onFoeKilled.removeAll();
    onLifeLost.removeAll();
    onFinished.removeAll();
    reset();
    started = finished = false;
    // Comes after reset, which puts the vacated points back in here.
    emptySpawns.clear();
}

}  // namespace fern
