/*
 * Checks the shop window, its product cards and the helpers that lead a player to a product, all
 * against one small content table. The fixture builds a village from that table, and a test then
 * opens the popup through the popup manager or shows a single card without a window. Results are
 * read back as widget texts, as windows that were asked for, or as the game mode and stocks
 * afterwards. Store payments run in two steps: buying leaves a callback in the test's store, and
 * the effect comes when the test calls it.
 */
#include <gmock/gmock.h>

#include "core/events/EventBus.h"
#include "economy/EnergyUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "gui/widgets/IText.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/io/Formats.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/store/OrboInAppPurchase.h"
#include "quests/tutorial/GUIElementFinder.h"
#include "quests/tutorial/Tutorial.h"
#include "shop/cards/MobileBuildingShopSlot.h"
#include "shop/cards/MobileCropShopSlot.h"
#include "shop/cards/MobileDecorationShopSlot.h"
#include "shop/cards/MobileResourceShopSlot.h"
#include "shop/cards/SlotTextsCreator.h"
#include "shop/CraftingUtil.h"
#include "shop/MobileShopPopup.h"
#include "shop/OutOfResourceUtil.h"
#include "shop/shortages/EnergySpecialSlot.h"
#include "social/VisitManager.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"
#include "tests/support/WindowTaps.h"
#include "workshop/stash/MobileStashTab.h"
#include "world/GameState.h"

namespace fern {
namespace {

using testing::HasSubstr;
using testing::Not;

// The expected positions depend on which rows count. Old_cart comes first in its tab by
// shop_position, yet snack after it is expected at 0, so old_cart takes up no place. Secret is
// fully locked until level 9, while lamp is only visibly locked and keeps its card. Bake is in no
// building's recipe list, which decides the crafting test.
constexpr const char* content = R"({
    "c_resources": [{"id": "gold"}, {"id": "premium"}, {"id": "food", "name_text_id": 100}],
    "c_purchase_packets": [{"code": "ten", "cost": [["gold", 10]]}, {"code": "rune", "cost": [["premium", 1]]}],
    "c_special_shop": [
        {"id": "old_cart", "shop_position": 0, "table": "c_resources_multi"},
        {"id": "snack", "shop_position": 1, "table": "c_energy"},
        {"id": "cart", "shop_position": 2, "table": "c_resources_multi"},
        {"id": "feast", "shop_position": 3, "table": "c_energy"}],
    "c_energy_shop": [{"id": "mill", "shop_position": 1, "table": "c_buildings", "type": "c_distribution_shop"}],
    "c_decoration_shop": [
        {"id": "secret", "shop_position": 1}, {"id": "bench", "shop_position": 2}, {"id": "old", "shop_position": 0},
        {"id": "lamp", "shop_position": 3}],
    "c_fruit_tree_shop": [{"id": "old_tree", "shop_position": 0}],
    "c_energy_slots": [{"id": "cart", "package": "rune"}],
    "c_energy": [{"id": "snack", "amount": 5, "cost": "rune"},
                 {"id": "feast", "amount": 9, "max_energy_bonus": 5, "cost": "rune"}],
    "c_resources_multi": [{"id": "old_cart", "resource_id": "food"},
                          {"id": "cart", "resource_id": "food", "amount": 7, "cost": "ten", "tooltip_text_id": 100}],
    "c_decorations": [{"id": "bench", "symbol_id": "bench", "cost": "ten"}, {"id": "lamp", "cost": "ten"}],
    "c_crops": [{"id": "wheat", "cost": "ten"}],
    "c_buildings": [{"id": "mill", "building_type": "c_crafting_building", "cost": "ten", "limit": 2},
                    {"id": "tower", "building_type": "c_collector", "cost": "rune"}],
    "c_crafting_building": [{"id": "mill", "recipes": ["grind", "bake_again"]}],
    "c_crafting_recipe": [{"id": "grind", "rewards": [{"type": "flour"}]}, {"id": "bake", "rewards": [{"type": "bun"}]},
                          {"id": "bake_again", "rewards": [{"type": "bun"}]}],
    "c_locks": [
        {"id": "hide", "object_id": "secret", "lock_type": "full", "unlock_requirements": [{"type": "level", "param": 9}]},
        {"id": "lamp_lock", "object_id": "lamp", "lock_type": "visible", "packet": "rune",
         "unlock_requirements": [{"type": "level", "param": 9}]}],
    "c_special_offers": [{"id": "heap", "type": "packet_multiplication", "targets": [["id", "cart"]], "category": "a",
                          "once": true}],
    "c_special_offers_categories": [{"id": "a", "limit": 5}]})";

// Opening the purchase dialog only stores the paid callback, so a test picks the moment of payment
// by calling pay. One callback is held at a time: a second dialog overwrites the first. The other
// callback given to the dialog is dropped.
struct Store : OrboInAppPurchase {
    // Here lamp_lock is the id of a lock row, not of a product, so it is the unlocking of the lamp
    // that goes through the store.
    bool isIAPProduct(std::string_view id) const override { return id == "bench" || id == "lamp_lock" || id == "cart"; }
    Value getProductInfo(std::string_view) const override { return {{"isDefined", true}, {"priceText", "1.99"}}; }
    void showPurchaseDialog(std::string_view, const Callback<>& paid, int, const Callback<>&) override { pay = paid; }
    Callback<> pay;
};

// Walks the widget tree depth first and joins the texts, each closed by a bar. A hidden widget
// hides its whole subtree, and a text field's own children are not visited. Tabs become # so that
// they can be seen in the expected strings; an empty field still leaves its bar, as in "None:||".
std::string textsOf(const GUIContainer& widget) {
    if (!widget.visible()) return {};
    if (const auto* field = dynamic_cast<const IText*>(&widget)) {
        std::string text = field->text();
        std::ranges::replace(text, '\t', '#');
        return text + "|";
    }
    std::string all;
    for (const auto& child : widget.children()) all += textsOf(*child);
    return all;
}

struct Shop : testing::Test {
    // The village member is already built when this body runs, so the tutorial value is set on top
    // of a loaded game. The reopening test shows that the shop returns to its last tab only with
    // this value.
    Shop() { Tutorial::setCompletedValue("completed"); }

    // The card has no popup around it, so a test can call buy() or premiumUnlock() on it directly
    // and dispose of it whenever it likes.
    template<class Card>
    static Ref<Card> shown(const char* id) {
        const auto card = make<Card>(id);
        card->show();
        return card;
    }
    // The second argument names the tab and the fourth is the close callback. Time has to pass
    // before the popup is returned, so that tests work with a window that has finished opening.
    Ref<MobileShopPopup> open(std::vector<Value> arguments = {"test"}) {
        const auto shop = refCast<MobileShopPopup>(G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, std::move(arguments)));
        village.pass(1);
        return shop;
    }

    // Expected strings are put together from these texts: 90 seconds use 6727 and 6728 and read
    // "1m 30s ", while 48 hours use 6730 and read "48h 0m ".
    TestVillage village{{.content = readJson(content),
                         .texts = {{2, "None"},
                                   {3, "XP"},
                                   {36, "Gives"},
                                   {53, "Yield"},
                                   {100, "Food"},
                                   {137, "Takes"},
                                   {1559, "Joy"},
                                   {6727, "%p{1}m"},
                                   {6728, "%p{1}s"},
                                   {6730, "%p{1}h"}}}};
};

TEST_F(Shop, FindsProductsAmongTheShownRowsOfTheTabThatListsThem) {
    // The preferred tab is only a first guess. Cart is not in the energy tab and is found in the
    // special one, and mill is found through the type of its row. A product that no tab lists
    // keeps the preferred tab with position -1, and so does the fully locked secret. Lamp is
    // fourth by shop_position but expected at 1, so two of the rows before it do not count.
    const struct {
        const char *preferred, *id, *tab;
        int position;
    } cases[] = {
        {"c_decoration_shop", "secret", "c_decoration_shop", -1}, {"c_decoration_shop", "old", "c_decoration_shop", 0},
        {"c_decoration_shop", "lamp", "c_decoration_shop", 1},    {"c_distribution_shop", "mill", "c_energy_shop", 0},
        {"c_energy_shop", "cart", "c_special_shop", 1},           {"c_crops_shop", "stranger", "c_crops_shop", -1},
    };
    for (const auto& each : cases) {
        const auto shelf = MobileShopPopup::locate(each.preferred, each.id);
        EXPECT_EQ(each.tab, shelf.tab) << each.id;
        EXPECT_EQ(each.position, shelf.position) << each.id;
    }
    // With an id the tab that really lists the product wins; without one the answer is the general
    // tab for the table.
    EXPECT_EQ("c_energy_shop", MobileShopPopup::getShopTable("c_buildings", "mill"));
    EXPECT_EQ("c_distribution_shop", MobileShopPopup::getShopTable("c_buildings"));
}

TEST_F(Shop, RemembersItsTabAndShowsTheFirstForOneThatItLacks) {
    int selections = 0, closings = 0;
    G::eventBus->addEventListener("TAB_SELECTED_EVENT", unowned([&](platform::Event&) { ++selections; }));
    const Value onClosed = callbackValue<>(unowned([&] { ++closings; }));

    // The only row of the fruit tree tab has shop_position 0, which is not enough for the tab to
    // exist, so the first tab opens instead.
    auto shop = open({"test", "c_fruit_tree_shop", 2, onClosed});
    EXPECT_EQ("c_special_shop", shop->activeCategory());
    shop->switchTab("c_decoration_shop");
    shop->switchTab("c_decoration_shop", "lamp");
    EXPECT_EQ(2, selections);
    // Removing the popup from outside does not run the close callback; only handleClose() further
    // down does, which is why closings goes from 0 to 1 there.
    G::popwMgr->removeCurrentPopup();
    EXPECT_EQ(0, closings);

    // The name last_one is no tab of the content. It asks for the tab that was active when the
    // previous window went away.
    shop = open({"test", "last_one", -1, onClosed});
    EXPECT_EQ("c_decoration_shop", shop->activeCategory());
    shop->handleClose();
    EXPECT_EQ(1, closings);

    // With the tutorial value no longer "completed", the remembered decoration tab is ignored and
    // the shop starts at its first tab.
    Tutorial::setCompletedValue("1");
    shop = open();
    EXPECT_EQ("c_special_shop", shop->activeCategory());
    shop->remove();

    // The fruit tree table keeps its row, but that row makes no tab, so the shop opens with no
    // category at all and must cope with it.
    for (const char* table : {"c_special_shop", "c_energy_shop", "c_decoration_shop"}) village.setTable(table, {});
    EXPECT_EQ("", open()->activeCategory());
}

TEST_F(Shop, LeadsToACardInEitherRowAndComesBackToIt) {
    std::vector<Value> many;
    for (int i = 1; i <= 20; ++i) many.push_back({{"id", "bench_" + std::to_string(i)}, {"shop_position", i}});
    // The same rows serve as the shelf and as the decorations, so that each id on the shelf has a
    // product behind it.
    for (const char* table : {"c_decoration_shop", "c_decorations"}) village.setTable(table, many);
    // Adds up the x offsets from the card up to the window, which gives its distance from the
    // window's middle. With a window 800 wide, a card at 350 is in view and one at 450 is not. The
    // card must be a descendant of the shop, since the walk ends only there.
    const auto standsInView = [](const MobileShopPopup& shop, const char* id) {
        double x = 0;  // from the middle of the window
        for (const GUIContainer* part = GUIElementFinder::find(id, shop).get(); part != &shop; part = part->parent())
            x += part->x();
        return std::abs(x) < shop.getEffectivePopupWidth() / 2;
    };
    const auto shop = open({"test", "c_decoration_shop"});
    shop->moveToSlot("bench_10");
    EXPECT_TRUE(standsInView(*shop, "bench_10"));
    EXPECT_FALSE(standsInView(*shop, "bench_1"));
    shop->moveToSlot("bench_15");
    EXPECT_TRUE(standsInView(*shop, "bench_15"));
    shop->remove();
    // Opened without a tab or a card, the new window still shows bench_15: the scroll position is
    // remembered along with the tab.
    EXPECT_TRUE(standsInView(*open(), "bench_15"));
}

TEST_F(Shop, ACardThatCannotSellSaysWhatIsMissing) {
    // Windows are recorded as text from here on. Each take() returns those asked for since the
    // last one, so every expectation covers just the purchase before it.
    const auto windows = AskedWindows::install();
    // One gold short of the price of 10. The window is given the full price, not the one that is
    // missing.
    G::player->setCharacteristic("gold", 9);
    shown<MobileDecorationShopSlot>("bench")->buy();
    EXPECT_EQ("OutOfResource(gold,10) ", windows->take());

    // Now the price can be met, and the lack of an empty field is what stops the wheat. The gold
    // must stay untouched, as the last line of the test checks.
    G::player->setCharacteristic("gold", 10);
    shown<MobileCropShopSlot>("wheat")->buy();
    EXPECT_EQ("OutOfEmptyCropfields() ", windows->take());

    // Fills the map to its allowance. The mill could be paid for with the 10 gold, so only the
    // lack of room stops it; for the tower the missing premium is reported although the map is
    // just as full.
    G::bldgMgr->buildingsOnMap = G::bldgMgr->allowedBuildings;
    shown<MobileBuildingShopSlot>("mill")->buy();
    shown<MobileBuildingShopSlot>("tower")->buy();
    EXPECT_EQ("OutOfHappinessPopup() OutOfResource(premium,1) ", windows->take());

    // The lock's packet costs 1 premium and the player has none, so the lamp has to stay locked.
    shown<MobileDecorationShopSlot>("lamp")->premiumUnlock();
    EXPECT_TRUE(G::unlockMgr->checkIfVisiblyLocked("lamp"));
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
    EXPECT_EQ(10, village.amountOf("gold"));
}

TEST_F(Shop, WhatTheStoreIsPaidForTakesEffectAfterItsCardHasGone) {
    const auto store = make<Store>();
    G::iapMgr = store;
    auto card = shown<MobileDecorationShopSlot>("lamp");
    card->premiumUnlock();
    // The bench card is shown first and takes the variable, then the lamp card is disposed of. The
    // payment that follows must therefore work without the card that started it.
    std::exchange(card, shown<MobileDecorationShopSlot>("bench"))->dispose();
    EXPECT_TRUE(G::unlockMgr->checkIfVisiblyLocked("lamp"));
    store->pay();
    EXPECT_FALSE(G::unlockMgr->checkIfVisiblyLocked("lamp"));

    card->buy();
    std::exchange(card, nullptr)->dispose();
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
    store->pay();
    EXPECT_TRUE(G::stateMgr->isInBuildMode());
    G::gui->bottomPanel->cancelBuild();  // as the end of a quest does
    // Placement was cancelled after the payment, so the bench must end up in the stash and not be
    // lost.
    EXPECT_EQ(1, G::stash->getInStashCount("c_inventory_decorations", "bench"));
}

TEST_F(Shop, AnAnswerOfTheStoreClosesNothingButTheShop) {
    const auto store = make<Store>();
    G::iapMgr = store;
    const auto shop = open();
    shown<MobileResourceShopSlot>("cart")->buy();
    // This popup now lies on top of the shop. A payment that closed whichever window is current
    // would take away this one instead of the shop.
    const auto other = G::popwMgr->addPopupOnTop(PopupEnum::CONFIRM_POPUP, {"", ""});
    store->pay();
    EXPECT_TRUE(shop->isRemoved());
    EXPECT_FALSE(other->isRemoved());
}

TEST_F(Shop, AnEnergyPackThatIsPaidLateLeavesTheWindowAloneThatWasOpenedAnew) {
    const auto store = make<Store>();
    G::iapMgr = store;
    // Hides the fixture's open() within this test and opens the energy window instead.
    const auto open = [&] {
        const auto window = G::popwMgr->addPopup(PopupEnum::OUT_OF_ENERGY_POPUP);
        village.pass(1);
        return window;
    };
    for (const bool isReopened : {false, true}) {
        auto window = open();
        window->add(make<EnergySpecialSlot>("cart", Point{300, 300}));
        tapButton("buy");
        // In the second round the window that started the purchase is gone and another of the same
        // kind is open, so a lookup by window type would find the wrong one.
        if (isReopened) {
            window->remove();
            village.pass(1);
            window = open();
        }
        store->pay();
        // The two flags must differ: the original window closes on payment (false, true), while a
        // reopened one stays (true, false).
        EXPECT_NE(isReopened, window->isRemoved());
        village.pass(1);
    }
}

TEST_F(Shop, WhatTheStoreIsPaidForDuringAVisitIsPlacedAtHome) {
    const auto store = make<Store>();
    G::iapMgr = store;
    shown<MobileDecorationShopSlot>("bench")->buy();
    // The payment arrives while another village is loading, so build mode must wait; the bench
    // would otherwise be placed in the wrong village.
    G::visitMgr->loadingVillage = true;
    store->pay();
    EXPECT_TRUE(G::stateMgr->isInNormalMode());

    // The flag is cleared before the signal goes out, so that listeners already find the player at
    // home.
    G::visitMgr->loadingVillage = false;
    G::visitMgr->returnedHome.dispatch();
    EXPECT_TRUE(G::stateMgr->isInBuildMode());
}

TEST_F(Shop, OnAVisitAPackIsSoldAtOnceAndOnlyOnce) {
    G::player->setCharacteristic("premium", 2);
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    // This equals the max_energy_bonus of feast, yet the pack must not count as active before it
    // has been bought.
    G::player->setCharacteristic("max_energy", 5);  // for helping
    EXPECT_FALSE(EnergyUtil::isSpecialPackageActive("feast"));
    shown<MobileResourceShopSlot>("feast")->buy();
    EXPECT_TRUE(EnergyUtil::isSpecialPackageActive("feast"));
    // On a visit the mill's card must not show the count against its limit of 2, which would read
    // 0/2 here.
    EXPECT_THAT(textsOf(*shown<MobileBuildingShopSlot>("mill")), Not(HasSubstr("0/2")));
}

TEST_F(Shop, APackShowsItsBonusWhileTheOfferRuns) {
    AskedWindows::install();
    // A factor of 1.5 turns the pack of 7 into 10.5, which is shown as 11. The offer runs for 5,
    // so passing 7 ends it, and the same card has to go back to 7 by itself.
    G::offersMgr->triggerNewOffer("heap", 1.5, 5);
    const auto card = shown<MobileResourceShopSlot>("cart");
    EXPECT_THAT(textsOf(*card), HasSubstr("Food:|+11|"));
    village.pass(7);
    EXPECT_THAT(textsOf(*card), testing::AllOf(HasSubstr("Food:|+7|"), Not(HasSubstr("+11"))));
    G::offersMgr->triggerNewOffer("heap", 2, 5);
    EXPECT_THAT(textsOf(*card), HasSubstr("Food:|+14|"));
    G::player->setCharacteristic("gold", 10);
    // The offer is marked once, so this purchase uses it up and the card drops from 14 to 7 before
    // the time is over.
    card->buy();
    EXPECT_THAT(textsOf(*card), HasSubstr("Food:|+7|")) << "it held once";
}

TEST_F(Shop, InfoLinesLeaveOutWhatAProductLacks) {
    // Missing values fall back instead of failing: no grow time reads "0m 0s ", and a crop without
    // rewards still shows a yield of 0. Times stay in hours beyond a day, so 172800 seconds read
    // 48h. A market building gets no lines at all.
    const struct {
        const char *table, *row, *lines;
    } cases[] = {
        {"c_crops", R"({"grow_time": 90})", "Takes|1m 30s |Yield|# 0|"},
        {"c_crops", R"({"grow_time": 172800, "rewards": [{"type": "mana", "amount": 2}]})",
         "Takes|48h 0m |Yield|# 0## 2|"},
        {"c_fruit_tree", R"({"rewards": [{"type": "wood", "amount": 2}, {"type": "food", "amount": 3}]})",
         "Takes|0m 0s |Food:|# 3|"},
        {"c_fruit_tree", "{}", "Takes|0m 0s |None:||"},
        {"c_decorations", R"({"behaviour": ["drop", [{"type": "food", "amount": 4}]], "happiness_reward": 6})",
         "Gives|4|Joy|6|"},
        {"c_buildings", R"({"building_type": "market"})", ""},
    };
    for (const auto& each : cases) {
        const auto lines = make<GUIContainer>();
        SlotTextsCreator::createSlotTexts(*lines, each.table, readJson(each.row));
        EXPECT_EQ(each.lines, textsOf(*lines));
    }
}

TEST_F(Shop, WhatLiesInTheStashCountsOnCardsAndTabs) {
    const auto tab = make<MobileStashTab>("icon", "c_inventory_buildings");
    // An empty stash shows no counter, not a zero; the tab's own text is all that is left.
    EXPECT_EQ("None|", textsOf(*tab));
    G::stash->moveToStash(
        {{"basic_stash_type", "c_inventory_buildings"}, {"specific_type", "c_crafting_building"}, {"id", "mill"}}, 2);
    // The tab does not follow the stash in this test by itself, it is told to count again. The
    // card below is made afterwards and reads the new count at once.
    tab->updateCounter();
    EXPECT_EQ("None|2|", textsOf(*tab));
    EXPECT_THAT(textsOf(*shown<MobileBuildingShopSlot>("mill")), HasSubstr("2/2"));
    // Both mills lie in the stash and none on the map, yet the limit of 2 is reached, so stashing
    // a building does not make room to buy another.
    EXPECT_TRUE(MobileBuildingShopSlot::isAtLimit({{"id", "mill"}, {"limit", 2}}));
}

TEST_F(Shop, OnlyTheFirstRecipeOfAnItemDecidesWhetherItIsCraftable) {
    // Bun comes first in the list but is passed over: its first recipe is bake, which no building
    // offers, and bake_again in the mill does not help. Gold has no recipe, so flour is chosen.
    EXPECT_EQ("flour", CraftingUtil::getCraftableFromArray({"bun", "gold", "flour"}));
    EXPECT_EQ("mill", CraftingUtil::getAnyCraftingBuildingToBuild());

    // Replacing the table alone changes nothing, because the earlier answers are cached. Only
    // clean() makes the lookup read the recipes again.
    village.setTable("c_crafting_recipe", {});
    EXPECT_TRUE(CraftingUtil::isCraftable("flour"));
    CraftingUtil::clean();
    EXPECT_FALSE(CraftingUtil::isCraftable("flour"));
}

TEST_F(Shop, AShortageLeadsToTheFirstWayThatThereIs) {
    const auto shop = open({"test", "c_decoration_shop"});
    // With the shop already open, it switches to the tab that sells food instead of opening a
    // second window.
    OutOfResourceUtil::getMoreResource("food");
    EXPECT_EQ("c_special_shop", shop->activeCategory());
    // Nothing in the content provides this resource, so the open shop is closed.
    OutOfResourceUtil::getMoreResource("moonlight");
    EXPECT_TRUE(shop->isRemoved());
    village.pass(1);

    const auto windows = AskedWindows::install();
    // Flour leads to the mill that crafts it, at place 0 of the energy tab. Energy and food lead
    // to snack and cart, at 0 and 1 of the special tab.
    for (const auto& [resource, window] : {std::pair{"heart", "PremiumShopPopup() "},
                                           {"flour", "ShopPopup(quest_requirement_slot,c_energy_shop,0) "},
                                           {"energy", "ShopPopup(add_resources,c_special_shop,0) "},
                                           {"food", "ShopPopup(add_resources,c_special_shop,1) "}}) {
        OutOfResourceUtil::getMoreResource(resource);
        EXPECT_EQ(window, windows->take());
    }
}

}  // namespace
}  // namespace fern
