#pragma once

#include "core/G.h"
#include "world/GameState.h"

namespace fern {

// The way into the mode of the magic wand. Any change of mode leads out of it.
struct WandTeaser {
    static void activateWandMode() { G::stateMgr->changeState(GameState::WAND_MODE); }
};

}  // namespace fern
