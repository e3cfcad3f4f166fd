/*
 * Drives scroll views, a paged grid and a scroll bar with a simulated finger, wheel turns and
 * passing time, then checks where they come to rest and which cards are built. Cards are made by
 * newCard(), so an index into `cards` is the order of creation, not the place in a container.
 * Movement after a release needs village time, so checks of a resting place follow village.pass().
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/ListDrag.h"
#include "gui/lists/ScrollBar.h"
#include "gui/widgets/GUIImage.h"
#include "platform/stage/WheelEvent.h"
#include "quests/tutorial/Tutorial.h"
#include "tests/gui/TestFinger.h"

namespace fern {
namespace {

// Works as an item of a list and as a slot of a grid. init() and destroySlot() lead to show() and
// hide(), so isBuilt answers for either container.
struct Card : GUIContainer, IScrollableItem, IGridSlot {
    void show() override { isBuilt = true; }
    void hide() override { isBuilt = false; }
    void init() override { show(); }
    void destroySlot() override { hide(); }
    bool isInitied() const override { return isBuilt; }
    bool isBuilt = false;
};

class ListsTest : public testing::Test, protected TestFinger {
protected:
    Ref<Card> newCard() { return cards.emplace_back(make<Card>()); }

    // Five of them in view, 140 apart.
    Ref<GUIScrollView> listOf(int count) {
        const auto list = make<GUIScrollView>();
        list->initialize({140, 0}, 5);
        list->fadeOutsideView();
        for (int i = 0; i < count; ++i) list->addScrollableItem(newCard());
        return list;
    }
    // The first child is the strip that carries the items. Its x falls as the list moves on: -420
    // means that three items of 140 have passed.
    static int offsetOf(const GUIScrollView& list) { return list.getChildAt(0)->x(); }

    // Pages of two rows of three.
    Ref<GUIGridContainer> gridOf(int count) {
        Tutorial::setCompletedValue("completed");
        const auto grid = make<GUISwipedGridContainer>(2, 3, 100, 50);
        for (int i = 0; i < count; ++i) grid->addSlot(newCard());
        return grid;
    }
    // Works the slot number back from the position: pages are 1300 apart with six slots each. A
    // card at (200, 50) on the page at 1300 has 6 + 3 + 2 = 11.
    static int indexOf(const Card& card) { return card.parent()->x() / 1300 * 6 + card.y() / 50 * 3 + card.x() / 100; }

    // Keeps the cards alive after a container has let them go, so a test can still name a removed
    // one.
    std::vector<Ref<Card>> cards;
};

TEST_F(ListsTest, AReleasedListComesToRest) {
    // Twelve items are 1680 long with 700 in view, so the end is at -980. Beyond either end a drag
    // counts for a tenth: a further -200 from there gives -1000, and the list of three, with
    // nowhere to go, moves by -30 for -300.
    const struct {
        const char* what;
        int items;
        std::vector<double> drags;
        std::optional<double> flick;  // in 30 ms
        int released, rests;
    } cases[] = {
        {"on the nearest item", 12, {-400}, {}, -400, -420},
        {"towards the start on a tie", 12, {-350}, {}, -350, -280},
        {"back from before the start", 12, {50}, {}, 5, 0},
        {"back from beyond the end", 12, {-980, -200}, -60, -1000, -980},
        {"nearby after a slow flick", 12, {-400}, 1, -400, -420},
        {"an item on for each unit of speed", 12, {-100}, -10, -100, -420},
        {"at the end after a hard flick", 12, {-100}, -60, -100, -980},
        {"at the start when it is short", 3, {-300}, -60, -30, 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        const auto list = listOf(each.items);
        int completions = 0;
        list->completeSignal.add(unowned([&] { ++completions; }));
        for (const double drag : each.drags) list->moveBy(drag);
        EXPECT_EQ(each.released, offsetOf(*list));
        list->moveByWithInertia(30, each.flick);
        village.pass(6);
        EXPECT_EQ(each.rests, offsetOf(*list));
        // One release gives one signal, even when the list has to spring back.
        EXPECT_EQ(1, completions);
    }
}

TEST_F(ListsTest, OnlyItemsNearTheViewAreShownAndTheyFadeAtItsEdges) {
    const auto list = listOf(12);
    list->moveBy(-350);
    // The view now runs from 350 to 1050. Cards that start from 140 to 1260 are built, so some
    // wait ready on both sides.
    for (std::size_t i = 0; i < cards.size(); ++i) EXPECT_EQ(i >= 1 && i <= 9, cards[i]->isBuilt) << i;
    // Card 2 starts at 280 and card 7 at 980, so each has 70 of its 140 in view. Card 8 is built
    // but wholly outside, and must not take touches.
    EXPECT_DOUBLE_EQ(0.5, cards[2]->alpha());
    EXPECT_DOUBLE_EQ(1, cards[4]->alpha());
    EXPECT_DOUBLE_EQ(0.5, cards[7]->alpha());
    EXPECT_DOUBLE_EQ(0, cards[8]->alpha());
    EXPECT_TRUE(cards[7]->mouseEnabled());
    EXPECT_FALSE(cards[8]->mouseEnabled());
}

TEST_F(ListsTest, TheViewKeepsItsItemsWhenOthersComeAndGo) {
    const auto list = listOf(12);
    list->goToChildWithIndex(4);
    // The new card raises the index of the others by one, and the strip has to shift by 140 to
    // keep card 4 first in view.
    list->addScrollableItemAtFront(newCard());
    EXPECT_EQ(5, list->getSelectedChildIndex());
    EXPECT_EQ(0, cards[4]->x() + offsetOf(*list));

    list->removeScrollableItem(cards[0]);
    EXPECT_EQ(0, cards[4]->x() + offsetOf(*list));

    // Five items must fill the view, so the last index that can stand first is 7 of 12 items, and
    // 6 once one is removed.
    list->goToChildWithIndex(11);
    list->removeScrollableItem(cards[11]);
    EXPECT_EQ(6, list->getSelectedChildIndex());
    EXPECT_EQ(10, list->getScrollableItemIndex(list->getScrollableItemAt(99)));
}

TEST_F(ListsTest, AListFollowsTheFingerAtItsOwnScaleAndCoasts) {
    const auto list = listOf(30);
    list->setScale(2);
    const auto drag = make<ListDrag>(list);
    press(900, 300);
    // Each move is half a unit at the list's scale of 2. A hundred of them give -50 only if the
    // halves are not rounded away.
    for (int x = 899; x >= 800; --x) move(x, 300);
    EXPECT_EQ(-50, offsetOf(*list));
    move(740, 300);
    lift(740, 300);
    village.pass(0.2);
    EXPECT_TRUE(list->isScrolling());

    press(500, 300);
    EXPECT_FALSE(list->isScrolling());
    lift(500, 300);
    village.pass(2);
    EXPECT_EQ(0, offsetOf(*list) % 140);

    const int before = offsetOf(*list);
    drag->setEnabled(false);
    swipe(900, 100, 300);
    EXPECT_EQ(before, offsetOf(*list));
}

TEST_F(ListsTest, TheWheelScrollsWhatItLiesOver) {
    const auto list = listOf(30);
    const auto drag = make<ListDrag>(list);
    const auto turn = [](double notches) { return G::stage->dispatchEvent(*make<platform::WheelEvent>(notches)); };
    // dispatchEvent() gives false while the drag takes the turn, and true below once it is
    // disabled.
    for (int i = 0; i < 4; ++i) EXPECT_FALSE(turn(-1)) << "it is no pinch";
    village.pass(2);
    EXPECT_EQ(4, list->getSelectedChildIndex());
    turn(1);
    village.pass(2);
    EXPECT_EQ(3, list->getSelectedChildIndex());
    drag->setEnabled(false);
    EXPECT_TRUE(turn(1));
    EXPECT_FALSE(list->isScrolling());
}

TEST_F(ListsTest, CardsMoveFromPageToPage) {
    const auto grid = gridOf(12);
    grid->addSlotAt(newCard(), 5);
    EXPECT_EQ(2, grid->lastPage());
    EXPECT_EQ((std::vector{5, 6, 12}), (std::vector{indexOf(*cards[12]), indexOf(*cards[5]), indexOf(*cards[11])}));

    grid->gotoPage(2);
    // Page 1 stays built beside the current page 2, and card 5 now lies there in slot 6. Card 0 is
    // two pages away.
    EXPECT_FALSE(cards[0]->isBuilt);
    EXPECT_TRUE(cards[5]->isBuilt);

    EXPECT_TRUE(grid->removeSlot(cards[0]));
    EXPECT_FALSE(grid->removeSlot(cards[0]));
    EXPECT_EQ(11, indexOf(*cards[11]));
    EXPECT_EQ(1, grid->lastPage());
    EXPECT_EQ(1, grid->currentPage());

    while (grid->removeSlotAt(0)) {
    }
    EXPECT_EQ(-1, grid->lastPage());
}

TEST_F(ListsTest, ASwipeTurnsOnePageAtMost) {
    const auto grid = gridOf(30);
    // Each swipe starts from the page the last one left. 240 units do not turn a page, 260 do, and
    // 980 still turn only one.
    const struct {
        double from, to, row;
        int page;
    } swipes[] = {{900, 660, 300, 0}, {900, 640, 300, 1}, {1000, 20, 300, 2}, {900, 100, 100, 2}, {20, 1000, 300, 1}};
    for (const auto& each : swipes) {
        swipe(each.from, each.to, each.row);
        village.pass(1);
        EXPECT_EQ(each.page, grid->currentPage()) << each.from << " to " << each.to;
    }
}

TEST_F(ListsTest, MovesThatComeInABunchCountAsOne) {
    const auto grid = gridOf(30);
    press(900, 300);
    moveInABunch(900, 870, 300);
    lift(870, 300);
    village.pass(1);
    EXPECT_EQ(0, grid->currentPage()) << "a short drag";

    // The last reports run against the swipe, so the page has to follow the whole way of 298
    // units.
    press(900, 300);
    moveInABunch(900, 600, 300);
    moveInABunch(600, 602, 300);
    lift(602, 300);
    village.pass(1);
    EXPECT_EQ(1, grid->currentPage()) << "a long one that ends in a tremble";

    const auto list = listOf(30);
    const auto drag = make<ListDrag>(list);
    press(900, 300);
    moveInABunch(900, 878, 300);
    EXPECT_EQ(-22, offsetOf(*list));
    lift(878, 300);
    village.pass(2);
    EXPECT_EQ(5, list->getSelectedChildIndex()) << "a flick, in a frame of 33 or 34 milliseconds";
}

TEST_F(ListsTest, TheScrollBarShowsThePlaceAndLeavesWhenTheListRests) {
    const auto bar = make<ScrollBar>("red", "red", "red", 984);
    const Ref<GUIContainer> thumb = bar->getChildAt(1);
    bar->setScale(4, 8);
    bar->setPosition(8);
    EXPECT_EQ(336, thumb->x());

    bar->hideWhenPossible();
    bar->abortHiding();
    village.pass(2);
    EXPECT_EQ(0, thumb->y());
    bar->hideWhenPossible();
    village.pass(1);
    EXPECT_EQ(50, thumb->y());

    // The two values add up to 0, and the thumb must still get a width near that of the whole bar.
    bar->setScale(4, -4);  // no items
    EXPECT_NEAR(984, thumb->localWidth(), 32);
}

}  // namespace
}  // namespace fern
