#include "startup/Main.h"

#include "core/G.h"
#include "economy/GameManager.h"
#include "link/ClientToServer.h"

namespace fern {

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
