/*
 * Checks a ranking list that loads itself page by page. List records the places its base class
 * asks for and the counter's previews, and a test plays the server by passing rows to answer.
 * Since rows come when the test gives them, it decides which request is still open while the list
 * is scrolled, moved or hidden. Equal places are ties and leave a gap behind them: three players
 * on place 1 are followed by place 4. The last two tests need no list and look at how rows are
 * numbered and worded.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "friends/rankings/MobileHarbourFriendsRankingTab.h"
#include "friends/rankings/RankingLook.h"
#include "gui/lists/GUIScrollView.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"
#include "social/neighbours/FriendData.h"
#include "social/RankingsManager.h"
#include "tests/support/TestVillage.h"

namespace fern {
namespace {

using Places = std::vector<int>;
using Range = std::pair<int, int>;

Value rowsAt(const Places& places) {
    Value rows = Value::list();
    for (const int place : places) rows.push({{"ranking_place", place}, {"player_id", "at" + std::to_string(place)}});
    return rows;
}

Places from(int first, int last, Places before = {}) {
    for (int place = first; place <= last; ++place) before.push_back(place);
    return before;
}

struct Slot : GUIContainer, IRankingItem {
    explicit Slot(int number) : place(number) {}
    void show() override {}
    void hide() override {}
    void update() override { isUpdated = true; }
    int getRankingPlace() const override { return place; }
    int place;
    bool isUpdated = false;
};

// Three slots in view.
struct List : MobileBaseRankingTab {
    explicit List(int firstPlace) : MobileBaseRankingTab({3, firstPlace, {}, {100, 0}}) {}
    using MobileBaseRankingTab::goTo, MobileBaseRankingTab::holdEverything, MobileBaseRankingTab::scrollView_;

    void requestPlaces(int start, int end) override { asked.emplace_back(start, end); }
    Ref<IRankingItem> createSlot(const Value& row) override { return make<Slot>(row["ranking_place"].toInt()); }
    void onCounterStep(PlaceNumber place) override { previews.push_back(int(place)); }

    // With last at 1000 by default, the end of the ranking lies far beyond the pages used, and
    // tests about that end pass their own.
    void answer(const Places& places, int last = 1000) {
        updateData({{"ranking", rowsAt(places)}, {"last_place", last}});
    }
    void hold(int sign) { startPageCounter(Direction(sign)); }
    Slot& slot(int index) const { return dynamic_cast<Slot&>(*scrollView_->getScrollableItemAt(index)); }
    int size() const { return scrollView_->getChildrenAmount(); }
    int selected() const { return scrollView_->getSelectedChildIndex(); }

    std::vector<Range> asked;
    Places previews;
};

class Rankings : public testing::Test {
protected:
    Ref<List> listOf(int firstPlace, int capacity = 100, int fastStep = 5) {
        // The steps are pairs of size and count: 1 place for 3 steps, then fastStep places. The
        // table is set before the list is made, so that the list finds these values.
        const Value steps = Value::list({Value::list({1, 3}), Value::list({fastStep, 1000})});
        village.setTable("c_parameters",
                         {{{"id", "ranking_page_size"}, {"value", 20}},
                          {{"id", "ranking_max_size"}, {"value", capacity}},
                          {{"id", "ranking_params"}, {"value", Value::list({steps, Value::list({1, 0.5})})}}});
        const auto list = make<List>(firstPlace);
        list->show();
        return list;
    }
    void lift() {
        // The mouse going up on the stage ends the hold, and the five seconds let the list come to
        // rest.
        G::stage->dispatchEvent(*make<platform::MouseEvent>("mouseUp", 0, 0));
        village.pass(5);
    }

    TestVillage village;
};

TEST_F(Rankings, AJumpLoadsThePagesAroundItsPlace) {
    const auto list = listOf(4);
    list->goTo(30);
    // Counted from the first place 4 in pages of 20, the boundary nearest to 30 is 24, and a page
    // on either side of it gives 4 to 44. For 100 the boundary is 104, hence 84 to 124 in a later
    // test.
    EXPECT_EQ(Range(4, 44), list->asked.at(0));
    list->answer(from(4, 44));
    EXPECT_EQ(30, list->slot(list->selected()).place);
    EXPECT_TRUE(list->slot(0).isUpdated);
}

TEST_F(Rankings, PagesAreAskedOnceMergedAtRestAndPushOutWholeTies) {
    const auto list = listOf(1, 30);
    list->goTo(1);
    list->answer(from(4, 21, {1, 1, 1}));
    list->scrollView_->moveToItem(15);
    village.pass(1.5);
    ASSERT_EQ((std::vector<Range>{{1, 21}, {22, 42}}), list->asked);

    list->answer(from(20, 31));
    // New rows wait until the list is at rest. Of the twelve, 20 and 21 are known, so ten are
    // added: 21 + 10 is one more than the 30 allowed, and the three on place 1 leave together,
    // which makes 28.
    EXPECT_EQ(21, list->size());
    village.pass(3);
    EXPECT_EQ(28, list->size());
    EXPECT_EQ(4, list->slot(0).place);
    EXPECT_EQ(16, list->slot(list->selected()).place);
    EXPECT_TRUE(list->slot(27).isUpdated);

    list->scrollView_->goToChildWithIndex(2);
    EXPECT_EQ(Range(1, 4), list->asked.back());
    // Place 4 is known and three rows are new: 28 + 3 is again one too many, and now the far end
    // gives way, the single row on place 31.
    list->answer({1, 1, 1, 4});
    EXPECT_EQ(30, list->size());
    EXPECT_EQ(6, list->slot(list->selected()).place);
}

TEST_F(Rankings, APageOnItsWayIsNotLostToAQuestionBeyondTheBestPlace) {
    const auto list = listOf(1);
    list->goTo(1);
    list->answer(from(14, 21, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10, 10}));
    // No page lies above place 1, and a look in that direction must not make the list forget that
    // 22 to 42 is on its way.
    for (const int step : {9, 10}) list->scrollView_->goToChildWithIndex(step);
    EXPECT_EQ((std::vector<Range>{{1, 21}, {22, 42}}), list->asked);
    list->answer(from(22, 42));
    EXPECT_EQ(42, list->size());
}

TEST_F(Rankings, PagesOfBothSidesAreAskedOneAfterTheOther) {
    const auto list = listOf(4);
    list->goTo(100);
    list->answer(from(84, 124));
    for (const int index : {5, 38}) list->scrollView_->goToChildWithIndex(index);
    EXPECT_EQ((std::vector<Range>{{84, 124}, {64, 84}}), list->asked);
    list->answer(from(64, 84));
    // The page below is asked for once the one above has come. The upper range ends on the known
    // place 84 and brings 20 new rows, the lower starts after 124 and brings 21: 41 + 20 + 21 =
    // 82.
    EXPECT_EQ(Range(125, 145), list->asked.back());
    list->answer(from(125, 145));
    EXPECT_EQ(82, list->size());
    EXPECT_EQ(3u, list->asked.size());
}

TEST_F(Rankings, AJumpWaitsForItsOwnPage) {
    const auto list = listOf(1);
    list->goTo(1);
    list->answer(from(1, 21));
    list->scrollView_->goToChildWithIndex(12);
    list->goTo(100);
    ASSERT_EQ((std::vector<Range>{{1, 21}, {22, 42}, {81, 121}}), list->asked);
    list->answer(from(22, 42));
    // These rows answer the request made before the jump, so they are dropped and the list stays
    // empty until its own page arrives.
    EXPECT_TRUE(list->isEmpty());
    list->answer(from(81, 121));
    EXPECT_EQ(100, list->slot(list->selected()).place);
}

TEST_F(Rankings, ATieLongerThanAPageIsNoEnd) {
    const auto list = listOf(1);
    list->goTo(60);  // behind fifty players on place 10
    list->answer({60, 61}, 62);
    // An answer without new rows is not taken for the start of the ranking: the range moves on by
    // 20, down to 1 to 20, whose nine rows join the two already there.
    for (const Places& page : {Places{60}, Places{}, from(1, 9)}) list->answer(page, 62);
    EXPECT_EQ((std::vector<Range>{{41, 81}, {40, 60}, {20, 40}, {1, 20}}), list->asked);
    EXPECT_EQ(11, list->size());

    list->goTo(1);
    // The round brackets make fifty rows on place 10, where braces would make two rows, 50 and 10.
    for (const Places& page : {Places(50, 10), Places{}, Places{}, Places{60, 61}}) {
        list->answer(page, 62);
        list->scrollView_->goToChildWithIndex(47);
    }
    EXPECT_EQ(52, list->size());
    const std::size_t before = list->asked.size();
    list->answer({}, 62);
    EXPECT_EQ(before, list->asked.size());

    const auto small = listOf(4);  // two share the third place, and one is left
    small->goTo(5);
    for (int i = 0; i < 2; ++i) small->answer({5}, 6);
    EXPECT_EQ((std::vector<Range>{{4, 24}, {4, 5}}), small->asked);
}

TEST_F(Rankings, TheCounterStepsOverTiesBothWays) {
    const auto list = listOf(1);
    list->goTo(1);
    list->answer(from(5, 40, {1, 2, 2, 2}));
    // Pairs of a direction and the index expected after it: from place 1 to the first of the three
    // on 2, over the tie to place 5 at index 4, back to the first 2, to the top, and no further.
    for (const auto& [sign, index] : {Range(1, 1), Range(1, 4), Range(-1, 1), Range(-1, 0), Range(-1, 0)}) {
        list->hold(sign);
        lift();
        EXPECT_EQ(index, list->selected());
    }
}

TEST_F(Rankings, AHeldCounterSpeedsUpAndReloadsFarAway) {
    // Three steps of 1 lead to 4 and the fourth is the fast one: 4 + 50 = 54 lies beyond the 21
    // rows loaded, so the list is emptied. A fast step of 0 still moves by 1, to 5, which is
    // loaded.
    for (const auto& [step, previews] : {std::pair(50, Places{2, 3, 4, 54}), std::pair(0, Places{2, 3, 4, 5})}) {
        const auto list = listOf(1, 100, step);
        list->goTo(1);
        list->answer(from(1, 21));
        list->hold(1);
        village.pass(2.3);
        lift();
        EXPECT_EQ(previews, list->previews);
        EXPECT_EQ(step == 50, list->isEmpty());
    }
}

TEST_F(Rankings, AHiddenListIsLeftAlone) {
    const auto list = listOf(1);
    list->goTo(1);
    list->hold(1);
    list->hide();
    list->answer({1, 2});
    lift();
    EXPECT_TRUE(list->isEmpty());
    EXPECT_EQ(1u, list->asked.size());
    EXPECT_EQ(1u, list->previews.size());
}

TEST_F(Rankings, OneRowAndOneEndlessTieWork) {
    const auto friends = listOf(1);
    friends->holdEverything();
    friends->goTo(1);
    EXPECT_EQ(Range(1, std::numeric_limits<int>::max()), friends->asked.at(0));
    friends->answer({1}, 1);
    EXPECT_EQ(1, friends->size());

    const auto tied = listOf(1, 5);
    tied->goTo(0);
    // The list is a single tie, and dropping it whole would leave nothing, so it is cut to the
    // five rows allowed.
    tied->answer(Places(8, 1));
    EXPECT_EQ(5, tied->size());
}

TEST_F(Rankings, ThePlayerIsNumberedAmongTheFriends) {
    // The row on place 0 is left out and the player put in, so four rows stay four. On equal
    // places the player comes after the friend, as 7 becoming number 3 shows.
    for (const auto& [place, number] : {Range(5, 2), Range(15, 4), Range(7, 3), Range(1, 1)}) {
        const Value player{{"ranking_place", place}};
        const Value rows = MobileHarbourFriendsRankingTab::renumber(rowsAt({0, 3, 7, 12}), player);
        ASSERT_EQ(4u, rows.size());
        EXPECT_TRUE(rows[number - 1].isSame(player));
        for (int i = 0; i < 4; ++i) EXPECT_EQ(i + 1, rows[i]["ranking_place"].toInt());
    }
    EXPECT_EQ(1u, MobileHarbourFriendsRankingTab::renumber(rowsAt({0, 9}), {}).size());
}

TEST_F(Rankings, PointsTellWhatIsNotCountedYet) {
    for (const auto& [points, text] : {std::pair(135, "120(+15)"), std::pair(117, "120(-3)"), std::pair(120, "120")})
        EXPECT_EQ(text, RankingLook::pointsText(
                            *RankingsManager::toFriendData({{"calculated_points", 120}, {"ranking_point", points}})));
}

}  // namespace
}  // namespace fern
