/*
 * Gives the strip mode its two texts, and ends the markers mode through the state manager when it
 * is closed.
 */
#include "hud/modes/MobileVisitMarkersMode.h"

#include "core/G.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int headerText = 7163;
constexpr int hintText = 7164;
}  // namespace

void MobileVisitMarkersMode::updateTexts() { setTexts(headerText, hintText); }

void MobileVisitMarkersMode::leave() { G::stateMgr->deactivateVisitMarkersMode(); }

}  // namespace fern
