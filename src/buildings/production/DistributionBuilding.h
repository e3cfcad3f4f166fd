#pragma once

#include "buildings/production/ProductionBehaviour.h"

namespace fern {

class GUIProgressBar;

// A cottage or a food store: it is stocked with food, and pays after a while. A friend can shorten the wait once.
class DistributionBuilding : public ProductionBehaviour {
public:
    static constexpr const char* BOOSTED = "boosted";  // a parameter of the working state

    DistributionBuilding();
    ~DistributionBuilding() override;

    void increaseTimer(int seconds);
    std::string getActionEventForTutorial() const;  // what a hero would do now; empty for nothing

    void init(Building& building) override;
    void onCompletion(Building& building) override { init(building); }
    void setState(const Value& state) override;  // "stocked" or "boosted" with the time of the restock, else idle
    void destroy() override;
    void performBuildingAction() override;
    void infiniteWait() override;
    void advanceTime() override { machine->changeState(READY_TO_COLLECT); }

private:
    void restock(int food);
    void showRestockBar();
    void fillRestockBar();
    void removeRestockBar();
    void setCommand(std::string_view commandType) const;
    void boost();
    void onStateEntered() override;
    void onWorkDone() override;
    bool canFriendHelp() const override { return isPlayersActionAvailable(); }
    std::string getRewardIndicator() const override;

    Value distributionData_;
    Ref<GUIProgressBar> restockProgressBar_;  // while it shows
    int restockProgress_ = 0;
};

}  // namespace fern
