#include "buildings/effects/Effect.h"
#include "core/G.h"
#include "sandbox/driver/Words.h"
#include "world/GameState.h"

namespace fern::sandbox {

namespace {

// What a crop's card in the shop does.
void plant(Playground&, Line& line) { G::stateMgr->activatePlantMode(line.takeWord("a crop"), false); }

// What a potion's card in the stash does.
void usePotion(Playground&, Line& line) { Effect::usePotion(line.takeWord("a potion")); }

}  // namespace

extern const Words plantWords = {
    .lines =
        {
            {"plant", plant},
            {"potion", usePotion},
        },
};

}  // namespace fern::sandbox
