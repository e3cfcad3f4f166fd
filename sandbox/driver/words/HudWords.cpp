#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "sandbox/driver/Words.h"
#include "world/GameState.h"

namespace fern::sandbox {

namespace {

void showHud(Playground&, Line& line) {
    const std::string mode = line.takeWord("visit or markers");
    if (mode == "visit") return G::stateMgr->activateFriendVisitMode();
    if (mode == "markers") return G::stateMgr->activateVisitMarkersMode();
    throw Error("The other modes are reached as a player does.");
}

bool standsIn(Playground&, std::string_view name) {
    constexpr std::string_view modes[] = {"normal", "edit", "plant", "wand", "visit", "markers"};
    if (!G::gui) return false;
    const MobileNormalMode& normal = *G::gui->bottomPanel->normalMode;
    return modes[normal.nextMode] == name && !normal.isAppearing() && normal.mouseEnabled();
}

}  // namespace

extern const Words hudWords = {
    .lines = {{"show-hud", showHud}},
    .states = {{"hud", standsIn}},
};

}  // namespace fern::sandbox
