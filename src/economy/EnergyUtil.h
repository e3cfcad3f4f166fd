#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/PerGame.h"
#include "platform/base/Value.h"
#include "platform/run/Timer.h"

namespace fern {

// Keeps the energy as the server reports it. Only the server refills it: the game counts down, and asks again.
class EnergyUtil : public Object {
public:
    // The packs on offer to a player without energy, beside the first.
    inline static std::string& secondSlotId = perGame<std::string>();
    inline static std::string& thirdSlotId = perGame<std::string>();

    int energySecondsLeftToReplenish = 0;  // at the last report
    std::int64_t nextEnergyReplenish = 0;  // server time

    EnergyUtil();

    void init();
    void setEnergyInfo(const Value& data);
    void leaveVillage();  // keeps what a last help has cost there: the report about it may come too late
    static bool isSpecialPackageActive(std::string_view id);  // so that buying it again would change nothing
    void packBought(std::string_view id);                     // its lasting bonus holds at once
    void capacityGrew(int amount) { ownMaxEnergy_ += amount; }

private:
    void requestEnergyInfo();
    void askAgainIfOvertaken();
    void refreshIn(double milliseconds);
    void onRefreshDue();

    std::string reportedFor_;  // whose village the last report was about; empty for the own one
    int ownMaxEnergy_ = 0;     // at home; during a visit the player's characteristic is that for helping
    bool isInDoubt_ = false;   // the last report was overtaken
    const Ref<platform::Timer> refresh_ = make<platform::Timer>(1000, 1);
};

}  // namespace fern
