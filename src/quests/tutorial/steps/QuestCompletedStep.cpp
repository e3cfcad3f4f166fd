/*
 * Adds the popup for the completed quest, removes the quest's notification from the panel, and
 * completes without waiting for the popup to close.
 */
#include "quests/tutorial/steps/QuestCompletedStep.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/quests/MobileNotificationPanel.h"

namespace fern {

void QuestCompletedStep::onStart() {
    const Value questId = getSpecific()[0];
    G::popwMgr->addPopup(PopupEnum::QUEST_COMPLETED_POPUP, {questId});
    G::gui->notificationPanel->removeNotificationFromVector(questId.text());
    onCompleted();
}

}  // namespace fern
