#pragma once

#include "core/time/TimerManager.h"
#include "friends/BaseSlot.h"

namespace fern {

class FriendData;

// One friend of the list: picture, level and name, and marks for help that can be given and for cargo that is asked
// for.
class VillageSlot : public BaseSlot, public ITimer {
public:
    explicit VillageSlot(const Ref<FriendData>& data);
    ~VillageSlot() override;

    static constexpr double height = 210;

    const Ref<FriendData> friendData;
    const int level;  // decides its place in the list

    void setWidth(double width) { width_ = width; }  // before it is first shown
    void setTradingData(std::string buildingId, std::int64_t endTime);

    void onTimerUpdate(double, double, int, const Value&) override {}
    void onTimerFinish(int id, const Value&) override;
    void dispose() override;

private:
    enum TimerId { REPLENISH_ID, TRADER_ID };

    void build() override;
    void release() override;
    void updateEnergyMark();
    void updateTradingMark();

    double width_ = 180;
    Ref<GUIContainer> portrait_;  // stays while the card is hidden, so that it is fetched once
    Ref<GUIContainer> details_;
    Ref<GUIImage> tradingMark_;
    std::string tradingBuilding_;
    std::int64_t tradingEnd_ = 0;
};

}  // namespace fern
