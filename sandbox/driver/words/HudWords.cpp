/*
 * Lets a script ask which mode the HUD's bottom panel has settled in.
 */
#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

bool standsIn(Playground&, std::string_view name) {
    // nextMode indexes this list, so its order must follow that numbering: 2 is "plant".
    constexpr std::string_view modes[] = {"normal", "edit", "plant", "wand", "visit", "markers"};
    if (!G::gui) return false;
    const MobileNormalMode& normal = *G::gui->bottomPanel->normalMode;
    // A matching name is not enough while the panel is still appearing.
    return modes[normal.nextMode] == name && !normal.isAppearing() && normal.mouseEnabled();
}

}  // namespace

extern const Words hudWords = {
    .lines = {},
    .states = {{"hud", standsIn}},
};

}  // namespace fern::sandbox
