/*
 * Checks prices from the bare arithmetic up to the purchase. The first tests take costs and
 * weighted draws as plain values. Those that follow buy packets from a purse of 100 gold and 95
 * food, alone, under an offer or in a cart, and compare the charge with the request that is sent.
 * Offers can begin, change or run out between showing a price and paying it, so several tests move
 * the clock or the offer in between.
 */
#include "economy/CostUtil.h"
#include "economy/packets/Multipacket.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/RandomUtil.h"
#include "economy/ResourceUtil.h"
#include "gui/dialogs/PriceQuestion.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/store/OrboInAppPurchase.h"
#include "tests/economy/Purse.h"
#include "tests/support/WindowTaps.h"

using namespace fern;

namespace {

// Stands in for the platform's store and knows one product. It keeps the two callbacks of the
// latest dialog, so a test decides when the purchase is paid or denied, and can call both.
struct Store : OrboInAppPurchase {
    bool isIAPProduct(std::string_view id) const override { return id == "runes"; }
    Value getProductInfo(std::string_view) const override { return {{"isDefined", true}, {"priceText", "1.99"}}; }
    void showPurchaseDialog(std::string_view, const Callback<>& paid, int, const Callback<>& denied) override {
        pay = paid;
        deny = denied;
    }
    Callback<> pay, deny;
};

}  // namespace

TEST(CostUtil, DiscountsRoundUpAndSumsLeaveTheContentAlone) {
    // Discounts round up, 7.5 to 8, and a price does not fall to 0. But 100 * 0.55 comes out
    // slightly above 55 in floating point, and a plain ceiling would make it 56.
    for (const auto& [amount, factor, price] : {std::tuple{10, 0.75, 8}, {100, 0.55, 55}, {7, 1.0, 7}, {1, 0.01, 1}})
        EXPECT_EQ(price, CostUtil::applyDiscount(Value::list({Value::list({"gold", amount})}), factor)[0][1].toInt());

    const Value row = readJson(R"([["food",2],["gold",3],["food",1]])");
    EXPECT_EQ(R"([["gold",8],["food",3]])", writeJson(CostUtil::sumCosts(readJson(R"([["gold",5]])"), row)));
    // The row must still hold its first 2 food: sums are built in a copy, since content rows are
    // shared and would otherwise grow with each use.
    EXPECT_EQ(2, row[0][1].toInt());
}

TEST(CostUtil, ACostIsWithinALimitWhenItTakesNoMoreOfAnything) {
    // A resource that the limit does not name may not be spent at all, hence premium fails.
    // Repeated entries count together: 5 + 5 gold is more than 9.
    const struct {
        const char* cost;
        bool isWithin;
    } cases[] = {
        {R"([["gold", 9], ["heart", 2]])", true},
        {R"([["heart", 1]])", true},
        {"[]", true},
        {R"([["gold", 1], ["heart", 3]])", false},
        {R"([["premium", 1]])", false},
        {R"([["gold", 5], ["gold", 5]])", false},
    };
    for (const auto& [cost, isWithin] : cases)
        EXPECT_EQ(isWithin, CostUtil::isWithin(readJson(cost), readJson(R"([["gold", 9], ["heart", 2]])"))) << cost;
}

TEST(RandomUtil, DrawsByWeight) {
    EXPECT_TRUE(RandomUtil::getRandomElement(Value::list()).isNothing());
    // When the weights add up to nothing the last row is taken, whereas an empty list gives
    // nothing.
    EXPECT_EQ("b", RandomUtil::getRandomElement(readJson(R"([["a", 0], ["b", 0]])"))[0].text());
    const Value rows = readJson(R"([["a", 3], ["never", 0], ["b", 1]])");
    std::map<std::string, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[RandomUtil::getRandomElement(rows)[0].toText()];
    // Weights 3 and 1 mean three draws in four. The standard deviation over 4000 draws is about
    // 27, so a margin of 200 is hardly ever missed by chance.
    EXPECT_NEAR(3000, drawn["a"], 200);
    EXPECT_EQ(0, drawn["never"]);
}

TEST_F(Purse, WhatIsMissingHasAPremiumPrice) {
    struct Case {
        const char* cost;
        double discount;
        std::optional<int> price;
    };
    // Only what is lacking is priced, so 100 gold cost nothing. Premium itself is asked for in
    // full, 4 + 3 = 7, and not discounted. Food is 4 short of 99 but has no price, so the answer
    // is empty, which differs from 0.
    for (const Case& c : {Case{R"([["premium", 4], ["premium", 3]])", 0.5, 7},
                          {R"([["gold", 100]])", 1, 0},
                          {R"([["gold", 101]])", 0.4, 1},    // the minimum
                          {R"([["plank", 10]])", 0.29, 29},  // not 28
                          {R"([["nail", 2]])", 0.5, 20},     // through gold, of which none counts as held
                          {R"([["hen", 1]])", 1, {}},        // hens cost eggs, and eggs hens
                          {R"([["food", 99]])", 1, {}}})
        EXPECT_EQ(c.price, ResourceUtil::convertToPremiumWithDiscount(readJson(c.cost), c.discount)) << c.cost;
    EXPECT_EQ(3, ResourceUtil::getHeartPriceForResource("plank"));
    EXPECT_EQ(0, ResourceUtil::getHeartPriceForResource("nail"));
}

TEST_F(Purse, APacketFollowsItsOfferAndUsesItUp) {
    // A factor of 0.55 means 55 percent is paid: 20 gold become 11. The purchase uses the offer
    // up, so the label is back at 20 and offerUpdated is heard once.
    G::offersMgr->triggerNewOffer("sale", 0.55, 60);
    const Ref<Packet> nail = G::pcktUtil->getPacket("nail", "one_nail");
    int updates = 0, bought = 0;
    nail->offerUpdated.add(unowned([&] { ++updates; }));
    EXPECT_EQ(-11, village.gainOf("gold", [&] { nail->buy(unowned([&] { ++bought; })); }));
    EXPECT_EQ(1, bought);
    EXPECT_EQ(1, updates);
    EXPECT_EQ("%i{currency_gold} 20", nail->getPriceLabel());
    EXPECT_EQ(R"({"packets":[{"packet_code":"one_nail","amount":1,"is_primary_cost":true}],"send_drops":true})",
              asked("buy_packets"));
    EXPECT_EQ(0, nail->getCost(false).size());
}

TEST_F(Purse, APacketTakesUpAnOfferThatBeginsOrGrowsLater) {
    const Ref<Packet> nail = G::pcktUtil->getPacket("nail", "one_nail");
    std::string shown;
    // The icon "%i{currency_gold}" is 17 characters long, so what remains is the blank and the
    // amount.
    nail->offerUpdated.add(unowned([&] { shown += nail->getPriceLabel().substr(17); }));
    G::offersMgr->triggerNewOffer("sale", 0.55, 60);
    // The better offer replaces the one before: 20 * 0.5 = 10, not a discount on 11.
    G::offersMgr->triggerNewOffer("sale", 0.5, 60);
    EXPECT_EQ(" 11 10", shown);
}

TEST_F(Purse, AQuestionComesAgainWhenThePriceHasRisen) {
    G::offersMgr->triggerNewOffer("sale", 0.5, 60);
    // Clears away windows opened so far, so that the button tapped below belongs to the question.
    G::popwMgr->clear();
    const Ref<Packet> nail = G::pcktUtil->getPacket("nail", "one_nail");
    int paid = 0;
    askBeforePaying(priceTag(nail), unowned([&] { ++paid; }));
    // The offer lasts 60 seconds, so the price goes from 10 back to 20 while the question is open.
    // The first tap then only asks again, and the second one pays.
    village.pass(61);
    for (const int expected : {0, 1}) {
        tapButton("ok");
        village.pass(1);
        EXPECT_EQ(expected, paid);
    }
    EXPECT_FALSE(G::popwMgr->showsWindow());

    int missing = 1;
    askBeforePaying(unowned([&](Value& cost) { cost = CostUtil::costOf("gold", missing); }), unowned([&] { ++paid; }));
    // The cost is worked out anew at the tap. A price that has fallen needs no second question, so
    // one tap is enough.
    missing = 0;
    tapButton("ok");
    EXPECT_EQ(2, paid);
}

TEST_F(Purse, WhatCannotBePaidIsNotOrdered) {
    // Fails the test as soon as a refused purchase reports success.
    const Callback<> never = unowned([] { FAIL(); });
    G::pcktUtil->getPacket("plank", "one_plank")->buy(never);
    G::pcktUtil->getPacket("", "unheard_of")->buy(never);
    const auto cart = make<Multipacket>();
    // Six nails at 20 gold are 120, more than the 100 held. The cart is refused as a whole, not
    // cut down to the five that could be paid.
    cart->addPacket("one_nail", 6);
    cart->buy(never);
    EXPECT_EQ("", asked("buy_packets"));
    EXPECT_EQ(100, held("gold"));
}

TEST_F(Purse, ACartIsOneChargeAndOneRequest) {
    const auto cart = make<Multipacket>();
    cart->addPacket("one_nail");
    cart->addPacket("bench");
    // Joins the first entry instead of adding a third: 3 nails are 60 gold, and the bench brings
    // 30 gold and 5 food.
    cart->addPacket("one_nail", 2);
    EXPECT_EQ("%i{currency_gold} 90 %i{currency_food} 5", cart->getPriceLabel());
    EXPECT_EQ(-90, village.gainOf("gold", [&] { cart->buy({}); }));
    EXPECT_EQ(R"({"packets":[{"packet_code":"one_nail","amount":3,"is_primary_cost":true},)"
              R"({"packet_code":"bench","amount":1,"is_primary_cost":true}],"send_drops":false})",
              asked("buy_packets"));
}

TEST_F(Purse, ADeniedStorePurchaseIsForgotten) {
    const auto store = make<Store>();
    G::iapMgr = store;
    const Ref<Packet> runes = G::pcktUtil->getPacket("runes", "");
    // The label is the store's own text, not a cost in resources.
    EXPECT_EQ("1.99", runes->getPriceLabel());

    std::string heard;
    const auto say = [&](char letter) { heard += letter; };
    runes->buy(unowned(say, 'a'), true, unowned(say, 'A'));
    // Denying must drop both callbacks of the first purchase, or paying the second would also be
    // heard as "a".
    store->deny();
    runes->buy(unowned(say, 'b'), true, unowned(say, 'B'));
    store->pay();
    // The second purchase has been paid already, so this late denial is not heard as "B".
    store->deny();
    EXPECT_EQ("Ab", heard);
}
