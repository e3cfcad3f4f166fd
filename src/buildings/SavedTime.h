#pragma once

#include "platform/base/Value.h"

namespace fern {

// Since a saved server time, for `DFA::advance`. However far off that time is, the answer is neither of the machine's
// two special numbers.
int secondsSince(const Value& savedTime);

}  // namespace fern
