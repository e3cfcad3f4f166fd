/*
 * Replaces the current window with an explanation put together from text ids, parameters and
 * button descriptions.
 */
#include "quests/actions/InfoPopupAction.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIButton.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

InfoPopupAction::InfoPopupAction(int titleLockit, int descLockit, std::vector<Value> descParams,
                                 std::vector<Button> buttons)
    : titleLockit_(titleLockit), descLockit_(descLockit), descParams_(std::move(descParams)),
      buttons_(std::move(buttons)) {}

void InfoPopupAction::execute(std::string_view) {
    G::popwMgr->removeCurrentPopup();
    // Tested only after the window is closed, so that a tap during the tutorial still has that
    // effect.
    if (!Tutorial::isCompleted()) return;

    Value buttons = Value::list();
    // The widgets are made anew on each execution; the action itself keeps only their
    // descriptions.
    for (const Button& button : buttons_)
        buttons.push(make<GUIButton>(button.statName, button.style, button.label, button.handler));
    const std::string description = LockitUtil::getText(descLockit_, descParams_);
    G::popwMgr->addPopup(PopupEnum::SHOW_ME_POPUP, {G::cnt->getLockit(titleLockit_), description, buttons});
}

}  // namespace fern
