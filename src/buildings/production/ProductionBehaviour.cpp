/*
 * Runs a building's work as a machine of three states, idle, working and ready to collect, and
 * chooses the friend's indicator and the refusal texts by the state it is in. `setUp` has to come
 * first, since `setDuration` and `resumeWork` use the machine without a check. A finished
 * collecting command reaches the subclass as `onWorkDone`, a change of state as `onStateEntered`.
 */
#include "buildings/production/ProductionBehaviour.h"

#include <algorithm>

#include "buildings/SavedTime.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/IndicatorIcon.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int collectingText = 124;
constexpr int friendIsWorkingText = 6001;
constexpr int friendHasFinishedText = 6002;
constexpr int stillWorkingText = 6414;
constexpr int collectFirstText = 6415;

constexpr int collectRepeats = 3;

}  // namespace

void ProductionBehaviour::setUp(Building& building, std::string_view collectCommand) {
    setOwner(building);
    // A second set-up replaces the first: the old component and the old machine are destroyed
    // before new ones take their place.
    if (building.actionComponent) building.actionComponent->destroy();
    building.actionComponent = make<WorldObjectActionComponent>(
        building, make<ActionDataObject>(HeroState::COLLECT, collectRepeats, collectCommand, collectingText), true);
    building.actionComponent->commandCompleted.add(bind(this, &ProductionBehaviour::onWorkDone));

    if (machine) machine->destroy();
    building.dfa = machine = make<DFA>(std::vector<std::string>{IDLE, WORKING, READY_TO_COLLECT});
    // With a timeout of 0, starting and collecting wait for a trigger. Completing runs by time,
    // and `setDuration` replaces its default.
    machine->addTransition(STARTING, IDLE, WORKING, 0)
        .addTransition(COMPLETING, WORKING, READY_TO_COLLECT, DFA::DEFAULT_TIMEOUT)
        .addTransition(COLLECTING, READY_TO_COLLECT, IDLE, 0);
    machine->stateChanged.add(bind(this, &ProductionBehaviour::onStateEntered));
}

void ProductionBehaviour::destroy() {
    // The member is emptied first, so `isIn` already answers no while the machine is being
    // destroyed, and a second call finds nothing to do.
    if (machine) std::exchange(machine, nullptr)->destroy();
}

bool ProductionBehaviour::isIn(std::string_view state) const { return machine && machine->getCurrentState() == state; }

// Without any time, the machine would wait for a trigger.
void ProductionBehaviour::setDuration(const Value& seconds) {
    machine->changeTransitionTimeout(COMPLETING, std::max(seconds.toUnsigned(), 1u));
}

void ProductionBehaviour::resumeWork(const Value& startTime) {
    // The state is entered before the elapsed seconds are passed on, so that they count against
    // the working time.
    if (!isIn(WORKING)) machine->changeState(WORKING);
    machine->advance(secondsSince(startTime));
}

// --- Friends and the stash

void ProductionBehaviour::onFriendAction() {
    if (!canFriendHelp()) return;
    owner().playTapAnimation();
    owner().actionComponent->queueAction();
}

std::string ProductionBehaviour::getFriendActionIndicatorId() const {
    if (isIn(WORKING)) return IndicatorIcon::SPEED_UP;
    return isIn(READY_TO_COLLECT) ? getRewardIndicator() : BehaviourCommon::getFriendActionIndicatorId();
}

std::string ProductionBehaviour::friendRemovalForbiddenText() const {
    if (isIn(IDLE)) return {};
    const std::string text = G::cnt->getLockit(isIn(WORKING) ? friendIsWorkingText : friendHasFinishedText);
    return LockitUtil::getTextWithParameters(text, {owner().getName()});
}

std::string ProductionBehaviour::getIllegalStashText() const {
    if (isIn(IDLE)) return {};
    return G::cnt->getLockit(isIn(READY_TO_COLLECT) ? collectFirstText : stillWorkingText);
}

}  // namespace fern
