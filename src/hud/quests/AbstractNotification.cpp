/*
 * Joins a quest's icon to its label and to the column that lists it: tips are shown through here,
 * and destroy takes the icon out of the column before disposing of it.
 */
#include "hud/quests/AbstractNotification.h"

#include "core/G.h"
#include "gui/widgets/GUIImage.h"
#include "hud/MobileGUI.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "hud/quests/MobileNotificationTip.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

AbstractNotification::AbstractNotification(std::string_view id, std::string_view imageName)
    : QuestBadge("hud_quest_frame"), questId(id), tip_(add(make<MobileNotificationTip>(0), {0, 40})) {
    showPicture("quests/" + std::string(imageName));
    tip_->addListener("touchTap",
                      bind(this, [this](lumencore::Parameter tap) { frame->node->dispatch("touchTap", tap); }));
}

AbstractNotification::~AbstractNotification() = default;

void AbstractNotification::showNewQuestTip() { tip_->showTip(MobileNotificationTip::TIP_NEW); }

void AbstractNotification::showProgressTip() {
    // While the tutorial is not completed, the label shows even before the quest manager is
    // inited.
    if (G::questMgr->inited || !Tutorial::isCompleted()) tip_->showTip(MobileNotificationTip::TIP_PROGRESS);
}

void AbstractNotification::hideTip() { tip_->setVisible(false); }

void AbstractNotification::destroy() {
    // The column may hold the last reference, so this one keeps the object alive until dispose has
    // run.
    const Ref<AbstractNotification> self = this;
    G::gui->notificationPanel->removeNotificationFromVector(questId);
    dispose();
}

}  // namespace fern
