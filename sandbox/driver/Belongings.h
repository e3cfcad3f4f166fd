#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern::sandbox {

// All that the player has, as the running game sees it: what a restart must not change.
//
// A feature adds a line to the table in `Belongings.cpp`, and notes its state there under names that a person can read.
class Belongings {
public:
    static constexpr std::int64_t never = std::numeric_limits<std::int64_t>::max();

    struct Leeway {
        std::int64_t changesAt = never;  // server time from which it may differ, or be gone, by itself
        int slack = 0;                   // by which two numbers may differ
        std::int64_t cameAt = 0;         // when it may have come by itself
    };

    static Belongings ofThePlayer();

    static Belongings read(const Value& saved, std::int64_t shift);  // as if noted so many seconds later
    Value toValue() const;

    // What is 0, false or empty is the same as what is not noted.
    void note(const std::string& name, const Value& value) { note(name, value, Leeway()); }
    void note(const std::string& name, const Value& value, const Leeway& leeway);
    // A server time at which something ends. Both sides count whole seconds, each from its own moment.
    void noteEnd(const std::string& name, std::int64_t time) { note(name, time, {.changesAt = time, .slack = 2}); }

    std::int64_t time() const { return time_; }  // the server's, when they were noted

    // For people: each difference that the time does not explain.
    // A request that was held up begins its wait later at the server than in the game, by `delay` seconds at most.
    std::vector<std::string> differencesTo(const Belongings& later, int delay = 0) const;

private:
    struct Note {
        Value value;
        Leeway leeway;
    };

    std::map<std::string, Note> notes_;
    std::int64_t time_ = 0;
};

}  // namespace fern::sandbox
