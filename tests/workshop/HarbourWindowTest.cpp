/*
 * Tests the harbour's trading window: the rewards it promises, what loading an order costs, asking
 * friends, hurrying the ship and loading as a visitor. Each test opens the window with a chosen
 * time to arrival, taps through it and compares the player's resources. Messages from the server
 * are played in by hand, so a test decides when the game hears of them.
 */
#include "core/content/Content.h"
#include "tests/buildings/Port.h"
#include "tests/support/WindowTaps.h"
#include "workshop/harbour/TradeRewards.h"

namespace fern {
namespace {

struct HarbourWindow : Port {
    // The update from the server comes after the building's action, and half a second more lets
    // the window settle before a test looks at it.
    void openWindow(int arrivesIn) {
        open(arrivesIn);
        harbour->performBuildingAction();
        hear("trading_building_friend_update", Value::object());
        village.pass(0.5);
    }
    void tap(const char* id) {
        tapButton(id);
        village.pass(0.5);
    }
    static int have(const char* resource) { return TestVillage::amountOf(resource); }
};

TEST_F(HarbourWindow, PromisesRewardsByTheirFormulas) {
    open(0);
    G::player->setCharacteristic("level", 12);
    // Joins the amounts in the order of the rewards, with a space after each, also the last.
    const auto amounts = [](const std::vector<TradingItem>& order, double multiplier) {
        const Value rewards =
            TradeRewards::ofShipment(order, G::cnt->getData("c_trading_buildings", "port"), multiplier);
        std::string all;
        for (const Value& reward : rewards.items()) all += reward["amount"].toText() + " ";
        return all;
    };
    EXPECT_EQ("19 150 120 15 1 ", amounts(harbour->getItemsList(), 1));
    // Half the multiplier turns 150 into 75 and 15 into 8, as 7.5 is rounded up, but 19 into 12:
    // the first reward is not simply halved.
    EXPECT_EQ("12 75 60 8 1 ", amounts(harbour->getItemsList(), 0.5));
    EXPECT_EQ("0 0 0 0 0 ", amounts({}, 1));
}

TEST_F(HarbourWindow, CountsAgainWhatIsMissingWhenThePlayerAgrees) {
    const struct {
        // The order takes ten pieces. With 13 there are 3 left and no runes are spent; with 9 the
        // missing piece costs 4 of the 10 runes, leaving 6; with 1 nothing is taken at all.
        int wood, woodByThen, woodLeft, runesLeft;
    } cases[] = {{8, 9, 0, 6}, {8, 13, 3, 10}, {8, 1, 1, 10}, {1, 13, 3, 10}};  // nine pieces cannot be paid
    for (const auto& [wood, woodByThen, woodLeft, runesLeft] : cases) {
        G::player->setCharacteristic("premium", 10);
        G::player->setCharacteristic("wood", wood);
        openWindow(0);
        tap("wood");
        tap("ok");
        G::player->setCharacteristic("wood", woodByThen);
        tap("ok");
        if (G::popwMgr->getCurrentPopupType() == PopupEnum::CONFIRM_POPUP) tap("ok");  // to another price
        EXPECT_EQ(woodLeft, have("wood"));
        EXPECT_EQ(runesLeft, have("premium"));
        // Only the case that ends with a single piece leaves the order unloaded.
        EXPECT_EQ(woodByThen > 1, harbour->getItemsList()[0].loaded);
        G::popwMgr->removeAllVisiblePopups();
        village.pass(0.5);
    }
}

TEST_F(HarbourWindow, OffersNoMoreAsksThanAllowed) {
    openWindow(0);
    tap("food");
    // The widget stays in the window and is merely hidden, so its visibility is checked and not
    // its absence.
    EXPECT_FALSE(widgetsCalled("ask")[0]->visible());
}

TEST_F(HarbourWindow, HurriesOnlyUntilTheApproach) {
    // Opening takes half a second, so about 22.5 are left at the first check and 19.5 at the
    // second; the offer has to end between the two.
    openWindow(23);
    EXPECT_EQ(1u, widgetsCalled("buy").size());
    village.pass(3);
    EXPECT_TRUE(widgetsCalled("buy").empty());
    G::popwMgr->currentPopup()->destroy();

    openWindow(90);
    // The player cannot afford this one, so a different window comes up and no request goes out.
    tap("buy");
    EXPECT_EQ("OutOfResource", G::popwMgr->getCurrentPopupType());
    EXPECT_EQ("", asked());
}

TEST_F(HarbourWindow, TakesAVisitorsGoodsOnceTheServerHasEvenIfItIsClosed) {
    visit();
    G::player->setCharacteristic("wood", 25);
    openWindow(0);
    tap("food");
    EXPECT_TRUE(widgetsCalled("ok").empty());
    tap("wood");
    tap("ok");
    G::popwMgr->currentPopup()->destroy();
    EXPECT_EQ(25, have("wood"));
    // The wood is taken when the message arrives, not at the tap, and only once: 25 less 10 is 15,
    // and a second payment would leave 5.
    for (int twice = 0; twice < 2; ++twice) hear("friend_loading", {{"index", 1}});
    EXPECT_EQ(15, have("wood"));
}

}  // namespace
}  // namespace fern
