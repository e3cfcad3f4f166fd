#pragma once

#include <limits>

#include "friends/rankings/IRankingItem.h"
#include "gui/controls/LabelledTab.h"

namespace fern {

namespace platform {
class Tween;
}
class GUIScrollView;
class ListDrag;

// A ranking that is too long to keep: it fetches pages around what the player looks at, and lets go of those far away.
//
// Players with equal points share a place, and after a tie of three at 5 comes 8. So a place is no index.
class MobileBaseRankingTab : public LabelledTab {
public:
    ~MobileBaseRankingTab() override;

    void show() override;
    void hide() override;  // the list stays as it is
    void dispose() override;
    bool isEmpty() const { return count() == 0; }

protected:
    using PlaceNumber = std::int64_t;

    struct Layout {
        int visibleSlots;
        int firstPlace;
        Point origin;  // of the first visible slot
        Point offset;  // from one to the next
    };
    explicit MobileBaseRankingTab(const Layout& layout);

    virtual void requestPlaces(int startPlace, int endPlace) = 0;  // the answer goes to `updateData`
    virtual Ref<IRankingItem> createSlot(const Value& row) = 0;

    void goTo(PlaceNumber place);        // begins anew around it; with 0 at the start
    void updateData(const Value& page);  // {ranking, last_place}; ignored while hidden
    void holdEverything();               // one page is the whole ranking

    // --- The counter runs through the places, ever faster, until the finger lifts. Then the list goes there.

    enum Direction { towardsBest = -1, towardsLast = 1 };
    void startPageCounter(Direction direction);
    virtual void onCounterStep(PlaceNumber /*firstVisiblePlace*/) {}
    virtual void onCounterStopped() {}

    int rankingToIndex(PlaceNumber place) const;

    const Ref<GUIScrollView> scrollView_;

private:
    int count() const;
    Ref<IRankingItem> getRankingItem(int index) const;  // the last for any index outside
    PlaceNumber indexToRanking(int index) const;
    PlaceNumber selectedPlace() const;
    PlaceNumber clamp(PlaceNumber place) const;
    PlaceNumber computePage(PlaceNumber place) const;
    PlaceNumber computePlace(PlaceNumber offset) const;

    void request(PlaceNumber startPlace, PlaceNumber endPlace, Direction direction);
    void requestPageFrom(PlaceNumber place);
    void requestPageUpTo(PlaceNumber place);
    bool isInList(const Value& row) const;
    void askBeyond(PlaceNumber lastPlace);  // the latest request, which has brought nobody new
    void onScrollViewPositionUpdate();
    void askForMore();  // where the view is near an end of the list
    void onRest();
    void merge(const Value& page);
    void append(const Value& rows);
    void prepend(const Value& rows);
    void evictTie(Direction end);
    void updateSlots();

    void updateCounter(int step);
    int computeThresholdStep() const;
    void stopPageCounter();
    void cancelPageCounter();

    const int maxVisibleSlots_;
    const PlaceNumber minPlace_;
    PlaceNumber lastPlace_ = std::numeric_limits<int>::max();
    int pageSize_;
    int listCapacity_;
    const Value counterThresholds_;  // [[step, below this count], ...]
    const Value counterSpeeds_;      // seconds before the second step, and before each further one

    // May a page on that side be asked for? A request closes its side, which thus tells where the answer belongs. That
    // works for one at a time.
    bool requestNext_ = false;
    bool requestPrevious_ = false;
    bool isAsking_ = false;
    std::pair<PlaceNumber, PlaceNumber> asked_;  // the first and the last place of the latest request
    bool isEarlierPageDue_ = false;              // one for which the list has jumped away
    bool hasMovedMeanwhile_ = false;             // so that another page may be due when the answer is there
    bool isPaged_ = true;
    bool updating_ = false;
    PlaceNumber goToItem_ = 0;
    std::vector<Value> waitingPages_;  // for the list to rest

    PlaceNumber pageCounter_ = 0;  // outlasts its run: its sign decides which way a skipped place leads
    Ref<platform::Tween> nextStep_;
    Ref<ListDrag> drag_;
};

}  // namespace fern
