#pragma once

#include "buildings/BehaviourCommon.h"
#include "core/GameEnum.h"

namespace fern {

// What workshops, food stores and huts share: the player starts their work, it takes its time, and a hero collects what
// it has made. All that they show follows from the state of their machine, whoever changes it. The rewards are the
// server's to give.
class ProductionBehaviour : public BehaviourCommon {
public:
    static constexpr const char* IDLE = GameEnum::BUILDING_IDLE_STATE.data();
    static constexpr const char* WORKING = GameEnum::BUILDING_WORKING_STATE.data();
    static constexpr const char* READY_TO_COLLECT = GameEnum::BUILDING_READY_TO_COLLECT_STATE.data();
    static constexpr const char *STARTING = "starting", *COMPLETING = "completing", *COLLECTING = "collecting";

    bool isIn(std::string_view state) const;  // in none before it is set up, and after its end

    void destroy() override;
    bool checkIfHaveToWalkForAction() const override { return isIn(READY_TO_COLLECT); }
    // Starting it is no work for a hero: who finds it idle has come too late.
    bool isPlayersActionAvailable() const override { return machine && machine->awaitsTrigger() && !isIn(IDLE); }

    void onFriendAction() override;
    void friendHelpEffect() override { onWorkDone(); }
    std::string getFriendActionIndicatorId() const override;
    bool canRemoveFriend() const override { return isIn(IDLE); }
    std::string friendRemovalForbiddenText() const override;

    bool canStash() const override { return !machine || isIn(IDLE); }
    std::string getIllegalStashText() const override;

protected:
    // Gives the building a new machine, which is yet to enter its first state, and the work of collecting.
    void setUp(Building& building, std::string_view collectCommand);
    void setDuration(const Value& seconds);
    void resumeWork(const Value& startTime);  // which may be over by now

    virtual void onStateEntered() = 0;
    virtual void onWorkDone() = 0;  // by a hero or a friend, in whatever state
    virtual bool canFriendHelp() const { return isIn(READY_TO_COLLECT); }
    virtual std::string getRewardIndicator() const { return "tooltip_gold"; }

    Ref<DFA> machine;  // its owner's
};

}  // namespace fern
