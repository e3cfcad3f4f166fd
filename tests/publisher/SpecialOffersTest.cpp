/*
 * Tests how special offers are chosen, combined, prolonged and ended. A test loads saved offers at
 * the fixed time 1000, so the end times can be read as distances from it. A listener then writes
 * down the active offers and the wheat discount after every change, which shows both the order of
 * the changes and the state that listeners meet in them.
 */
#include <gtest/gtest.h>

#include "core/time/TimeManager.h"
#include "publisher/offers/MultiOffer.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "startup/Main.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// Offers of the purchase type have no category here and so do not turn up in what is heard.
struct Offers : testing::Test {
    // Each is [id, value, end time], at the time 1000.
    void run(const char* offers) {
        Value saved = Value::list();
        const Value given = readJson(offers);
        for (const Value& offer : given.items())
            saved.push({{"id", offer[0]}, {"value", offer[1]}, {"end_time", offer[2]}});
        // The clock is set before the offers are loaded, because loading has to judge which of
        // them have already ended.
        G::timeMgr->init(1000);
        G::playerState.set("special_offers", saved);
        G::offersMgr->init();
        // Listening begins after init(), so changes made while loading are not recorded.
        G::offersMgr->changed.add(unowned([this] {
            for (const char* category : {"default", "coupon"})
                for (const auto& offer : G::offersMgr->getAllActiveOffersFromCategory(category))
                    heard += offer->getId() + " ";
            heard += discount()->getPromotionText() + "; ";
        }));
    }
    static Ref<SpecialOffer> discount() { return G::offersMgr->getDiscountOffer("wheat_cost", "c_crops"); }

    TestVillage village{{.content = readJson(R"({"c_special_offers": [
        {"id": "crops", "type": "discount", "category": "default", "targets": [["table", "c_crops"]]},
        {"id": "wheat", "type": "discount", "category": "coupon", "once": true, "targets": [["id", "wheat_cost"]]},
        {"id": "trees", "type": "discount", "category": "default", "targets": [["table", "c_fruit_tree"]]},
        {"id": "more", "type": "packet_multiplication", "category": "default", "targets": [["id", "sack"]]},
        {"id": "extra", "type": "packet_multiplication", "category": "default", "once": true, "targets": [["id", "sack"]]},
        {"id": "small", "type": "purchase"}, {"id": "big", "type": "purchase"}]})")}};
    Ref<AskedWindows> windows = AskedWindows::install();
    std::string heard;  // what runs after each change, and the discount on wheat
};

}  // namespace

// The value is the share of the price still to pay: 0.7 means -30% and beats 0.8. An offer whose
// end equals the present time is over. A discount of half a percent counts as none, one of a full
// percent applies. At equal values the wheat offer is chosen, though it ends sooner.
TEST_F(Offers, TheBestDiscountApplies) {
    const std::pair<const char*, const char*> cases[] = {
        {R"([["trees", 0.5, 2000], ["crops", 0.5, 1000]])", "SpecialOffer_EMPTY_OFFER -0%"},
        {R"([["crops", 0.995, 2000]])", "SpecialOffer_EMPTY_OFFER -0%"},
        {R"([["crops", 0.99, 2000]])", "crops -1%"},
        {R"([["crops", 0.8, 2000], ["wheat", 0.7, 3000]])", "wheat -30%"},
        {R"([["crops", 0.8, 3000], ["wheat", 0.8, 2000]])", "wheat -20%"},
    };
    for (const auto& [offers, expected] : cases) {
        run(offers);
        EXPECT_EQ(expected, discount()->getId() + " " + discount()->getPromotionText()) << offers;
    }
}

// For packs 1.5 and 1.2 add their bonuses, 50% + 20% = 70%, and are not multiplied to 80%. For
// purchases the better one, 1.15, stands alone. An offer of another type cannot join the sum.
TEST_F(Offers, BonusesOfPacksAddUpAndThoseOfPurchasesDoNot) {
    run(R"([["more", 1.5, 2000], ["extra", 1.2, 2000], ["small", 1.1, 2000], ["big", 1.15, 3000]])");
    EXPECT_EQ("+15%", G::offersMgr->getPurchaseOffer()->getPromotionText());
    EXPECT_TRUE(G::offersMgr->getChestOffer()->isEmpty());
    const auto sum = refCast<MultiOffer>(G::offersMgr->getPackageMultiplicationOffer("sack"));
    EXPECT_EQ("+70%", sum->getPromotionText());
    EXPECT_THROW(sum->addOffer(*G::offersMgr->getPurchaseOffer()), std::logic_error);
    // Using the sum uses up its parts: "extra" may be used once and goes, "more" stays. Listeners
    // hear of one change.
    sum->offerUsed();
    EXPECT_EQ("more -0%; ", heard);
}

TEST_F(Offers, StartGrowAndEnd) {
    run(R"([["crops", 0.8, 1002], ["trees", 0.8, 1003]])");
    G::main->loadingBarCompleted.dispatch();
    // The running offer keeps its better value, 0.8, and gets the 50 seconds added to its end:
    // 1002 + 50 = 1052.
    G::offersMgr->triggerNewOffer("crops", 0.9, 50);
    G::offersMgr->triggerNewOffer("more", 2, 20);
    EXPECT_EQ(0.8, discount()->getValue());
    EXPECT_EQ(1052, discount()->getEndTime());
    EXPECT_EQ(
        "SpecialOffersPopup(default,trees) SpecialOffersPopup(default,crops,50) SpecialOffersPopup(default,more,20) ",
        windows->take());

    // At 1004 "trees" has ended by itself. Then "more", which ends at 1020, goes before "crops" at
    // 1052, and cancelling "crops" also tells the server.
    village.pass(4);
    G::offersMgr->removeShortestOfferFromCategory("default");
    G::offersMgr->cancelOffer("crops");
    EXPECT_EQ("crops trees -20%; trees more crops -20%; more crops -20%; crops -20%; -0%; ", heard);
    EXPECT_EQ("crops", village.requests().back()["data"]["offer_id"].text());
}

// A listener called between the two endings would still have heard one of the offers; the single
// entry shows that both go first and one announcement follows.
TEST_F(Offers, ThatEndTogetherAreAllGoneWhenTheirEndIsAnnounced) {
    run(R"([["crops", 0.8, 1001], ["wheat", 0.7, 1001]])");
    village.pass(2);
    EXPECT_EQ("-0%; ", heard);
}
