/*
 * Passes a tap on to Growable only while the unlock manager reports no lock; otherwise the player
 * sees a floating text, and a visitor nothing.
 */
#include "buildings/plants/Aqueduct.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int aqueductLockedText = 3559;
}

void Aqueduct::onClick() {
    if (G::unlockMgr->isLocked({{"id", ID}}).isNothing()) return Growable::onClick();
    if (!G::stateMgr->isInFriendMode()) showFloatingText(G::cnt->getLockit(aqueductLockedText));
}

}  // namespace fern
