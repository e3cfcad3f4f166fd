/*
 * Runs a machine whose states own their outgoing transitions. Every move goes through changeState,
 * which stops what the old state had running, starts the new state's transitions and then tells
 * the listeners. Timed transitions get there by their timer or by advance, those with a timeout of
 * 0 by trigger. A wait is kept as a start time and a length in seconds, so its timer can be built
 * anew at any moment. states_ is filled only in the constructor, which keeps current_ valid while
 * transitions are added.
 */
#include "core/machine/DFA.h"

#include <algorithm>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "platform/base/Errors.h"

namespace fern {

namespace {

// A machine that only waits, round and round, would otherwise be followed for ever.
constexpr int longestWalk = 1000;

std::int64_t now() { return G::timeMgr->getCurrentTime(); }

}  // namespace

DFA::DFA(const std::vector<std::string>& states) {
    // A label given twice makes one state. The counter starts at 0 and becomes 1 on the first
    // entry.
    for (const std::string& label : states)
        if (!find(label)) states_.push_back({label, {{STATE_VISIT_COUNTER, 0}}});
}

DFA::~DFA() { destroy(); }

DFA& DFA::addTransition(std::string label, std::string_view from, std::string to, unsigned timeout,
                        std::optional<Comparison> guard) {
    state(from).transitions.push_back({std::move(label), std::move(to), timeout, std::move(guard)});
    return *this;
}

DFA& DFA::addMetaTrigger(std::string_view label, std::string name, Value value) {
    state(label).metaTriggers.push_back({std::move(name), std::move(value)});
    return *this;
}

void DFA::changeState(std::string_view label) {
    // Looked up before anything is touched: an unknown label throws and leaves the machine as it
    // was.
    State& next = state(label);
    const std::string previous = getCurrentState(), entered = next.label;  // a listener may end the machine
    // Stopping comes before starting, because a state may lead to itself, and its new timers would
    // be stopped again.
    if (current_)
        for (Transition& transition : current_->transitions) stop(transition);

    current_ = &next;
    // Raised before start asks the guards, so a guard that looks at the counter finds this visit
    // included.
    next.parameters.set(STATE_VISIT_COUNTER, next.parameters[STATE_VISIT_COUNTER].toInt() + 1);
    for (Transition& transition : next.transitions) start(transition);
    stateChanged.dispatch(previous, entered);
}

void DFA::trigger() {
    if (!current_) throw Error("A state machine without a state was triggered.");

    // The first open transition in the order of adding wins. A meta trigger has its turn only when
    // there is none, and with neither the call does nothing.
    for (Transition& transition : current_->transitions)
        if (transition.active && transition.timeout == 0) return changeState(transition.destination);
    if (current_->metaTriggers.empty()) return;

    // Taken off the queue before the signal, so a listener that triggers again gets the next
    // change and not this one.
    const MetaTrigger change = std::move(current_->metaTriggers.front());
    current_->metaTriggers.pop_front();
    const std::string state = current_->label;
    const Value old = current_->parameters[change.name];
    current_->parameters.set(change.name, change.value);
    metaChanged.dispatch(state, change.name, old, change.value);
}

int DFA::advance(int seconds) {
    // A listener may drop the last other reference to the machine during the walk.
    const Ref<DFA> alive(this);
    for (int step = 0; step < longestWalk && seconds != 0 && current_ && !destroyed_; ++step) {
        State* const state = current_;
        for (Transition& transition : state->transitions) seconds = advance(transition, seconds);
        // Nothing moved on, so the seconds were used up by a wait or no wait is open here.
        if (current_ == state) break;
    }
    return seconds;
}

int DFA::advance(Transition& transition, int seconds) {
    if (!transition.active || transition.timeout == 0) return seconds;
    if (seconds == FREEZE) {
        // startTime stays as it is, so the frozen time counts as passed once a later advance arms
        // the transition again.
        transition.timer = {};
        return 0;
    }
    // For a timeout of 300 begun 100 seconds ago, advance(250) gives 100 + 250 - 300 = 50: the
    // state changes and 50 seconds go on to the next one. advance(150) gives -50: the start moves
    // back by 150 and the new timer runs for 50 seconds.
    const std::int64_t left = now() - transition.startTime + seconds - transition.timeout;
    if (seconds == COMPLETE || (seconds >= 0 && left >= 0)) {
        changeState(transition.destination);
        // The cap keeps a very large remainder from being taken for COMPLETE in the next state.
        return seconds == COMPLETE ? COMPLETE : int(std::min<std::int64_t>(left, COMPLETE - 1));
    }
    transition.startTime -= seconds;
    arm(transition);
    return 0;
}

void DFA::changeTransitionTimeout(std::string_view label, unsigned timeout) {
    for (State& state : states_)
        for (Transition& transition : state.transitions) {
            if (transition.label != label) continue;
            // start decides by this whether to set a timer, so a switch would leave a trigger with
            // a running timer or a wait without one.
            if ((transition.timeout == 0) != (timeout == 0))
                throw Error("Changing the triggering behavior of transition may have unpredictable results and thus is "
                            "forbidden!");
            if (transition.timeout == timeout) return;
            transition.timeout = timeout;
            // The start time is kept: 100 seconds into a wait of 300, a change to 150 leaves 50
            // seconds, and a change to 60 is due at once. A wait that is idle or frozen only takes
            // the new number.
            if (transition.timer) arm(transition);
            return;
        }
    throw Error("The state machine has no transition \"" + std::string(label) + "\".");
}

// May run twice, by hand and again from the destructor. current_ is kept, so the last state can
// still be asked for.
void DFA::destroy() {
    for (State& state : states_) {
        for (Transition& transition : state.transitions) stop(transition);
        state.parameters = {};
    }
    stateChanged.removeAll();
    metaChanged.removeAll();
    destroyed_ = true;
}

const std::string& DFA::getCurrentState() const {
    // The function returns a reference, so the empty name needs a string that outlives the call.
    static const std::string none;
    return current_ ? current_->label : none;
}

Value DFA::getStateParams(std::string_view label) const { return const_cast<DFA*>(this)->state(label).parameters; }

bool DFA::awaitsTrigger() const {
    return current_ && (!current_->metaTriggers.empty() ||
                        std::ranges::any_of(current_->transitions, [](const Transition& transition) {
                            return transition.active && transition.timeout == 0;
                        }));
}

bool DFA::awaitsTimeout() const {
    return current_ && std::ranges::any_of(current_->transitions, [](auto& transition) { return !!transition.timer; });
}

std::int64_t DFA::getTimeoutStart() const {
    // isWaiting is also false for a state without transitions, so min_element never gets an empty
    // range.
    if (!current_ || !current_->isWaiting()) return 0;
    return std::ranges::min_element(current_->transitions, {}, &Transition::startTime)->startTime;
}

std::int64_t DFA::getTimeoutEnd() const {
    if (!current_ || !current_->isWaiting()) return 0;
    const Transition* next = &*std::ranges::min_element(current_->transitions, {}, &Transition::end);
    std::int64_t end = next->end();

    // Follows the shortest timeout of each later state, without asking guards. A wait that ends at
    // 1300, followed by a state that waits 200 and then one with a trigger, gives 1500. The step
    // limit ends the walk where waits form a circle.
    for (int step = 0; step < longestWalk; ++step) {
        const State* state = find(next->destination);
        if (!state || state->transitions.empty()) break;
        next = &*std::ranges::min_element(state->transitions, {}, &Transition::timeout);
        if (next->timeout == 0) break;
        end += next->timeout;
    }
    return end;
}

bool DFA::State::isWaiting() const {
    return !transitions.empty() &&
           std::ranges::all_of(transitions, [](const Transition& transition) { return !!transition.timer; });
}

DFA::State* DFA::find(std::string_view label) {
    const auto found = std::ranges::find(states_, label, &State::label);
    return found == states_.end() ? nullptr : &*found;
}

DFA::State& DFA::state(std::string_view label) {
    if (State* found = find(label)) return *found;
    throw Error("The state machine has no state \"" + std::string(label) + "\".");
}

void DFA::start(Transition& transition) {
    // A refused transition stays inactive, so neither trigger nor advance sees it until the state
    // is entered again.
    if (transition.guard && !transition.guard->evaluate()) return;
    transition.active = true;
    if (transition.timeout == 0) return;
    transition.startTime = now();
    arm(transition);
}

void DFA::stop(Transition& transition) {
    transition.active = false;
    transition.timer = {};
}

// What is overdue ends between this frame and the next.
void DFA::arm(Transition& transition) {
    // An end that has already passed would give a negative delay, so it counts as 0.
    const double seconds = double(std::max<std::int64_t>(transition.end() - now(), 0));
    transition.timer = make<platform::Timer>(seconds * 1000, 1);
    transition.timer->ticked.add(
        bind(this, [this, destination = transition.destination] { changeState(destination); }));
    transition.timer->start();
}

}  // namespace fern
