#include "core/G.h"
#include "sandbox/driver/Words.h"
#include "world/GameState.h"

namespace fern::sandbox {

namespace {

// What a crop's card in the shop does.
void plant(Playground&, Line& line) { G::stateMgr->activatePlantMode(line.takeWord("a crop"), false); }

}  // namespace

extern const Words plantWords = {
    .lines =
        {
            {"plant", plant},
        },
};

}  // namespace fern::sandbox
