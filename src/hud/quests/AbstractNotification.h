#pragma once

#include "gui/lists/IScrollableItem.h"
#include "hud/quests/QuestBadge.h"

namespace fern {

class MobileNotificationTip;

// An icon of the quest column, with a label that tells of news. A tap on the label is a tap on the icon.
class AbstractNotification : public QuestBadge, public IScrollableItem {
public:
    ~AbstractNotification() override;

    const std::string questId;

    void showNewQuestTip();
    void showProgressTip();  // does nothing while the quests are being restored
    void hideTip();
    virtual void destroy();  // also takes it out of the column

    void show() override { setVisible(true); }
    void hide() override { setVisible(false); }

protected:
    AbstractNotification(std::string_view id, std::string_view imageName);  // of the folder "quests/"

private:
    const Ref<MobileNotificationTip> tip_;
};

}  // namespace fern
