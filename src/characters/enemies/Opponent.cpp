/*
 * Holds what opponents share: an empty default indicator, the checks for taps and pointer, and the
 * farewell signal.
 */
#include "characters/enemies/Opponent.h"

#include "core/G.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "platform/stage/Stage.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"

namespace fern {

const Ref<WorldHudIndicator3d>& Opponent::getIndicator() const {
    static const Ref<WorldHudIndicator3d> none;
    return none;
}

bool Opponent::takesTapsNow() { return G::stateMgr->allowsFights() && !G::inputMgr->deleteClick; }

bool Opponent::isUnderPointer(const Ref<lumencore::Node>& node) {
    return node->getHitNode(G::stage->mouseX(), G::stage->mouseY());
}

void Opponent::announceDestruction() {
    destroyedSignal_.dispatch();
    // Listeners are dropped after the one dispatch, so they hear of it once and their bindings are
    // released.
    destroyedSignal_.removeAll();
}

}  // namespace fern
