#pragma once

#include <cstdint>

#include "platform/run/Timer.h"

namespace fern {

// The game server's clock, in whole seconds, and the ticks that the game shares.
class TimeManager : public Object {
public:
    Signal<> timer;  // once a second

    TimeManager();

    // The server's time is `stamp` now. Until it is known, time counts from the start of the process.
    void init(std::int64_t stamp);
    std::int64_t getCurrentTime() const;
    // The longest time since then, in seconds, in which the game stood still, as it does while the device sleeps.
    std::int64_t getLongestGap() const { return longestGap_; }

    // Calls the handler at once, and then every second.
    void callAndAddToTimer(const Callback<>& handler);

    // Characters are asked now and then to `animateCharacter`, in order of registration.
    template<class Character>
    void registerAnimatedCharacter(Character* character) {
        animation_.add(bind(character, &Character::animateCharacter));
    }
    template<class Character>
    void unregisterAnimatedCharacter(Character* character) {
        animation_.remove(bind(character, &Character::animateCharacter));
    }

private:
    void onSecond();

    std::int64_t programStartServerTime_ = 0;
    std::int64_t startDifference_ = 0;
    std::int64_t lastTick_;  // in seconds of the process
    std::int64_t longestGap_ = 0;
    Signal<> animation_;
    const Ref<platform::Timer> seconds_ = make<platform::Timer>(1000);
    const Ref<platform::Timer> animations_ = make<platform::Timer>(15000);
};

}  // namespace fern
