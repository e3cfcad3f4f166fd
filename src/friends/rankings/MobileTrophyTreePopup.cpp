#include "friends/rankings/MobileTrophyTreePopup.h"

#include "core/G.h"
#include "economy/Player.h"
#include "friends/rankings/MobileTrophyTreeMainTab.h"
#include "friends/rankings/MobileTrophyTreePointsTab.h"
#include "friends/rankings/MobileTrophyTreeRankingTab.h"
#include "friends/rankings/MobileTrophyTreeRewardPopup.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "publisher/OrboIntegration.h"
#include "social/RankingsManager.h"
#include "world/camera/Camera.h"

namespace fern {

Ref<MobilePopupWindow> MobileTrophyTreePopup::create(const Value&) { return make<MobileTrophyTreePopup>(); }

MobileTrophyTreePopup::MobileTrophyTreePopup() : bookmarks_(make<MobileRadioButtonGroup>()) {
    addTabBoard(*this);
    addCloseButton(*this);
    addTabs();
    center();
    listeners.on(G::camera->screenResized, bind(this, &MobileTrophyTreePopup::center));

    G::orboIntegration->report("ce_roman_tree_open", {G::player->getCharacteristic("level")});
    listeners.on(G::rankingMgr->signal(RankingsManager::WAITING_REWARD),
                 bind(this, &MobileTrophyTreePopup::onWaitingReward));
    G::rankingMgr->requastRankingWaitingRewardInfo();
}

MobileTrophyTreePopup::~MobileTrophyTreePopup() = default;

void MobileTrophyTreePopup::dispose() {
    bookmarks_->dispose();
    MobilePopupWindow::dispose();
}

void MobileTrophyTreePopup::addTabs() {
    const Ref<LabelledTab> tabs[] = {make<MobileTrophyTreeMainTab>(), make<MobileTrophyTreeRankingTab>(),
                                     make<MobileTrophyTreePointsTab>()};
    bookmarks_->onChangedSignal.add(bind(this, &MobileTrophyTreePopup::onBookmarkChanged));
    for (int i = 0; i < int(std::size(tabs)); ++i) {
        const Point place{-390.0 + 150 * i, -274};
        const auto bookmark =
            make<MobileRadioButton>(i, tabs[i], "trohpy_bookmark_active_ipad", "trophy_bookmark_ipad");
        bookmark->addTo(*this, place.x, place.y);
        bookmarks_->addToGroup(bookmark);
        add(tabs[i])->bookmarkLabel->setPosition(place.x, place.y);
        bookmark->setPressed(i == currentBookmark_);
    }
}

void MobileTrophyTreePopup::onBookmarkChanged(MobileRadioButton& bookmark) { currentBookmark_ = bookmark.id; }

void MobileTrophyTreePopup::onWaitingReward(const Value& answer) {
    if (answer["reward"].size() > 0) MobileTrophyTreeRewardPopup::replaceCurrentPopup(answer);
}

}  // namespace fern
