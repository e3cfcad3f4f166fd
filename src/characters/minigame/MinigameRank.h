#pragma once

#include "platform/base/Value.h"

namespace fern {

// Where so many points stand among the ranks of the minigame. At the top both rows are the same; without any rank both
// are nothing.
struct MinigameRank {
    explicit MinigameRank(double points);

    Value current, next;
};

}  // namespace fern
