/*
 * Checks what happens when a player lacks resources, from the market card and the building site to
 * the box for a shortage and the energy window. Tests open a window, tap its buttons by name, and
 * then compare the player's stocks with the requests queued for the server. Both sides matter,
 * since a purchase must change the stock and send its request exactly as often. Opening or closing
 * a window takes time, so the fixture's helpers let the village run before they look.
 */
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"
#include "tests/support/WindowTaps.h"
#include "workshop/market/MobileResourceMarketView.h"

namespace fern {
namespace {

struct Shortages : testing::Test {
    // Each test starts with 10 of both currencies, and the remainders expected below are counted
    // down from there.
    Shortages() {
        G::player->setCharacteristic("premium", 10);
        G::player->setCharacteristic("heart", 10);
    }

    Ref<MobilePopupWindow> open(std::string_view name, std::vector<Value> arguments = {}) {
        const auto window = G::popwMgr->addPopup(name, std::move(arguments));
        village.pass(0.5);
        return window;
    }
    // The cost is a JSON list of pairs of resource and amount. The site's callback only counts, so
    // the materials are still held after finishing.
    Ref<MobilePopupWindow> openSite(const char* cost) {
        const Value row{{"id", "mill"}, {"completition_cost", readJson(cost)}};
        return open(PopupEnum::FINISH_BUILD_POPUP, {row, callbackValue<>(unowned([this] { ++finished; }))});
    }
    // Lets a second pass first, so that a window being closed or queued has settled. The result is
    // empty when no window is open.
    std::string shownWindow() {
        village.pass(1);
        return G::popwMgr->getCurrentPopupType();
    }
    // Lists the requests since the start of the test, not just the latest, so a repeated check
    // also proves that nothing was added.
    std::string asked() const {
        std::string words;
        for (const Value& request : village.requests()) words += request["action"].toText() + " ";
        return words;
    }
    static int held(std::string_view id) { return TestVillage::amountOf(id); }

    int finished = 0;
    // Prices are per unit. Pearl has no packet and cannot be bought, clay costs hearts and has no
    // alternative price, and nails can be crafted in the smithy.
    TestVillage village{{.content = readJson(R"({
        "c_resources": [{"id": "premium"}, {"id": "heart"}, {"id": "energy"}, {"id": "pearl"},
                        {"id": "wood", "code": "one_wood", "can_be_asked": true},
                        {"id": "nails", "code": "one_nails", "can_be_asked": true},
                        {"id": "clay", "code": "one_clay"}],
        "c_purchase_packets": [{"code": "one_wood", "cost": [["premium", 1]], "alternative_cost": [["heart", 3]]},
                               {"code": "one_nails", "cost": [["premium", 2]], "alternative_cost": [["heart", 1]]},
                               {"code": "one_clay", "cost": [["heart", 4]]}],
        "c_crafting_recipe": [{"id": "forge", "rewards": [{"type": "nails", "amount": 1}]}],
        "c_crafting_building": [{"id": "smithy", "recipes": ["forge"]}],
        "c_parameters": [{"id": "energy_wall_post", "value": "soup"}],
        "c_energy": [{"id": "soup", "amount": 5}],
        "c_energy_slots": [{"id": "energy_from_stash"}]})")}};
};

TEST_F(Shortages, ACardSellsOneUnitATapAndOnlyWhatIsMissingAndPriced) {
    const auto card = make<MobileResourceMarketView>(make<ResourceModel>("nails", 2));
    int updates = 0;
    card->updated().add(unowned([&] { ++updates; }));
    // Two nails are missing, so the third tap must do nothing: two updates, and 2 times 2 premium
    // leave 6 of 10.
    for (int tap = 0; tap < 3; ++tap) card->buyMissing();
    EXPECT_TRUE(card->meetsRequirement());
    EXPECT_EQ(2, updates);
    EXPECT_EQ(2, held("nails"));
    EXPECT_EQ(6, held("premium"));

    make<ResourceModel>("pearl", 1)->buyMissing(true);
    // The 10 hearts would cover clay's main price of 4, but false asks for the alternative price,
    // which its packet lacks.
    make<ResourceModel>("clay", 1)->buyMissing(false);
    EXPECT_EQ(0, held("pearl") + held("clay"));
    EXPECT_EQ("buy_packets buy_packets ", asked());
}

TEST_F(Shortages, HeartsBuyOnlyWhatCannotBeCrafted) {
    openSite(R"([["wood", 1], ["nails", 1]])");
    // Wood can be bought for hearts, while nails, which can be crafted, offer crafting and premium
    // instead. Each button therefore appears once.
    for (const char* button : {"ask", "craft", "buy_for_hearts", "buy_premium"})
        EXPECT_EQ(1u, widgetsCalled(button).size()) << button;
    tapButton("buy_for_hearts");
    tapButton("buy_premium");
    // Wood took 3 hearts and nails took 2 premium.
    EXPECT_EQ(7, held("heart"));
    EXPECT_EQ(8, held("premium"));
    EXPECT_TRUE(widgetsCalled("craft").empty());

    // Nothing is missing any more, so finishing sends no third purchase.
    tapButton("buy");
    EXPECT_EQ(1, finished);
    EXPECT_EQ("buy_packets buy_packets ", asked());
}

TEST_F(Shortages, FinishingBuysAllThatIsMissingOnceInWhateverCurrency) {
    G::player->setCharacteristic("wood", 2);
    openSite(R"([["wood", 5], ["clay", 1]])");
    tapButton("buy");
    EXPECT_EQ(PopupEnum::CONFIRM_POPUP, shownWindow());
    // Nothing may be spent before the player has confirmed.
    EXPECT_EQ("", asked());
    tapButton("ok");
    // A second tap on the closing window must neither finish the site again nor pay twice.
    tapButton("ok");
    EXPECT_EQ(1, finished);
    ASSERT_EQ("buy_packets ", asked());
    // Only the 3 missing wood of 5 are bought, for 3 premium, and the clay for 4 hearts; both go
    // out in a single request.
    EXPECT_EQ(R"({"packets":[{"packet_code":"one_wood","amount":3,"is_primary_cost":true},)"
              R"({"packet_code":"one_clay","amount":1,"is_primary_cost":true}],"send_drops":false})",
              writeJson(village.requests()[0]["data"]));
    EXPECT_EQ(5, held("wood"));
    EXPECT_EQ(7, held("premium"));
    EXPECT_EQ(6, held("heart"));
}

TEST_F(Shortages, WhatCannotBePaidLeavesTheSiteWaitingAndShowsTheWayToMore) {
    // Eleven wood cost 11 premium and three clay cost 12 hearts, each above the 10 held. Pearl has
    // no price, and because of it the affordable wood beside it must not be bought either.
    for (const char* cost : {R"([["wood", 11]])", R"([["wood", 1], ["pearl", 1]])", R"([["clay", 3]])"}) {
        openSite(cost);
        tapButton("buy");
        EXPECT_EQ(PopupEnum::OUT_OF_RESOURCE, shownWindow()) << cost;
        G::popwMgr->removeCurrentPopup();
        EXPECT_EQ("", shownWindow());
    }
    EXPECT_EQ(0, finished + held("wood") + held("pearl") + held("clay"));
    EXPECT_EQ("", asked());
}

TEST_F(Shortages, TheBoxReportsWhatWasLackingAndWhetherThePlayerWantedMore) {
    std::string told;
    for (const char* type : {"POPUP_OPENED_EVENT", "POPUP_CLOSED_EVENT"})
        G::eventBus->addEventListener(type, unowned([&](platform::Event& event) {
                                          const Value& data = dynamic_cast<PopupEvent&>(event).getData();
                                          // The opening event carries an amount and the closing
                                          // one requestedMore, so one listener can tell them
                                          // apart.
                                          told += data[data.has("amount") ? "amount" : "requestedMore"].toText() + " ";
                                      }));
    G::player->setCharacteristic("pearl", 2);
    // Seven are needed and 2 held, which reports 5. The second box names no need, so 0 minus 2
    // gives -2.
    open(PopupEnum::OUT_OF_RESOURCE, {"pearl", 7})->handleClose();
    EXPECT_EQ("", shownWindow());
    open(PopupEnum::OUT_OF_RESOURCE, {"pearl"});
    tapButton("ok");
    EXPECT_EQ("", shownWindow());
    EXPECT_EQ("5 false -2 true ", told);
}

TEST_F(Shortages, TheLastStashedEnergyClosesTheWindowAndNoMoreIsGiven) {
    G::stash->moveToStash({{"basic_stash_type", "c_inventory_energy"}, {"specific_type", "c_energy"}, {"id", "soup"}});
    const auto window = open(PopupEnum::OUT_OF_ENERGY_POPUP);
    tapButton("USE");
    // The stash held a single soup, so the second tap must add nothing beyond the 5 energy.
    tapButton("USE");
    EXPECT_TRUE(window->isRemoved());
    EXPECT_EQ(5, held("energy"));

    EXPECT_EQ("", shownWindow());
    open(PopupEnum::OUT_OF_ENERGY_POPUP);
    EXPECT_EQ(1u, widgetsCalled("ASK").size());
    // The window was opened twice, but its opening is sent once.
    EXPECT_EQ("energy_popup_opened add_energy remove_stashed_energy ", asked());
}

}  // namespace
}  // namespace fern
