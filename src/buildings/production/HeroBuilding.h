#pragma once

#include "buildings/production/HeroProduction.h"
#include "buildings/production/ProductionBehaviour.h"

namespace fern {

// The hut of one hero, who arrives when it first stands in the player's village, and can then be sent on jobs.
class HeroBuilding : public ProductionBehaviour {
public:
    Ref<HeroProduction> production;  // a new one with every `init`

    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override { production->setState(state); }
    void destroy() override;

    bool checkIfHaveToWalkForAction() const override { return hasRewards(); }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override { return isIn(READY_TO_COLLECT); }
    Value getExtraCommandParameters() const override;

    bool canRemoveFriend() const override { return true; }
    bool canStash() const override { return false; }
    std::string getIllegalStashText() const override { return {}; }
    std::string getOrboSpeedUpStat() const override { return "spent_speedup_hut"; }

private:
    bool hasRewards() const { return isIn(READY_TO_COLLECT) && production->activeProduction.isObject(); }
    void bringHero(const std::string& heroId) const;
    void onCollectingStarted();
    void onStateEntered() override;
    void onWorkDone() override;
    bool canFriendHelp() const override { return hasRewards(); }
};

}  // namespace fern
