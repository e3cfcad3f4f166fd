/*
 * A container around one picture, the cross, which takes the touches. Listeners that others add to
 * the button go to the cross as well, so a tap reaches them beside the statistic and the handler.
 * The back key comes in through the signal of the input manager, which the button must leave when
 * it is disposed of.
 */
#include "gui/widgets/GUIXButton.h"

#include "core/G.h"
#include "gui/widgets/ButtonUtil.h"
#include "world/input/UserInputManager.h"

namespace fern {

GUIXButton::GUIXButton(std::string_view style, const Callback<>& handler, bool closesCurrentPopup) {
    containerId = "close";
    // Has to exist before the calls of `addListener` below, which pass their listeners on to it.
    cross_ = addImage(style == "mobile_brown" ? "button_x_brown_ipad" : "button_x_ipad");
    cross_->extendHitmask(style == "mobile_big" ? 30 : 60);
    addListener("touchTap", bind(this, &GUIXButton::sendStatistic));
    addListener("touchTap", bind(this, [handler] { handler(); }));
    if (closesCurrentPopup && G::inputMgr) G::inputMgr->backSignal.add(bind(this, &GUIXButton::onBackKey));
}

void GUIXButton::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    cross_->addListener(type, listener);
}

void GUIXButton::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    cross_->removeListener(type, listener);
}

void GUIXButton::sendStatistic() { ButtonUtil::sendClickStatistic("red_x"); }

void GUIXButton::onBackKey() { ButtonUtil::tapForBackKey(*this, *cross_); }

void GUIXButton::dispose() {
    // Names the same object and method as the constructor did, for the signal to find the entry.
    if (G::inputMgr) G::inputMgr->backSignal.remove(bind(this, &GUIXButton::onBackKey));
    GUIContainer::dispose();
}

}  // namespace fern
