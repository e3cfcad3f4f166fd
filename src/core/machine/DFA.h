#pragma once

#include <cstdint>
#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/machine/Comparison.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/run/Timer.h"

namespace fern {

// The state machine of something that changes with time or when the player acts: crops, trees, workshops, ships.
//
//     dfa->addTransition("growing", "seeds", "grown", 300).addTransition("harvest", "grown", "empty", 0);
//     dfa->changeState("seeds");
//     dfa->advance(secondsSinceItWasSaved);
//
// A transition with a timeout happens by itself after so many seconds of server time; one with a timeout of 0 waits for
// `trigger`. A guard is asked once, when its state is entered: if it says no, the transition is not there this time.
class DFA : public Object {
public:
    static constexpr unsigned DEFAULT_TIMEOUT = std::numeric_limits<unsigned>::max();  // never
    static constexpr const char* STATE_VISIT_COUNTER = "visitCounter";

    // For `advance`: end every wait on the way, or stop the present one for as long as nothing advances it.
    static constexpr int COMPLETE = std::numeric_limits<int>::max();
    static constexpr int FREEZE = std::numeric_limits<int>::min();

    Signal<const std::string&, const std::string&> stateChanged;  // from (empty at first), to
    Signal<const std::string&, const std::string&, const Value&, const Value&> metaChanged;  // state, name, old, new

    explicit DFA(const std::vector<std::string>& states);
    ~DFA() override;

    // --- Building it
    DFA& addTransition(std::string label, std::string_view from, std::string to, unsigned timeout,
                       std::optional<Comparison> guard = {});
    // One change of a state's parameter, made by a `trigger` that finds no transition there. It happens once.
    DFA& addMetaTrigger(std::string_view state, std::string name, Value value);

    // --- Running it
    void changeState(std::string_view label);
    void trigger();
    // Lets seconds pass at once, through as many states as they last; negative ones prolong the present wait. Returns
    // the seconds that nothing waited for.
    int advance(int seconds);
    // Counts from when the transition started. A trigger cannot become a wait, nor the reverse.
    void changeTransitionTimeout(std::string_view transition, unsigned timeout);
    void destroy();

    // --- How it stands
    const std::string& getCurrentState() const;  // empty before the first
    Value getStateParams(std::string_view state) const;
    bool awaitsTrigger() const;
    bool awaitsTimeout() const;
    std::int64_t getTimeoutStart() const;
    // When it will wait for a trigger, if nobody touches it until then. Server time; 0 when it does not wait.
    std::int64_t getTimeoutEnd() const;
    bool destroyed() const { return destroyed_; }

private:
    struct Transition {
        std::string label;
        std::string destination;
        unsigned timeout;
        std::optional<Comparison> guard;
        bool active = false;
        std::int64_t startTime = 0;
        Ref<platform::Timer> timer = {};  // while it runs

        std::int64_t end() const { return startTime + timeout; }
    };
    struct MetaTrigger {
        std::string name;
        Value value;
    };
    struct State {
        std::string label;
        Value parameters;
        std::deque<Transition> transitions = {};
        std::deque<MetaTrigger> metaTriggers = {};

        bool isWaiting() const;  // every transition is on its way
    };

    State* find(std::string_view label);
    const State* find(std::string_view label) const { return const_cast<DFA*>(this)->find(label); }
    State& state(std::string_view label);
    void start(Transition& transition);
    void stop(Transition& transition);
    void arm(Transition& transition);
    int advance(Transition& transition, int seconds);

    std::vector<State> states_;
    State* current_ = nullptr;
    bool destroyed_ = false;
};

}  // namespace fern
