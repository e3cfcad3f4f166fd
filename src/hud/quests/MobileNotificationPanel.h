#pragma once

#include "hud/bottom/HudElement.h"
#include "hud/quests/AbstractNotification.h"

namespace fern {

class GUIScrollView;
class ListDrag;

// The column of quests at the left edge, the newest on top, below the icon of the chapter. It scrolls by a swipe.
class MobileNotificationPanel : public HudElement {
public:
    MobileNotificationPanel();
    ~MobileNotificationPanel() override;

    Ref<AbstractNotification> addNotification(std::string_view questId, std::string_view imageName,
                                              const Callback<>& actionOnClick);
    void addTutorialNotification(const Ref<AbstractNotification>& notification);
    void removeNotificationFromVector(std::string_view questId);  // the oldest of this id; it is not disposed of
    const std::vector<Ref<AbstractNotification>>& notificationVector() const { return notifications_; }  // oldest first

    void updateChapterNotification();  // not during the tutorial
    void removeChapterNotification();

private:
    void layOut();
    void updateArrows();
    void cleanBeforeReload();

    const Ref<GUIScrollView> scrollView_;
    const Ref<ListDrag> drag_;
    Ref<GUIImage> upArrow_, downArrow_;
    std::vector<Ref<AbstractNotification>> notifications_;
    Ref<QuestBadge> chapterNotification_;
};

}  // namespace fern
