/*
 * Answers a building's calls by doing nothing: taps, visitors and saved state have no effect.
 */
#pragma once

#include "buildings/BehaviourCommon.h"

namespace fern {

// Placeholder: the trophy tree. Until then it only stands there.
class PlainBehaviour : public BehaviourCommon {
public:
    void init(Building& building) override { setOwner(building); }
    // Building::complete calls neither setOwner nor init on a new behaviour, so the owner is taken
    // here.
    void onCompletion(Building& building) override { init(building); }
    void setState(const Value&) override {}
    void destroy() override {}
    bool checkIfHaveToWalkForAction() const override { return false; }
    void performBuildingAction() override {}
    bool isPlayersActionAvailable() const override { return false; }
    void onFriendAction() override {}
    bool canStash() const override { return true; }
};

}  // namespace fern
