#pragma once

#include "buildings/BehaviourCommon.h"

namespace fern {

// Stands for the contest of the valley: a tap opens its rankings.
class TrophyTree : public BehaviourCommon {
public:
    void init(Building& building) override;
    void onCompletion(Building& building) override { init(building); }
    void setState(const Value&) override {}
    void destroy() override;

    bool checkIfHaveToWalkForAction() const override { return false; }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override { return false; }
    void onFriendAction() override {}
    bool canStash() const override { return true; }
};

}  // namespace fern
