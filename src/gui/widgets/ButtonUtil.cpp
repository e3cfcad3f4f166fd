/*
 * Holds the behaviour that buttons share, as static helpers that work on the widget's node or ask
 * the popup manager about the current window.
 */
#include "gui/widgets/ButtonUtil.h"

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "platform/stage/DoubleTap.h"

namespace fern {

void ButtonUtil::sendClickStatistic(std::string_view buttonName) {
    // Without a popup manager the part after the @ stays empty, as in "shop@".
    const std::string window = G::popwMgr ? G::popwMgr->getCurrentPopupType() : "";
    const Value additional = G::popwMgr ? G::popwMgr->getPopupAdditionalStatsData() : Value();
    InterfaceClickStatistic(std::string(buttonName) + "@" + window, additional).dispatchStatistic();
}

void ButtonUtil::takeQuickTaps(GUIContainer& button) {
    const Ref<lumencore::Node>& node = button.node;
    // The listener captures a plain pointer, since a counted reference kept in the node's own
    // listener would keep the node alive.
    node->addListener(platform::GroundQuestion::TYPE,
                      bind(node, [ground = node.get()](platform::GroundQuestion& tap) { tap.answer(ground); }));
}

void ButtonUtil::tapForBackKey(const GUIContainer& button, const GUIContainer& picture) {
    if (!button.node->touchEnabled || !G::popwMgr->hearsBackKey(button)) return;
    // The event carries the picture's own position, as there is no finger to take one from.
    const auto tap = make<lumencore::NodeTouchEvent>(picture.node, "touchTap", picture.derivedX(), picture.derivedY());
    picture.node->dispatch("touchTap", *tap);
}

}  // namespace fern
