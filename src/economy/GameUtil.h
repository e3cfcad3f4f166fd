#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: rules that several features share.
struct GameUtil {
    static bool canSellWithNoAsk(const Value&) { return false; }
    static void sell(Object&) {}
};

}  // namespace fern
