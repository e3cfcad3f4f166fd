/*
 * Keeps the number of wands on the button current and plays a short animation on it at intervals.
 * Changes of the player's status arrive in onStatusChanged(), which rewrites the number, while the
 * game timer drives teaseWhenDue(). A tap goes to the bottom panel, which turns the wand mode on.
 */
#include "hud/buttons/MobileMagicWandElement.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "gui/widgets/GUITextField.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/run/Clock.h"

namespace fern {

MobileMagicWandElement::MobileMagicWandElement() : MobileHudAnimatedButton("magic_wand", "fx_hud_wand_button") {
    count_ = addText("upperbar_number", {-25, 22, 50, 28}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    // Needs count_ in place, since it writes the number at once.
    reinitAfterReload();

    const double seconds = G::cnt->getParameter("magic_wand_tease_time_step").toReal();
    // A parameter of 0 falls back to 20 seconds, kept as 20000 milliseconds.
    wandTeaseTimeStep_ = (seconds != 0 ? seconds : 20) * 1000;
    G::timeMgr->timer.add(bind(this, &MobileMagicWandElement::teaseWhenDue));
    tapped.add(unowned([] { G::gui->bottomPanel->activateMagicWandMode(); }));
}

MobileMagicWandElement::~MobileMagicWandElement() = default;

void MobileMagicWandElement::reinitAfterReload() {
    onStatusChanged(std::string(GameEnum::WAND));
    G::player->statusChanged.add(bind(this, &MobileMagicWandElement::onStatusChanged));
}

void MobileMagicWandElement::onStatusChanged(const std::string& name) {
    if (name == GameEnum::WAND) count_->setText(G::player->getCharacteristicString(name));
}

void MobileMagicWandElement::teaseWhenDue() {
    const std::int64_t now = platform::Clock::now();
    if (double(now - wandTeaseTimestamp_) <= wandTeaseTimeStep_) return;
    // Renewed under the finger too, so a wave skipped then waits for another whole step.
    wandTeaseTimestamp_ = now;
    if (!isTouched()) play("tease");
}

}  // namespace fern
