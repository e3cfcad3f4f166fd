#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

namespace platform {
class Timer;
}
class FishingPond;

// Keeps a pond at every fishing spot of the player's village, and has the server activate one of them now and then.
class FishingManager : public Object {
public:
    FishingManager();
    ~FishingManager() override;

    static Value fishingCost();  // on top of the energy of any work
    bool isFishingLocked() const;
    std::int64_t getNextActivationTime() const;

    void addPond(const Ref<FishingPond>& pond);
    void initChecking();  // activates a pond now, or when its time has come
    void clean();         // called when the village ends

    // --- The server's answers

    void pondActivationConfirmed(int column, int row);
    void pondActivationDenied(int nextActivationIn);

private:
    void onMapInited();
    void waitForFishing();
    std::vector<Ref<FishingPond>> quietPonds() const;
    Ref<FishingPond> pondAt(int column, int row) const;
    void activateRandomPond();
    void stopTimer();

    std::vector<Ref<FishingPond>> ponds_;
    Ref<platform::Timer> timer_;
};

}  // namespace fern
