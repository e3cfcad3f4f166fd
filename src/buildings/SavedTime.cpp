/*
 * Measures elapsed seconds in double and clamps before narrowing to int, so a far-off time is cut
 * first.
 */
#include "buildings/SavedTime.h"

#include <algorithm>

#include "core/G.h"
#include "core/machine/DFA.h"
#include "core/time/TimeManager.h"

namespace fern {

int secondsSince(const Value& savedTime) {
    const double seconds = double(G::timeMgr->getCurrentTime()) - double(savedTime.toInt64());
    return int(std::clamp(seconds, DFA::FREEZE + 1.0, DFA::COMPLETE - 1.0));
}

}  // namespace fern
