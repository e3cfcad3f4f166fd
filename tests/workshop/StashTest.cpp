/*
 * Plays a player's taps in the stash and sale windows against a test village, then checks what is
 * left in the stash, the gold and the recorded requests. The fixture stores wheat, opens a window
 * through the popup manager or the sale popup's own entry point, and lets half a second pass
 * before anything is tapped. From there the tests press buttons by name and move the village's
 * clock by hand, because windows close and gold arrives with time.
 */
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "tests/buildings/Garden.h"
#include "tests/support/WindowTaps.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "workshop/stash/MobileStashPopup.h"
#include "world/input/UserInputManager.h"
#include "world/WorldObject.h"

namespace fern {
namespace {

struct StashWindows : Garden {
    // The entry is looked up again by the same record after storing. Tests hold on to it to read
    // how many are left.
    static Ref<StashedObject> storeWheat(int count) {
        const Value record{{"basic_stash_type", "c_inventory_plants"}, {"specific_type", "c_crops"}, {"id", "wheat"}};
        G::stash->moveToStash(record, count);
        return G::stash->checkIfSameTypeIsAlreadyStashed(record);
    }
    Ref<MobileStashPopup> openStash(std::vector<Value> arguments = {}) {
        const auto window = G::popwMgr->addPopup(PopupEnum::STASH_POPUP, std::move(arguments));
        village.pass(0.5);
        return refCast<MobileStashPopup>(window);
    }
    Ref<MobilePopupWindow> openSale(const char* id, const Ref<StashedObject>& holding) {
        MobileSellFromStashPopup::open({{"id", id}, {"sell_price", 7}}, "", holding);
        village.pass(0.5);
        // Attached after the half second, when the sale window is the current popup. With addOnce
        // a window adds one to the count, whatever closes it.
        G::popwMgr->currentPopup()->removed.addOnce(unowned([this] { ++closed; }));
        return G::popwMgr->currentPopup();
    }
    static int gold() { return TestVillage::amountOf("gold"); }

    int closed = 0;
};

TEST_F(StashWindows, AlwaysHaveATabToBeginWith) {
    // An empty second name means that the wanted tab itself is kept. Potions stay potions, while
    // no wish at all and the gifts tab both end at the plants.
    const std::pair<const char*, const char*> cases[] = {
        {"", "c_inventory_plants"}, {"c_inventory_gifts", "c_inventory_plants"}, {"c_inventory_potions", ""}};
    for (const auto& [wanted, other] : cases) {
        const auto stash = openStash({wanted});
        EXPECT_EQ(*other ? other : wanted, stash->activeCategory());
        EXPECT_EQ(1u, widgetsCalled("open_shop").size());
        EXPECT_TRUE(widgetsCalled("c_inventory_buildings").empty());
        stash->destroy();
    }
}

TEST_F(StashWindows, TakeASeedOnlyForAFieldThatIsSownWithIt) {
    const auto seeds = storeWheat(3);
    const auto first = put("cropfield", "empty", {}, 3, 3), second = put("cropfield", "empty", {}, 4, 3);
    const auto other = put("cropfield", "wheat", {{"plant_time", start}}, 5, 3);
    openStash();
    tapButton("ok");
    village.pass(0.5);
    first->onClick();
    village.pass(7);
    ASSERT_EQ("grown", stateOf(other));
    // This wheat did not come from the stash, so its trigger must leave the count at 2: the 3
    // stored less the one sown on the first field.
    other->dfa->trigger();
    EXPECT_EQ(2, seeds->count);

    // Ordinary planting of the same crop is a different request and leaves the stored seeds alone.
    G::stateMgr->switchToNormalMode();
    G::stateMgr->activatePlantMode("wheat", false);
    second->onClick();
    EXPECT_EQ(2, seeds->count);
    EXPECT_EQ("place_from_stash plant_crop ", asked());
}

TEST_F(StashWindows, KeepABuildingForWhichTheVillageIsNotHappyEnough) {
    G::stash->moveToStash({{"basic_stash_type", "c_inventory_buildings"}, {"specific_type", "market"}, {"id", "hall"}});
    // The village already has as many buildings as it is allowed, 4 of 4, so the tap must lead to
    // the happiness window and not into a placing mode.
    G::bldgMgr->buildingsOnMap = G::bldgMgr->allowedBuildings = 4;
    openStash({"c_inventory_buildings"});
    tapButton("ok");
    village.pass(1);
    EXPECT_EQ(PopupEnum::OUT_OF_HAPPINESS_POPUP, G::popwMgr->getCurrentPopupType());
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
}

TEST_F(StashWindows, PayForASaleOnceWhateverClosesThem) {
    const auto seeds = storeWheat(3);
    const auto window = openSale("wheat", seeds);
    tapButton("ok");
    tapButton("ok");
    G::inputMgr->backSignal.dispatch();
    // Two taps and a back press all fall into the closing time. One seed has gone at once, 3 to 2,
    // while the price of 7 arrives later: 25 + 7 = 32.
    village.pass(0.4);
    EXPECT_FALSE(window->isRemoved());
    EXPECT_EQ(2, seeds->count);
    EXPECT_EQ(25, gold());
    village.pass(1);
    EXPECT_EQ(32, gold());

    openSale("wheat", seeds);
    tapButton("ok");
    // Removal by the manager interrupts the closing and must still pay exactly once: 32 + 7 = 39.
    G::popwMgr->removeAllVisiblePopups();
    village.pass(2);
    EXPECT_EQ(39, gold());
    EXPECT_EQ(2, closed);
}

TEST_F(StashWindows, SellNothingThatHasGoneMeanwhile) {
    openSale("energy", nullptr);
    // The energy runs out while its sale window is open. The tap closes the window without
    // payment, which the 25 gold at the end confirms.
    G::player->setCharacteristic("energy", 0);
    tapButton("ok");
    village.pass(1);
    EXPECT_EQ(1, closed);

    const auto field = put("cropfield", "wheat", {{"plant_time", start - 7}});
    G::popwMgr->addPopup(PopupEnum::SELL_POPUP, {field});
    village.pass(0.5);
    // The field changes behind the open window, so even with a price set the tap must neither
    // remove it nor send a request.
    field->dfa->trigger();
    field->data.set("sell_price", 10);
    tapButton("ok");
    EXPECT_FALSE(field->destroyed());
    EXPECT_EQ(25, gold());
    EXPECT_EQ("", asked());
}

}  // namespace
}  // namespace fern
