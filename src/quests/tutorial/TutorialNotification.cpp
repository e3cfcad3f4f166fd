/*
 * Makes a quest's icon from its content row; a tap on it closes the tip and opens the quest popup
 * with the same quest id.
 */
#include "quests/tutorial/TutorialNotification.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

TutorialNotification::TutorialNotification(const Value& questContent)
    : AbstractNotification(questContent["id"].text(), questContent["quest_img"].text()) {
    containerId = questId + "_notification";
    addListener("touchTap", bind(this, &TutorialNotification::onTap));
}

void TutorialNotification::onTap() {
    hideTip();
    G::popwMgr->addPopup(PopupEnum::QUEST_POPUP, {questId});
}

}  // namespace fern
