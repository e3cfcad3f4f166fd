#pragma once

#include <algorithm>
#include <chrono>
#include <limits>
#include <string_view>
#include <vector>

// A benchmark registers itself by a variable of this type, and prints a line for each of its figures.
//
//     static const fern::Bench signals([] { fern::Bench::report("signal-ratio", ...); });
namespace fern {

class Bench {
public:
    using Run = void (*)();

    explicit Bench(Run run, const char* file = __builtin_FILE()) { all().push_back({run, file}); }

    // Those whose file has this in its name. Each gets a process of its own, and so inherits no memory and no state.
    static bool runAll(std::string_view filter);
    static void report(std::string_view name, double value, std::string_view unit = "");

    // The seconds that a call takes when nothing disturbs it: the shortest of many.
    template<class F>
    static double secondsOf(F&& call, int calls = 200) {
        double shortest = std::numeric_limits<double>::infinity();
        for (int i = 0; i < calls; ++i) {
            const auto begin = std::chrono::steady_clock::now();
            call();
            const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - begin;
            shortest = std::min(shortest, taken.count());
        }
        return shortest;
    }

    // How many times longer the first takes: the least of several rounds, in which they take turns, so that neither
    // meets a busier machine than the other.
    template<class F, class G>
    static double ratioOf(F&& call, G&& bareCall, int callsOfRound) {
        constexpr int rounds = 20;
        constexpr double endless = std::numeric_limits<double>::infinity();
        double least = endless;
        for (int round = 0; round < rounds; ++round) {
            double seconds = endless, bareSeconds = endless;
            for (int i = 0; i < callsOfRound; ++i) {
                seconds = std::min(seconds, secondsOf(call, 1));
                bareSeconds = std::min(bareSeconds, secondsOf(bareCall, 1));
            }
            least = std::min(least, seconds / bareSeconds);
        }
        return least;
    }

private:
    struct Entry {
        Run run;
        std::string_view file;
    };
    static std::vector<Entry>& all() {
        static std::vector<Entry> entries;
        return entries;
    }
};

}  // namespace fern
