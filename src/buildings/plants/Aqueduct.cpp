#include "buildings/plants/Aqueduct.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/locks/UnlockManager.h"
#include "world/GameState.h"

namespace fern {

namespace {

constexpr int aqueductLockedText = 3559;

}  // namespace

void Aqueduct::onClick() {
    const Value lock = G::unlockMgr->isLocked({{"id", ID}});
    if (lock.isNothing()) return Growable::onClick();
    if (!G::stateMgr->isInFriendMode())
        showFloatingText(G::cnt->getLockit(aqueductLockedText) + "\n" + LockitUtil::getLockText(lock));
}

}  // namespace fern
