#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "quests/requirements/QuestRequirementType.h"

namespace fern {

// Every action that a quest, an achievement or a lock can count is reported here. Until the quests are ready, reports
// wait, so that what a newcomer does in the tutorial still counts.
class QuestRequirementDispatcher : public Object {
public:
    using Listener = Callback<const std::string&, int>;                     // object, amount
    using HeroListener = Callback<const std::string&, const std::string&>;  // hero, production

    QuestRequirementDispatcher();

    // What is done in a friend's village reaches the listeners for that first, then all others.
    void update(std::string_view reqType, std::string_view objectId, int amount = 1);
    // "send_hero_to_work". It never waits, and never counts as done for a friend.
    void updateHeroProductionReqs(const std::string& heroId, const std::string& productionId);
    void updateAfterQuestMgrInit();

    // What the action reports was due so many milliseconds ago. The server has counted it then, so it is nothing to a
    // requirement that began since: that progress would be gone at the next start.
    void reportLate(std::int64_t milliseconds, const Callback<>& action);
    std::int64_t timeOfReport() const;  // by the clock

    void registerFunctionOnDispatch(std::string_view reqType, const Listener& listener, bool inFriendMode = false);
    void unregisterFunctionOnDispatch(std::string_view reqType, const Listener& listener, bool inFriendMode = false);
    void registerHeroFunction(const HeroListener& listener) { heroWorked_.add(listener); }

private:
    enum Side { HOME_ACTION, FRIEND_ACTION };
    struct QuestUpdate {
        Side actionType;
        std::string reqType;
        std::string objectId;
        int amount;
    };
    using ActionSignal = Signal<const std::string&, int>;

    ActionSignal* find(Side side, std::string_view reqType);
    void dispatch(Side side, std::string_view reqType, const std::string& objectId, int amount);
    void clean();

    std::map<std::string_view, ActionSignal> actionSignals_[2];
    Signal<const std::string&, const std::string&> heroWorked_;
    std::vector<QuestUpdate> queuedUpdates_;
    std::int64_t lateBy_ = 0;
};

}  // namespace fern
