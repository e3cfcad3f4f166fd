/*
 * Keeps the quest icons in a vector, oldest first, and rebuilds the scroll view from it. Adding or
 * removing an icon, or the chapter's badge coming or going, leads to layOut, which fills the view
 * newest first, returns it to the top and sets the arrows. A later scroll runs updateArrows alone.
 * Before the game reloads, the icons are disposed of and the column is emptied.
 */
#include "hud/quests/MobileNotificationPanel.h"

#include <algorithm>

#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/GUIImage.h"
#include "hud/quests/QuestNotification.h"
#include "link/ClientToServer.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

namespace {
constexpr int MAX_IN_LINE = 4;  // below a chapter's icon; one more without
}

MobileNotificationPanel::MobileNotificationPanel()
    : HudElement("quest_notifications"), scrollView_(add(make<GUIScrollView>())),
      drag_(make<ListDrag>(scrollView_, scrollView_)) {
    scrollView_->initialize({0, 110}, MAX_IN_LINE);
    scrollView_->positionUpdated.add(bind(this, &MobileNotificationPanel::updateArrows));
    upArrow_ = addImage("swipe_arrow_left_ipad", {0, 70, 0.5, 0.25, 90});
    downArrow_ = addImage("swipe_arrow_right_ipad", {0, 520, 0.5, 0.25, 90});
    layOut();
    G::c2s->gameWillReload.add(bind(this, &MobileNotificationPanel::cleanBeforeReload));
}

MobileNotificationPanel::~MobileNotificationPanel() = default;

Ref<AbstractNotification> MobileNotificationPanel::addNotification(std::string_view questId, std::string_view imageName,
                                                                   const Callback<>& actionOnClick) {
    const auto icon = make<QuestNotification>(questId, imageName, actionOnClick);
    addTutorialNotification(icon);
    return icon;
}

void MobileNotificationPanel::addTutorialNotification(const Ref<AbstractNotification>& notification) {
    notifications_.push_back(notification);
    layOut();
}

void MobileNotificationPanel::removeNotificationFromVector(std::string_view questId) {
    const auto found = std::ranges::find_if(notifications_, [&](const auto& icon) { return icon->questId == questId; });
    if (found == notifications_.end()) return;
    // Erasing drops the column's reference and no more; disposing is left to the caller, as
    // destroy does.
    notifications_.erase(found);
    layOut();
}

void MobileNotificationPanel::updateChapterNotification() {
    if (!Tutorial::isCompleted()) return;
    // The badge is made once and afterwards just given a new picture, so repeated calls add no
    // second badge or listener.
    if (!chapterNotification_) {
        chapterNotification_ = add(make<QuestBadge>("hud_chapter_frame"));
        chapterNotification_->addListener("touchTap", unowned([] { G::questMgr->showChapterWindow(); }));
        layOut();
    }
    chapterNotification_->showPicture(G::questMgr->getChapterIcon());
}

void MobileNotificationPanel::removeChapterNotification() {
    if (!chapterNotification_) return;
    // The member is cleared before layOut reads it to choose the height and the number of places.
    disposeChild(std::exchange(chapterNotification_, nullptr));
    layOut();
}

void MobileNotificationPanel::layOut() {
    scrollView_->removeAllChildren();
    // With a chapter's badge the view starts at 130 and shows 4 places; without one it starts at 0
    // and shows 5.
    scrollView_->setY(chapterNotification_ ? 130 : 0);
    scrollView_->setVisiblePositions(chapterNotification_ ? MAX_IN_LINE : MAX_IN_LINE + 1);
    scrollView_->setPositionParams(MAX_IN_LINE, {{"alpha", 1}});
    scrollView_->fadeOutsideView();
    for (auto icon = notifications_.rbegin(); icon != notifications_.rend(); ++icon) {
        (*icon)->hide();  // the view shows those that are near
        scrollView_->addScrollableItem(*icon);
    }
    scrollView_->goToChildWithIndex(0);
    updateArrows();
}

void MobileNotificationPanel::updateArrows() {
    const int first = scrollView_->getSelectedChildIndex();
    upArrow_->setVisible(first > 0);
    // Below a badge, six icons with first at 1 give 5 < 6 and the arrow shows; with first at 2, 6
    // < 6 fails and it hides.
    downArrow_->setVisible(first + MAX_IN_LINE < int(notifications_.size()));
}

void MobileNotificationPanel::cleanBeforeReload() {
    for (const auto& icon : std::exchange(notifications_, {})) icon->dispose();
    removeChapterNotification();
    // Needed here as well, since removeChapterNotification returns early when there is no badge.
    layOut();
}

}  // namespace fern
