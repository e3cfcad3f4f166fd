/*
 * Keeps a stretch of a long ranking in a scroll list and loads more as the player nears either
 * end. goTo empties the list and asks for the pages around a place; the answer reaches updateData,
 * which drops it, asks further, or hands it to merge, at once or when scrolling ends. Merging adds
 * rows on the side that was asked for and evicts them on the other. While a request is open,
 * isAsking_ keeps scrolling from sending another. A counter of places runs while an arrow is held,
 * and its end scrolls or reloads the list.
 */
#include "friends/rankings/MobileBaseRankingTab.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "platform/base/Numbers.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"

namespace fern {

using PlaceNumber = std::int64_t;

namespace {

// A size of 0 or less gives way to the default, since computePage divides by the page size.
int sizeParameter(std::string_view name, int otherwise) {
    const int size = G::cnt->getParameter(name).toInt();
    return size > 0 ? size : otherwise;
}

int placeOf(const Value& row) { return row["ranking_place"].toInt(); }
// The field holds the place after the last one, so 101 means that the ranking ends at 100.
PlaceNumber lastPlaceOf(const Value& page) { return PlaceNumber(page["last_place"].toInt()) - 1; }

}  // namespace

MobileBaseRankingTab::MobileBaseRankingTab(const Layout& layout)
    : scrollView_(make<GUIScrollView>()), maxVisibleSlots_(layout.visibleSlots), minPlace_(layout.firstPlace),
      pageSize_(sizeParameter("ranking_page_size", 20)), listCapacity_(sizeParameter("ranking_max_size", 100)),
      counterThresholds_(G::cnt->getParameter("ranking_params")[0]),
      counterSpeeds_(G::cnt->getParameter("ranking_params")[1]) {
    scrollView_->setPosition(layout.origin.x, layout.origin.y);
    scrollView_->initialize(layout.offset, layout.visibleSlots);
    scrollView_->fadeOutsideView();
    scrollView_->completeSignal.add(bind(this, &MobileBaseRankingTab::onRest));
}

MobileBaseRankingTab::~MobileBaseRankingTab() = default;

// Turns paging off: isPaged_ stops scrolling from asking for more, and the capacity is too large
// to evict a slot. Sums with this page size leave the range of int, which is why places are
// counted in 64 bits and cut down in request.
void MobileBaseRankingTab::holdEverything() {
    pageSize_ = listCapacity_ = std::numeric_limits<int>::max();
    isPaged_ = false;
}

void MobileBaseRankingTab::show() {
    LabelledTab::show();
    container_->addChild(scrollView_);
    scrollView_->positionUpdated.add(bind(this, &MobileBaseRankingTab::onScrollViewPositionUpdate));
    scrollView_->alignToNearestPosition();
    drag_ = make<ListDrag>(scrollView_);
}

void MobileBaseRankingTab::hide() {
    if (isHidden()) return;
    cancelPageCounter();
    drag_ = nullptr;
    container_->removeChild(scrollView_);
    // This also drops listeners that others have added, so they have to subscribe anew after each
    // show.
    scrollView_->positionUpdated.removeAll();
    LabelledTab::hide();
}

void MobileBaseRankingTab::dispose() {
    LabelledTab::dispose();
    // A hidden tab has its list outside the container, so the list is disposed of by itself.
    scrollView_->dispose();
}

// --- Places

int MobileBaseRankingTab::count() const { return scrollView_->getChildrenAmount(); }

Ref<IRankingItem> MobileBaseRankingTab::getRankingItem(int index) const {
    return static_cast<IRankingItem*>(scrollView_->getScrollableItemAt(index < 0 ? count() : index).get());
}

PlaceNumber MobileBaseRankingTab::indexToRanking(int index) const {
    return isEmpty() ? minPlace_ : getRankingItem(index)->getRankingPlace();
}

PlaceNumber MobileBaseRankingTab::selectedPlace() const {
    return indexToRanking(std::max(0, scrollView_->getSelectedChildIndex()));
}

// The bounds of a ranking of one row cross.
PlaceNumber MobileBaseRankingTab::clamp(PlaceNumber place) const {
    // std::clamp is undefined for crossed bounds; in this order minPlace_ wins.
    return std::max(minPlace_, std::min(place, lastPlace_));
}

PlaceNumber MobileBaseRankingTab::computePage(PlaceNumber place) const {
    // With pages of 20, places 1 to 20 are on page 0 and place 21 is on page 1.
    return place <= 0 ? 0 : (place - 1) / pageSize_;
}

// A place that a tie has skipped leads on past the tie while the counter goes that way, else to the tie's first slot.
int MobileBaseRankingTab::rankingToIndex(PlaceNumber place) const {
    // With slots at 4, 5, 5 and 7, a wanted 6 stops at the 7. A counter going up stays there;
    // otherwise the index goes back to the first 5. The limit at the end comes after that.
    const PlaceNumber wanted = clamp(place);
    int index = 0;
    while (index < count() && indexToRanking(index) < wanted) ++index;
    // Covers an empty list as well as a place behind the last row.
    if (index == count()) return 0;

    if (indexToRanking(index) > wanted && pageCounter_ <= 0 && index > 0) {
        const PlaceNumber tie = indexToRanking(index - 1);
        while (index > 0 && indexToRanking(index - 1) == tie) --index;
    }
    // With 40 slots and 5 visible the index stops at 35, so that the view stays filled.
    return std::min(index, std::max(count() - maxVisibleSlots_, 0));
}

// The place that would be the first visible one after a move.
PlaceNumber MobileBaseRankingTab::computePlace(PlaceNumber offset) const {
    const PlaceNumber place = selectedPlace() + offset, index = scrollView_->getSelectedChildIndex() + offset;
    if (place < minPlace_) return minPlace_;
    // With a last place of 100 and 5 visible, 95 and above give 96. Once the end is loaded, the
    // place of the fifth slot from the end is taken instead, which can differ where there are
    // ties.
    if (place >= lastPlace_ - maxVisibleSlots_) {
        const bool holdsTheEnd = indexToRanking(count() - 1) == lastPlace_;
        return holdsTheEnd ? indexToRanking(count() - maxVisibleSlots_) : lastPlace_ - (maxVisibleSlots_ - 1);
    }
    // A place outside the loaded rows has no slot to be matched with, so the plain number is
    // given.
    const bool isLoaded = index > 0 && index < count() && place <= indexToRanking(count() - 1);
    return isLoaded ? indexToRanking(rankingToIndex(place)) : place;
}

// --- Pages

void MobileBaseRankingTab::goTo(PlaceNumber place) {
    scrollView_->removeAllChildren(true);
    waitingPages_.clear();
    hasMovedMeanwhile_ = false;
    // An answer still on its way belongs to the list just cleared; updateData drops it unless it
    // overlaps what is asked for now.
    isEarlierPageDue_ = isAsking_;
    goToItem_ = place;
    const int half = pageSize_ / 2;
    // For place 50, pages of 20 and a first place of 4 this asks for 24 to 64, so there are rows
    // on both sides of the place.
    request(computePage(place - half) * pageSize_ + minPlace_, (computePage(place + half) + 1) * pageSize_ + minPlace_,
            towardsLast);
}

void MobileBaseRankingTab::request(PlaceNumber startPlace, PlaceNumber endPlace, Direction direction) {
    isAsking_ = true;
    asked_ = {startPlace, endPlace};
    // The flag of the side being asked for is cleared, which tells merge and askBeyond where the
    // rows belong. merge works out both flags again.
    requestNext_ = direction != towardsLast;
    requestPrevious_ = direction != towardsBest;
    requestPlaces(cutToInt(startPlace), cutToInt(endPlace));
}

void MobileBaseRankingTab::onScrollViewPositionUpdate() {
    // Slots that merge adds can move the list, and updating_ keeps such a move from asking for
    // more in the middle of the work.
    if (updating_ || !isPaged_ || isEmpty()) return;
    if (isAsking_)
        hasMovedMeanwhile_ = true;
    else
        askForMore();
    updateSlots();
}

void MobileBaseRankingTab::askForMore() {
    const int half = pageSize_ / 2;
    const PlaceNumber first = indexToRanking(0), next = indexToRanking(count() - 1) + 1;
    // With small pages the end of the list comes into view before the half page is reached.
    const int nearTheEnd = std::max(0, count() - std::max(half, maxVisibleSlots_));
    // With 100 slots, pages of 20, 5 visible and no ties, the next page is due from index 90 on
    // and the previous one up to index 10.
    if (requestNext_ && selectedPlace() >= indexToRanking(nearTheEnd))
        requestPageFrom(next);
    else if (requestPrevious_ && first > minPlace_ && selectedPlace() <= indexToRanking(half))
        requestPageUpTo(first);
}

void MobileBaseRankingTab::requestPageFrom(PlaceNumber place) { request(place, place + pageSize_, towardsLast); }

void MobileBaseRankingTab::requestPageUpTo(PlaceNumber place) {
    request(std::max(place - pageSize_, minPlace_), place, towardsBest);
}

bool MobileBaseRankingTab::isInList(const Value& row) const {
    return !isEmpty() && placeOf(row) >= indexToRanking(0) && placeOf(row) <= indexToRanking(count() - 1);
}

// After a tie of more players than a page has places, nobody stands on any of them.
void MobileBaseRankingTab::askBeyond(PlaceNumber lastPlace) {
    // A copy, because request overwrites asked_.
    const auto [first, last] = asked_;
    isAsking_ = false;
    // A tie of 30 at place 50 leaves 51 to 79 empty. When 51 to 71 has brought nothing new, 72 to
    // 92 is asked for, and so on up to the last place.
    if (!requestNext_ && last < lastPlace) return requestPageFrom(last + 1);
    if (!requestPrevious_ && first > minPlace_) return requestPageUpTo(first);
    if (std::exchange(hasMovedMeanwhile_, false)) askForMore();
}

void MobileBaseRankingTab::updateData(const Value& page) {
    if (isHidden()) return;
    const std::span<const Value> rows = page["ranking"].items();
    const bool isAsked =
        !rows.empty() && placeOf(rows.back()) >= asked_.first && placeOf(rows.front()) <= asked_.second;
    if (std::exchange(isEarlierPageDue_, false) && !isAsked) return;

    const auto isKnown = [this](const Value& row) { return isInList(row); };
    // A page without rows also counts as known, so it leads on to the next range.
    if (isAsking_ && std::ranges::all_of(rows, isKnown)) return askBeyond(lastPlaceOf(page));
    // isAsking_ stays set while a page waits, which holds back further requests from scrolling.
    if (!rows.empty()) scrollView_->isScrolling() ? waitingPages_.push_back(page) : merge(page);
}

void MobileBaseRankingTab::onRest() {
    // A merge can move the list and send a request, so the loop runs over pages already taken out
    // of the member.
    for (const Value& page : std::exchange(waitingPages_, {})) merge(page);
    updateSlots();
}

void MobileBaseRankingTab::merge(const Value& page) {
    updating_ = true;
    lastPlace_ = lastPlaceOf(page);
    guarded([&] {
        if (!requestNext_)
            append(page["ranking"]);
        else if (!requestPrevious_)
            prepend(page["ranking"]);
    });
    requestNext_ = indexToRanking(count() - 1) != lastPlace_;
    requestPrevious_ = indexToRanking(0) > minPlace_;
    updating_ = isAsking_ = false;

    // A goToItem_ of 0 means that no move is due. The exchange makes the move happen once, not
    // with each later page.
    if (const PlaceNumber place = std::exchange(goToItem_, 0)) scrollView_->goToChildWithIndex(rankingToIndex(place));
    const bool fillsTheView = !isPaged_ || count() >= maxVisibleSlots_;  // else nothing could be scrolled
    // The move above can already have asked through the position signal, hence the look at
    // isAsking_.
    if ((std::exchange(hasMovedMeanwhile_, false) || !fillsTheView) && !isAsking_) askForMore();
    updateSlots();
}

void MobileBaseRankingTab::append(const Value& rows) {
    const PlaceNumber tail = isEmpty() ? std::numeric_limits<PlaceNumber>::min() : indexToRanking(count() - 1);
    for (const Value& row : rows.items()) {
        // tail is fixed before the loop, so ties within the page come in whole: with a tail of 10,
        // rows at 10, 11, 11 and 13 add both 11s and the 13.
        if (placeOf(row) > tail) scrollView_->addScrollableItem(createSlot(row));
        if (count() > listCapacity_) evictTie(towardsBest);
    }
}

void MobileBaseRankingTab::prepend(const Value& rows) {
    const PlaceNumber head = isEmpty() ? std::numeric_limits<PlaceNumber>::max() : indexToRanking(0);
    // Runs backwards, since each row goes in front of the one added before it, which keeps the
    // order of the page.
    for (std::size_t i = rows.size(); i-- > 0;) {
        if (placeOf(rows[i]) < head) scrollView_->addScrollableItemAtFront(createSlot(rows[i]));
        if (count() > listCapacity_) evictTie(towardsLast);
    }
}

// Pages are asked for by place, so half a tie could never be completed. Of a list that is one tie only one slot goes.
void MobileBaseRankingTab::evictTie(Direction end) {
    const int outermost = end == towardsBest ? 0 : -1;
    const PlaceNumber tie = indexToRanking(outermost);
    // Worked out before the first removal, which changes the ends.
    const bool isAllOneTie = indexToRanking(0) == indexToRanking(count() - 1);
    do {
        const Ref<IRankingItem> slot = getRankingItem(outermost);
        scrollView_->removeScrollableItem(slot);
        dynamic_cast<GUIContainer&>(*slot).dispose();
    } while (!isAllOneTie && indexToRanking(outermost) == tie);
}

void MobileBaseRankingTab::updateSlots() {
    if (scrollView_->isScrolling() || !drag_ || drag_->isDragging()) return;
    for (int i = 0; i < count(); ++i) getRankingItem(i)->update();
}

// --- The counter

void MobileBaseRankingTab::startPageCounter(Direction direction) {
    cancelPageCounter();
    pageCounter_ = 0;
    // It comes after the drag's listener, whose snap would otherwise undo the move.
    G::stage->addEventListener("mouseUp", bind(this, &MobileBaseRankingTab::stopPageCounter));
    updateCounter(direction);
}

void MobileBaseRankingTab::updateCounter(int step) {
    pageCounter_ += step;
    // The wait after a count of 1 uses the first speed, later waits use the second.
    const double delay = counterSpeeds_[std::abs(pageCounter_) == 1 ? 0 : 1].toReal();
    const int next = (step < 0 ? -1 : 1) * computeThresholdStep();
    nextStep_ = platform::Tween::delayedCall(delay, bind(this, &MobileBaseRankingTab::updateCounter, next));
    onCounterStep(computePlace(pageCounter_));
}

// Each threshold holds a step and the count below which it applies. With {1, 10} and {5, 50}, a
// count of 7 gives 1 and a count of 10 gives 5. The minimum of 1 keeps a step of 0 from halting
// the counter.
int MobileBaseRankingTab::computeThresholdStep() const {
    for (const Value& threshold : counterThresholds_.items())
        if (threshold[1].toInt64() > std::abs(pageCounter_)) return std::max(1, threshold[0].toInt());
    return 1;
}

void MobileBaseRankingTab::stopPageCounter() {
    cancelPageCounter();
    // cancelPageCounter leaves pageCounter_ as it is, so it still gives the distance here and the
    // direction in rankingToIndex.
    const PlaceNumber target = clamp(selectedPlace() + pageCounter_);
    if (!isEmpty() && target >= indexToRanking(0) && target <= indexToRanking(count() - 1))
        scrollView_->moveToItem(rankingToIndex(target));
    else
        goTo(target);
    onCounterStopped();
}

void MobileBaseRankingTab::cancelPageCounter() {
    // A pending step means that the counter runs and its listener is on the stage, so a second
    // call does nothing.
    if (!nextStep_) return;
    std::exchange(nextStep_, nullptr)->kill();
    G::stage->removeEventListener("mouseUp", bind(this, &MobileBaseRankingTab::stopPageCounter));
}

}  // namespace fern
