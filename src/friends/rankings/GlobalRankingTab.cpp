/*
 * Lays a ranking out sideways, with an arrow at each end and a counter over the arrow that is
 * held. The base class asks for rows through requestPlaces, the manager's page signal brings the
 * answer to onPage, and updateData puts it into the list. Holding an arrow runs the base's page
 * counter, which reports back through onCounterStep and onCounterStopped.
 */
#include "friends/rankings/GlobalRankingTab.h"

#include "core/G.h"
#include "friends/rankings/ListArrows.h"
#include "friends/rankings/MobileSlidingRankingSlot.h"
#include "gui/widgets/GUITextField.h"
#include "social/neighbours/FriendData.h"
#include "social/RankingsManager.h"

namespace fern {

namespace {

constexpr int pitch = 136;
constexpr int counterWidth = 80;
constexpr int arrowRoom = 56;

// Room for both arrows comes off the width: 800 leaves 688, which holds 5 slots of 136. The origin
// then lies 2 pitches to the left of -10, so that the row is centred there.
int countInLine(double width) { return int((width - 2 * arrowRoom) / pitch); }

}  // namespace

GlobalRankingTab::GlobalRankingTab(int playerPlace, double width)
    : MobileBaseRankingTab({.visibleSlots = countInLine(width),
                            .firstPlace = 4,
                            .origin = {-10 - pitch * (countInLine(width) - 1) / 2.0, 0},
                            .offset = {pitch, 0}}),
      playerPlace_(playerPlace), arrowDistance_(width / 2 - 32) {
    G::rankingMgr->signal(RankingsManager::PAGE).add(bind(this, &GlobalRankingTab::onPage));
}

GlobalRankingTab::~GlobalRankingTab() = default;

void GlobalRankingTab::dispose() {
    // The signal belongs to the global manager, so the listener must be taken off before the tab
    // goes.
    G::rankingMgr->signal(RankingsManager::PAGE).remove(bind(this, &GlobalRankingTab::onPage));
    MobileBaseRankingTab::dispose();
}

void GlobalRankingTab::show() {
    MobileBaseRankingTab::show();
    arrows_ = container_->add(make<ListArrows>(scrollView_, arrowDistance_));
    arrows_->left->addListener("touchBegin", bind(this, [this] { onArrowPressed(towardsBest); }));
    arrows_->right->addListener("touchBegin", bind(this, [this] { onArrowPressed(towardsLast); }));
    counter_ = container_->addText("option_title", {0, -84, counterWidth, 44});
    counter_->setVisible(false);
    // Comes last, because the page it asks for ends in onPage, which needs arrows_.
    goTo(playerPlace_);
}

void GlobalRankingTab::requestPlaces(int startPlace, int endPlace) {
    G::rankingMgr->requestRankingPageStats(startPlace, endPlace);
}

Ref<IRankingItem> GlobalRankingTab::createSlot(const Value& row) {
    return make<MobileSlidingRankingSlot>(RankingsManager::toFriendData(row));
}

void GlobalRankingTab::onPage(const Value& page) {
    updateData(page);
    // The listener stays from construction to dispose, so pages can come while the tab is hidden,
    // even before the first show has made arrows_.
    if (!isHidden()) arrows_->update();
}

void GlobalRankingTab::onArrowPressed(Direction direction) {
    counter_->setX(int(direction) * arrowDistance_ - counterWidth / 2);
    counter_->setVisible(true);
    startPageCounter(direction);
}

void GlobalRankingTab::onCounterStep(PlaceNumber firstVisiblePlace) {
    counter_->setText(std::to_string(firstVisiblePlace));
}

void GlobalRankingTab::onCounterStopped() {
    counter_->setVisible(false);
    arrows_->update();
}

}  // namespace fern
