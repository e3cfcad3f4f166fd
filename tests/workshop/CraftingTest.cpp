/*
 * Tests the crafting, hero job and collection windows by tapping their widgets and reading what
 * the player has left. The fixture lays a few content tables over a town, and its helpers let game
 * time pass after each tap so that windows can open, close and refresh. Where a test checks a
 * button directly after a change, with no time in between, it demands that the open window reacts
 * at once.
 */
#include "buildings/production/CraftingBehaviour.h"
#include "buildings/production/HeroProduction.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "economy/collections/CollectionsManager.h"
#include "tests/buildings/Town.h"
#include "tests/support/WindowTaps.h"

namespace fern {
namespace {

struct WorkshopWindows : Town {
    WorkshopWindows() {
        const Value tables = readJson(R"({
            "c_crafting_building": [{"id": "mill", "recipes": ["plank", "stew"]}],
            "c_crafting_recipe": [{"id": "plank", "prepare_time": 60, "ingredients": [["wood", 2], ["premium", 1]]},
                                  {"id": "stew", "prepare_time": 60, "ingredients": [["food", 1]]}],
            "c_hero_production": [{"id": "weed", "hero": "ann", "time": 30, "cost": [["gold", 10]]}],
            "c_collection": [{"id": "shells", "completion_time": 20, "speed_up_packet_code": "runes"},
                             {"id": "twigs", "elements": ["wood"]}, {"id": "crumbs", "elements": ["food"]}],
            "c_collection_positions": [{"collection_id": "crumbs", "popup_position": "10"},
                                       {"collection_id": "twigs", "popup_position": "2"},
                                       {"collection_id": "shells", "popup_position": "1"}]})");
        // This runs after the mill below has been loaded, since members are initialised before the
        // constructor's body. The mill therefore has to look its recipes up later, not while it
        // loads.
        for (const auto [table, rows] : tables.members())
            village.setTable(table, {rows.items().begin(), rows.items().end()});
    }

    void openRecipe(const char* id) {
        as<CraftingBehaviour>(mill)->showPopup(id);
        village.pass(1);
    }
    void tap(const char* id) {
        tapButton(id);
        village.pass(1);
    }
    // at(0) throws when the window has no such widget, so the test fails there instead of reading
    // past the end.
    static Ref<GUIButton> button(const char* id) { return refCast<GUIButton>(widgetsCalled(id).at(0)); }
    static int premium() { return TestVillage::amountOf("premium"); }

    const Ref<Building> mill = load("mill");
};

TEST_F(WorkshopWindows, FollowWhatThePlayerBuysAndLoses) {
    openRecipe("plank");
    tap("buy");
    EXPECT_EQ(1u, widgetsCalled("buy_premium").size());
    tap("buy");
    EXPECT_TRUE(widgetsCalled("buy_premium").empty());
    EXPECT_EQ(2, premium());

    G::popwMgr->removeCurrentPopup();
    village.pass(1);
    EXPECT_EQ("button_mobile_green_ipad", button("ok")->style);
    // Plank needs two pieces of wood. With one gone the button has to change its style without a
    // frame in between.
    G::player->add("wood", -1);
    EXPECT_EQ("button_mobile_blue_ipad", button("ok")->style);
}

TEST_F(WorkshopWindows, NeverChargeAPriceThatTheyHaveNotShown) {
    openRecipe("plank");
    // Changes the price behind the open window. The first tap may not charge the new one, the
    // second brings up a question, and only its "ok" pays: 10 becomes 1.
    G::cnt->getData(Tables::PARAMETERS, "craft_now_discount").set("value", 0);
    tapButton("buy_premium");
    village.pass(1);
    EXPECT_EQ(10, premium());
    tap("buy_premium");
    EXPECT_EQ(10, premium()) << "it asks first";
    tap("ok");
    EXPECT_EQ(1, premium());
    EXPECT_EQ("craft_item ", asked());
    EXPECT_TRUE(G::popwMgr->isEmpty());
}

TEST_F(WorkshopWindows, OfferNoCraftWhenWhatIsMissingIsNotForSale) {
    openRecipe("stew");
    EXPECT_FALSE(button("ok")->enabled());
    // Stew needs one food, and that is all that was missing, so the button has to come alive
    // immediately.
    G::player->add("food", 1);
    EXPECT_TRUE(button("ok")->enabled());
}

TEST_F(WorkshopWindows, ChargeOneJobWhenTwoWindowsWaitedForAHut) {
    const auto hut = load("hut", "idle", {}, 5);
    G::popwMgr->clear();
    // Both windows are queued before either is answered. A job costs 10 gold, so the 15 left below
    // stand for one payment; a second one would have left 5.
    for (int i = 0; i < 2; ++i) HeroProduction::ofHero("ann")->offerJobs();
    village.pass(1);
    tap("start");
    tap("start");
    EXPECT_EQ(15, TestVillage::amountOf("gold"));
    EXPECT_TRUE(G::popwMgr->isEmpty());

    EXPECT_EQ(1, G::vllgrsMgr->getVilagersCount());
    // The villager belongs to the hut and has to go with it.
    hut->destroy();
    EXPECT_EQ(0, G::vllgrsMgr->getVilagersCount());
}

TEST_F(WorkshopWindows, OrderCollectionsByNumberAndSellNoTimeThatIsOver) {
    // The positions are texts in the content: sorted as text "10" would come before "2", while as
    // numbers shells (1), twigs (2) and crumbs (10) follow each other.
    G::collectionsManager->addCollectionInProgress({{"id", "shells"}, {"trading_start_time", start}});
    G::popwMgr->addPopup(PopupEnum::MARKET_POPUP, {"unheard_of"});
    village.pass(1);
    const auto placeOf = [](const char* id) { return widgetsCalled(id).at(0)->parent()->x(); };
    EXPECT_LT(placeOf("shells"), placeOf("twigs"));
    EXPECT_LT(placeOf("twigs"), placeOf("crumbs"));

    EXPECT_TRUE(button("buy")->enabled());
    // Shells take 20 seconds from the start. One has passed already, so these 20 go beyond the end
    // and there is no time left to sell.
    village.pass(20);
    EXPECT_FALSE(button("buy")->enabled());
}

}  // namespace
}  // namespace fern
