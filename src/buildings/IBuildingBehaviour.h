#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern::lumencore {
class Clip;
}

namespace fern {

class Building;

// For `Building::playState`. Smoke and sparks show only at work.
struct BuildingsStates {
    static constexpr const char *WORK = "work", *COMPLETED = "completed", *EMPTY = "empty";
};

// What a building of one type does. It may give its owner a machine (`dfa`) and work for heroes (`actionComponent`),
// and uses the sign that its owner has. It begins in one of these ways:
//
//     loaded                  init, setState
//     bought for premium      init, onCompletion
//     taken from the stash    init, onCompletion
//     finished                onCompletion
class IBuildingBehaviour : public Object {
public:
    // --- Its life

    virtual void setOwner(Building& owner) = 0;
    virtual Ref<Building> getOwner() const = 0;
    virtual void init(Building& owner) = 0;          // its owner stands on the map; may come twice
    virtual void onCompletion(Building& owner) = 0;  // a finished building begins afresh, a site ends
    virtual void setState(const Value& state) = 0;   // {state_id, data}, in the saved form of its type
    virtual void setBuildingScaffoldingStates(const lumencore::Clip& buildingClip) = 0;  // called for a site only
    virtual void destroy() = 0;  // after its owner, or when that becomes a site again

    // --- Taps and work

    virtual bool checkIfHaveToWalkForAction() const = 0;  // whether a tap queues work for a hero
    virtual void performBuildingAction() = 0;             // what a tap does when it queues no work
    virtual bool isPlayersActionAvailable() const = 0;    // when false, a worker who arrives moves on
    virtual Value getExtraCommandParameters() const = 0;  // sent with the work's request; nothing means the owner's id

    // --- Friends

    virtual void onFriendAction() = 0;    // a tap of a visitor
    virtual void friendHelpEffect() = 0;  // a visitor's help, replayed at home
    virtual bool isEnergyRequired() const = 0;
    virtual std::string getFriendActionIndicatorId() const = 0;
    virtual bool canRemoveFriend() const = 0;  // whether a neighbour who is hired here may be dismissed
    virtual std::string friendRemovalForbiddenText() const = 0;

    // --- The stash

    virtual bool canStash() const = 0;
    virtual std::string getIllegalStashText() const = 0;

    // --- Waiting: the tutorial holds and ends it, and analytics hears who paid to shorten it

    virtual void infiniteWait() = 0;
    virtual void advanceTime() = 0;
    virtual std::string getOrboSpeedUpStat() const = 0;
    virtual std::string getOrboSpeedUpId() const = 0;
};

}  // namespace fern
