/*
 * Sends the player to another village and tells whether he is there. "visit" only starts the
 * change; a script has to wait for "visiting", which stays false until the village has loaded, and
 * "home" keeps to the same rule.
 */
#include "core/G.h"
#include "sandbox/driver/Words.h"
#include "social/VisitManager.h"
#include "social/visits/ActionMarker.h"
#include "social/visits/VisitMacro.h"

namespace fern::sandbox {

namespace {

bool isVisiting(Playground&, std::string_view id) {
    return G::visitMgr && !G::visitMgr->loadingVillage && G::visitMgr->visiteeId == id;
}

bool showsMarker(Playground&, std::string_view id) {
    if (!G::visitMgr) return false;
    // A marker that exists but hangs on no parent is not on display, so it does not count.
    for (const Ref<VisitMacro>& macro : G::visitMgr->sortedMacros)
        if (macro->friendPartnerId == id && macro->actionMarker && macro->actionMarker->container->node->parent())
            return true;
    return false;
}

}  // namespace

extern const Words visitWords = {
    .lines = {{"visit", [](Playground&, Line& line) { G::visitMgr->changeVillage(line.takeWord("a player's id")); }}},
    .states = {{"visiting", isVisiting},
               {"home", [](Playground& playground, std::string_view) { return isVisiting(playground, ""); }},
               {"marker", showsMarker}},
};

}  // namespace fern::sandbox
