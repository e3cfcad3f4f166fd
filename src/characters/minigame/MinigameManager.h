#pragma once

#include "core/time/TimerManager.h"
#include <map>

namespace fern {

namespace minigame {
class BoostManager;
class Spawn;
}  // namespace minigame

// The rounds of the minigame: a countdown, then foes and friends pop up until enough foes are beaten, the lives are
// gone or the time is over.
class MinigameManager : public Object, public ITimer {
public:
    using SpawnPoint = Ref<minigame::Spawn>;
    struct Params {
        int lives;
        int hps;          // the health of foes that should be on the field at once
        int minHealth;    // beating more than this wins when the time is over
        int totalHealth;  // beating this wins at once
        int finishTimeout;
        int spawnTimeout = 1;
    };

    MinigameManager();
    ~MinigameManager() override;

    const Ref<minigame::BoostManager> boostMgr;
    bool started = false;  // the countdown is over
    bool finished = false;
    std::vector<SpawnPoint> emptySpawns, filledSpawns;

    Signal<double, double> onStartUpdate;  // seconds of the countdown: elapsed, total
    Signal<> onStarted;
    Signal<double, double> onFinishUpdate;       // seconds of the round: elapsed, total
    Signal<const SpawnPoint&, int> onFoeKilled;  // the number is all the health beaten so far
    Signal<const SpawnPoint&, int> onLifeLost;   // the number is that of the lives left
    Signal<bool, double> onFinished;             // whether it was won, and the beaten share of the total health

    // --- Setting up

    // Entries are [id, weight, seconds up, offset of the stars, is a friend]. Clears all but the parameters.
    void prepareEnemies(const Value& entries);
    void prepareParams(const Params& params);
    void addSpawn(const SpawnPoint& point);

    // --- A round

    void start(int countdown = 0);
    void stop(bool success = false);
    bool isRunning() const { return started && !finished; }
    void pause(bool pauseBoosts = true);
    void resume();
    void reset();  // takes the characters off the field, and gives the lives back
    void clear();  // forgets points and listeners too

    void onTimerUpdate(double actual, double total, int id, const Value& params) override;
    void onTimerFinish(int id, const Value& params) override;

private:
    enum TimerId { START_ID, FINISH_ID, SPAWN_ID };
    struct Entry {
        Value row;
        double weightSum;  // its own weight and those of the entries before it
    };

    void spawnWave();
    void onEnemyAdded(const SpawnPoint& point);
    void onEnemyRemoved(const SpawnPoint& point, bool byKill);

    std::vector<Entry> entries_;
    std::map<std::string, double> offsets_;  // of the ring of stars, by the character's id
    Params params_{};
    int lives_ = 0;
    int health_ = 0;         // of the foes on the field, as they came up
    int currentHealth_ = 0;  // of all foes beaten so far
};

}  // namespace fern
