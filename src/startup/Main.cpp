#include "startup/Main.h"

#include "core/G.h"
#include "economy/GameManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"

namespace fern {

void Main::init() { G::dispatcher->applyQueuedTransactions(); }

void Main::destroyVillage() {
    G::playerStateInit = false;
    G::contentInit = false;
    G::gameMgr->destroyVillage(true);
}

void Main::reload() {
    destroyVillage();
    isLoadingBarCompleted = false;
    G::c2s->resetAndReconnect({});
}

}  // namespace fern
