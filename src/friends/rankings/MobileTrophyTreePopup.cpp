/*
 * Builds the contest window with one page shared by three tabs, and turns an outstanding reward
 * into a window of its own. The constructor lays out the board, hangs the tabs on their bookmarks
 * and asks the server whether a reward is waiting. The chosen tab is kept per game and not per
 * window, so a reopened popup starts where the player left it.
 */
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

namespace fern {

Ref<MobilePopupWindow> MobileTrophyTreePopup::create(const Value&) { return make<MobileTrophyTreePopup>(); }

MobileTrophyTreePopup::MobileTrophyTreePopup() : bookmarks_(make<MobileRadioButtonGroup>()) {
    const Rectangle page = addTabBoard(*this);
    addTabCloseButton(*this);
    addTabs(page);
    keepCentered();

    G::orboIntegration->report("ce_roman_tree_open", {G::player->getCharacteristic("level")});
    // Listens before the request below goes out, so that the answer cannot arrive unheard.
    listeners.on(G::rankingMgr->signal(RankingsManager::WAITING_REWARD),
                 bind(this, &MobileTrophyTreePopup::onWaitingReward));
    G::rankingMgr->requastRankingWaitingRewardInfo();
}

MobileTrophyTreePopup::~MobileTrophyTreePopup() = default;

void MobileTrophyTreePopup::dispose() {
    bookmarks_->dispose();
    MobilePopupWindow::dispose();
}

void MobileTrophyTreePopup::addTabs(const Rectangle& page) {
    // The position in this array is the number kept in currentBookmark_, so a new order would
    // change which tab reopens.
    const Ref<LabelledTab> tabs[] = {make<MobileTrophyTreeMainTab>(page), make<MobileTrophyTreeRankingTab>(page),
                                     make<MobileTrophyTreePointsTab>(page)};
    bookmarks_->onChangedSignal.add(bind(this, &MobileTrophyTreePopup::onBookmarkChanged));
    for (int i = 0; i < int(std::size(tabs)); ++i) {
        const auto bookmark = tabs[i]->addTo(*this, *bookmarks_, i,
                                             {.open = "trohpy_bookmark_active_ipad", .closed = "trophy_bookmark_ipad"});
        bookmark->setPressed(i == currentBookmark_);
    }
}

void MobileTrophyTreePopup::onBookmarkChanged(MobileRadioButton& bookmark) { currentBookmark_ = bookmark.id; }

void MobileTrophyTreePopup::onWaitingReward(const Value& answer) {
    // An empty reward list means that nothing is waiting, and the contest stays open. The check
    // also protects the reward popup, which reads the first entry of that list.
    if (answer["reward"].size() > 0) MobileTrophyTreeRewardPopup::replaceCurrentPopup(answer);
}

}  // namespace fern
