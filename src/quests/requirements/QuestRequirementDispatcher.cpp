/*
 * Passes each reported action to the listeners registered for its type, on two sides: one for
 * actions in a friend's village and one for home. Reports made before the quest manager is ready
 * are queued, then replayed by updateAfterQuestMgrInit. Worked heroes also have a signal of their
 * own, which bypasses the queue. A reload of the game drops listeners and queue alike.
 */
#include "quests/requirements/QuestRequirementDispatcher.h"

#include "core/G.h"
#include "link/ClientToServer.h"
#include "platform/base/Errors.h"
#include "platform/run/Clock.h"
#include "quests/QuestManager.h"
#include "world/GameState.h"

namespace fern {

QuestRequirementDispatcher::QuestRequirementDispatcher() {
    // Both maps get their full set of keys here and gain none later, so find can treat a missing
    // key as a content error. The keys are views, which is sound because the type constants are
    // literals that live as long as the program.
    for (auto& signals : actionSignals_)
        for (const std::string_view type : QuestRequirementType::getAllTypes()) signals.try_emplace(type);
    G::c2s->gameWillReload.addOnce(bind(this, &QuestRequirementDispatcher::clean));
}

void QuestRequirementDispatcher::update(std::string_view reqType, std::string_view objectId, int amount) {
    const Side side = G::stateMgr->isInFriendMode() ? FRIEND_ACTION : HOME_ACTION;
    const std::string object(objectId);  // a listener may destroy the reporter
    // The queue keeps its own copies of the texts, since the caller's views may be gone by the
    // time of the replay.
    if (!G::questMgr || !G::questMgr->inited)
        return queuedUpdates_.push_back({side, std::string(reqType), object, amount});

    if (side == FRIEND_ACTION) dispatch(FRIEND_ACTION, reqType, object, amount);
    dispatch(HOME_ACTION, reqType, object, amount);
}

void QuestRequirementDispatcher::updateHeroProductionReqs(const std::string& heroId, const std::string& productionId) {
    heroWorked_.dispatch(heroId, productionId);
    update(QuestRequirementType::SEND_HERO_TO_WORK, heroId);  // for the arrow that has shown the way
}

void QuestRequirementDispatcher::updateAfterQuestMgrInit() {
    // The queue is emptied before the loop, so a listener that reports again cannot grow the
    // vector being walked.
    for (const QuestUpdate& queued : std::exchange(queuedUpdates_, {}))
        dispatch(queued.actionType, queued.reqType, queued.objectId, queued.amount);
}

// The delay holds only while the action runs. With the clock at 10000 and a delay of 4000,
// timeOfReport gives 6000 inside the action and the plain clock time after it.
void QuestRequirementDispatcher::reportLate(std::int64_t milliseconds, const Callback<>& action) {
    lateBy_ = milliseconds;
    guarded([&] { action(); });
    lateBy_ = 0;
}

std::int64_t QuestRequirementDispatcher::timeOfReport() const { return platform::Clock::now() - lateBy_; }

void QuestRequirementDispatcher::registerFunctionOnDispatch(std::string_view reqType, const Listener& listener,
                                                            bool inFriendMode) {
    if (auto* signal = find(inFriendMode ? FRIEND_ACTION : HOME_ACTION, reqType)) signal->add(listener);
}

void QuestRequirementDispatcher::unregisterFunctionOnDispatch(std::string_view reqType, const Listener& listener,
                                                              bool inFriendMode) {
    if (auto* signal = inFriendMode ? find(FRIEND_ACTION, reqType) : nullptr) signal->remove(listener);
    if (auto* signal = find(HOME_ACTION, reqType)) signal->remove(listener);
}

QuestRequirementDispatcher::ActionSignal* QuestRequirementDispatcher::find(Side side, std::string_view reqType) {
    const auto entry = actionSignals_[side].find(reqType);
    if (entry != actionSignals_[side].end()) return &entry->second;
    G::handleContentError("unknownRequirementType", {{"type", reqType}});
    return nullptr;
}

void QuestRequirementDispatcher::dispatch(Side side, std::string_view reqType, const std::string& objectId,
                                          int amount) {
    if (auto* signal = find(side, reqType)) signal->dispatch(objectId, amount);
}

void QuestRequirementDispatcher::clean() {
    // Only the listeners go; the keys stay, so types can be registered again afterwards.
    for (auto& signals : actionSignals_)
        for (auto& entry : signals) entry.second.removeAll();
    heroWorked_.removeAll();
    queuedUpdates_.clear();
}

}  // namespace fern
