/*
 * Wires click and hover events to the hooks of a subclass, and gives it a way to report clicks.
 * The subclass decides what a click does and calls `sendClickStatistic` itself; nothing here
 * counts on its own.
 */
#include "gui/display/DisplayButton.h"

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "gui/display/PopupWindow.h"
#include "media/SoundEffectManager.h"

namespace fern {

DisplayButton::DisplayButton() {
    buttonMode = true;
    mouseChildren = false;
    addEventListener("click", bind(this, &DisplayButton::onClick));
    addEventListener("rollOver", bind(this, &DisplayButton::onRollOver));
    addEventListener("rollOut", bind(this, [this] { showHover(false); }));
}

void DisplayButton::onRollOver() {
    showHover(true);
    G::sndEffectMgr->playEffect("mouse_over");
}

// Climbs the parents to the nearest `PopupWindow`. A button "buy" outside of one is sent as
// "buy@".
void DisplayButton::sendClickStatistic(std::string_view buttonName) const {
    const PopupWindow* window = nullptr;
    for (const platform::Container* above = parent(); above && !window; above = above->parent())
        window = dynamic_cast<const PopupWindow*>(above);
    const std::string type = std::string(buttonName) + "@" + (window ? window->statisticName : "");
    InterfaceClickStatistic(type, Statistics::getAdditionals(window)).dispatchStatistic();
}

}  // namespace fern
