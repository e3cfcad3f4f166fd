/*
 * Builds an icon from the quest's row in the TUTORIAL_QUEST table, adds it to the notification
 * panel, shows its tip, and completes without waiting for a tap.
 */
#include "quests/tutorial/steps/TriggerQuestStep.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "hud/MobileGUI.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "quests/tutorial/TutorialNotification.h"

namespace fern {

void TriggerQuestStep::onStart() {
    const auto icon = make<TutorialNotification>(G::cnt->getData(Tables::TUTORIAL_QUEST, getSpecific()[0]));
    G::gui->notificationPanel->addTutorialNotification(icon);
    icon->showNewQuestTip();
    onCompleted();
}

}  // namespace fern
