/*
 * Follows purchases from the question of the store over the receipt and the server's verdict to
 * the delivery, and also covers the publisher's offers and confirmed challenges. The tests play
 * both the buyer, who answers the store, and the server, whose verdicts they pass to the purchase
 * manager by direct calls. Between them the receipts sent, the outcomes reported to the buyer and
 * the purchases left in the store are compared. Loading the shop table anew stands for a reload of
 * the game's content.
 */
#include <gmock/gmock.h>

#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "gui/CheatManager.h"
#include "platform/device/Device.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/OrboIntegration.h"
#include "publisher/sdk/OfferEvent.h"
#include "publisher/store/IInAppPurchase.h"
#include "sandbox/outside/publisher/StandInPublisher.h"
#include "social/Facebook.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"

namespace fern {
namespace {

using platform::Device;
using testing::ElementsAre;
using testing::StartsWith;

// Writes down the placements asked for in place of showing an offer, so that a test can compare
// them in order.
struct Sdk : sandbox::StandInPublisher {
    using StandInPublisher::StandInPublisher;
    void showOffer(const std::string& placement) override { placements += placement + " "; }
    std::string placements;
};

// The store has withdrawn the product "old".
class Store : public testing::Test {
protected:
    // The SDK is installed and the model set before the integration is made. The store gets the
    // first two products before the shop table is loaded, so "old" is in the table but not in the
    // store.
    Store() {
        XPromo::installed = sdk;
        Device::instance().facts.model = "Android phone";
        G::orboIntegration = make<OrboIntegration>();
        G::orboIntegration->initializeOffers();
        store.stock(products.items().first(2));
        loadContent();
    }
    // The SDK object belongs to the fixture and ends with it, so the global pointer must not keep
    // it.
    ~Store() override { XPromo::installed = nullptr; }

    void loadContent() { village.setTable("c_iap_shop", {products.items().begin(), products.items().end()}); }
    // A success is noted as "+a ", a failure as "-a ", so the string shows the outcomes in their
    // order.
    void buy(const std::string& id) {
        const auto say = [this, id](const char* outcome) { heard += outcome + id + " "; };
        G::iapMgr->showPurchaseDialog(id, unowned(say, "+"), 1, unowned(say, "-"));
    }
    // The frame is needed because the store's events arrive on the next one. The assertion leaves
    // just this helper, not the test that called it.
    void answerStore(bool pays) {
        ASSERT_TRUE(store.question->isOpen());
        store.question->answer(pays);
        village.frame();
    }
    // One member of all requests with this action.
    std::vector<std::string> sent(std::string_view action, std::string_view member) const {
        std::vector<std::string> values;
        for (const Value& request : village.requests())
            if (request["action"] == action) values.push_back(request["data"][member].toText());
        return values;
    }
    std::vector<std::string> receipts() const { return sent("paid_for_item", "receipt-data"); }

    // Ids are brought into one form before they reach the store: "a" gets the prefix
    // example.fernhollow. and the mixed case of the second becomes lower case.
    const Value products = readJson(R"([{"id": "a", "googleplay_product_id": "a", "price": 199},
        {"id": "b", "googleplay_product_id": "Example.FernHollow.B", "price": 499},
        {"id": "old", "googleplay_product_id": "old", "price": 99}])");
    TestVillage village{{.content = readJson(R"({"c_parameters": [{"id": "cheaters", "value": ["fb123"]}],
                                                 "c_resources": [{"id": "gold"}]})"),
                         .playerState = readJson(R"({"characteristics": [{"name": "gold", "amount": 100}]})"),
                         .texts = {{164, "OK"}, {6066, "Purchase"}, {6067, "Kept"}, {6068, "Refused"}}}};
    const Ref<Sdk> sdk = make<Sdk>(TestVillage::storage());
    // Refers into the SDK object, which therefore has to be declared before it.
    sandbox::StandInStore& store = *sdk->store;
    std::string heard;
};

// One question is open at a time: "b" waits for "a", while the second "a" and the unknown id are
// dropped. After payment the next question waits for the verdict on the receipt.
TEST_F(Store, SellsOneThingAtATimeAndOutlastsAReload) {
    for (const char* id : {"a", "b", "a", "unknown"}) buy(id);
    answerStore(true);
    EXPECT_FALSE(store.question->isOpen());
    // The reload comes while the server still owes its verdict. The receipt is sent a second time,
    // hence two entries for a#1, and the buyer's callback survives to give a single "+a".
    loadContent();
    G::iapMgr->didVerifyReceipt("", "a");
    answerStore(true);
    G::iapMgr->didVerifyReceipt("", "b");

    EXPECT_EQ("+a +b ", heard);
    EXPECT_FALSE(store.question->isOpen());
    EXPECT_THAT(receipts(), ElementsAre(StartsWith("example.fernhollow.a#1@"), StartsWith("example.fernhollow.a#1@"),
                                        StartsWith("example.fernhollow.b#2@")));
    // The conversion is reported with the first purchase alone, and the dollars are a running
    // total: 1.99, then 1.99 + 4.99 = 6.98.
    EXPECT_THAT(sdk->reports, ElementsAre("ce_converted(0, 'example.fernhollow.a')\n", "ce_spent_dollars(1.99)\n",
                                          "ce_spent_dollars(6.98)\n"));
}

// A purchase already paid sends its receipt although the store names no price for the product;
// just the offer in the shop is hidden. The bench is no product of the store and stays visible.
TEST_F(Store, HidesAProductUntilItsPriceIsKnownButLetsNoPurchaseWaitForIt) {
    store.addPurchase("example.fernhollow.old");
    loadContent();
    EXPECT_EQ(1u, receipts().size());
    EXPECT_FALSE(G::iapMgr->isIAPVisible("old"));
    EXPECT_TRUE(G::iapMgr->isIAPVisible("bench"));
    store.stock(products.items());
    // Long enough for the prices to be asked for again, now that the store has them all.
    village.pass(5.1);
    EXPECT_EQ("$0.99", G::iapMgr->getProductInfo("old")["priceText"].text());
}

// Verdicts on leftovers must not be taken for the outcome of the running purchase, though one has
// the same id. So nothing is heard until the store is answered. The judged leftovers are gone, and
// the stranger, which the shop does not list, remains.
TEST_F(Store, LeftoversDoNotDecideThePurchaseUnderWay) {
    for (const char* id : {"a", "b", "stranger"}) store.addPurchase(std::string("example.fernhollow.") + id);
    loadContent();
    buy("a");
    G::iapMgr->didNotVerifyReceipt("b");
    G::iapMgr->didVerifyReceipt("", "a");
    buy("a");
    village.frame();
    EXPECT_EQ("", heard);
    answerStore(false);
    EXPECT_EQ("-a ", heard);
    EXPECT_EQ(1u, store.purchases().size());
}

TEST_F(Store, ConsumesNothingThatTheServerHasNotJudged) {
    buy("a");
    answerStore(true);
    // Without a verdict the buyer hears of a failure and sees a dialog, but the purchase stays in
    // the store, since the money has been paid.
    G::iapMgr->couldNotCheckReceipt("a");
    G::iapMgr->didVerifyReceipt("", "a");  // to no question
    village.frame();
    EXPECT_TRUE(Device::instance().isDialogOpen());
    EXPECT_EQ(1u, store.purchases().size());

    buy("a");
    answerStore(true);
    // Two purchases of "a" now exist. This verdict settles the older one, and the buyer's callback
    // stays silent; the next verdict belongs to a#2 and brings "+a".
    G::iapMgr->didVerifyReceipt("", "a");
    EXPECT_EQ("-a ", heard);
    EXPECT_THAT(receipts().back(), StartsWith("example.fernhollow.a#2@"));
    G::iapMgr->didVerifyReceipt("", "a");
    EXPECT_EQ("-a +a ", heard);
    EXPECT_TRUE(store.purchases().empty());
}

// What an earlier run of the game has paid: nobody waits for it.
TEST_F(Store, ALeftoverUsesItsOffersWithoutAWord) {
    // The offer multiplies the pack "a" by 1.5 and may be used once, which lets its value show
    // whether a purchase has claimed it.
    village.setTable("c_special_offers", {readJson(R"({"id": "more", "type": "packet_multiplication", "once": true,
                                                       "targets": [["id", "a"]]})")});
    G::playerState.set("special_offers", readJson(R"([{"id": "more", "value": 1.5, "end_time": 4000000000}])"));
    loadContent();
    EXPECT_EQ(1.5, G::offersMgr->getPackageMultiplicationOffer("a")->getValue());

    // Sending the receipt already claims the offer, so the value falls to 1 before the server has
    // answered. A failed check opens no dialog, as no buyer is waiting, and the product goes on
    // counting as paid.
    store.addPurchase("example.fernhollow.a");
    loadContent();
    EXPECT_EQ(1, G::offersMgr->getPackageMultiplicationOffer("a")->getValue());
    G::iapMgr->couldNotCheckReceipt("a");
    village.frame();
    EXPECT_FALSE(Device::instance().isDialogOpen());
    EXPECT_TRUE(G::iapMgr->isPaid("a"));

    // The state has the price of "a", 199, in it. The verdict must not add it again, which would
    // make 398, nor report the money to the publisher.
    G::playerState.set("preciousness_level", 199);  // the server had booked it
    loadContent();
    G::iapMgr->didVerifyReceipt("", "a");
    EXPECT_FALSE(G::iapMgr->isPaid("a"));
    EXPECT_EQ(199, G::playerState["preciousness_level"].toInt());
    EXPECT_THAT(sdk->reports, testing::IsEmpty());

    // A refusal gives the claimed offer back: the value returns from 1 to 1.5.
    store.addPurchase("example.fernhollow.a");
    loadContent();
    EXPECT_EQ(1, G::offersMgr->getPackageMultiplicationOffer("a")->getValue());
    G::iapMgr->didNotVerifyReceipt("a");
    EXPECT_EQ(1.5, G::offersMgr->getPackageMultiplicationOffer("a")->getValue()) << "the server still holds it";
}

TEST_F(Store, AsksForTheDealsOfAClosedWindow) {
    // Closing a window asks for the general placement; an attempted purchase adds one, and one
    // more for the currency marked true. Running out of mana without asking for more adds the
    // placement for wands, and there it comes first.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"PremiumShopPopup", R"({"purchaseAttempted": true, "premium": true, "gold": false, "heart": false})",
         "after_closing_window purchase_attempted purchase_attempted_runes "},
        {"OutOfResource", R"({"resourceId": "gold", "requestedMore": true})", "after_closing_window "},
        {"OutOfResource", R"({"resourceId": "mana", "requestedMore": false})",
         "on_the_map_out_of_wands after_closing_window "},
    };
    for (const auto& [window, data, placements] : cases) {
        G::eventBus->dispatchEvent(make<PopupClosedEvent>(window, readJson(data)));
        EXPECT_EQ(placements, std::exchange(sdk->placements, {}));
    }
}

TEST_F(Store, CarriesOutOnlySoundDeals) {
    AskedWindows::install();
    const std::string one = R"("item": "bench", "itemtype": "c_decorations", "qty": 1)";
    const struct {
        std::string type, deal;
        int gold;
        bool isAccepted;
        const char* address = nullptr;
    } cases[] = {
        {"gold_deal", one + R"(, "price": 30)", -30, true},
        {"gold_deal", one + R"(, "price": 500)", 0, false},
        {"gold_deal", one + R"(, "price": -5)", 0, false},
        {"gold_deal", one, 0, false},
        {"gift", R"("item": ["a", "b"], "itemtype": ["c_crops", "c_resources"], "qty": [1, 2])", 0, true},
        {"gift", R"("item": ["a", "b"], "itemtype": "c_crops", "qty": [1, 2])", 0, false},
        {"chest_deal", one, 0, false},
        {"go_to_link", one + R"(, "link": "https://a.example")", 0, true, "https://a.example"},
        {"go_to_link", one + R"(, "link": "b.example")", 0, true, "http://b.example"},
    };
    for (const auto& c : cases) {
        // Requests pile up over the cases, so the count before is compared with the count after;
        // isAccepted adds 1 or 0.
        const std::size_t before = sent("accept_deal", "deal_id").size();
        // The details of a deal stand under a member named like its type, so the type is put in
        // twice.
        const auto event = make<OfferEvent>(OfferEvent::OFFER_ACCEPTED, "offer",
                                            R"({"type": ")" + c.type + R"(", ")" + c.type + R"(": {)" + c.deal + "}}");
        EXPECT_EQ(c.gold, village.gainOf("gold", [&] { G::orboIntegration->orboDeals->onOfferEvent(*event); }));
        EXPECT_EQ(before + c.isAccepted, sent("accept_deal", "deal_id").size()) << c.deal;
        if (c.address) {
            EXPECT_EQ(c.address, platform::lastOpenedAddress());
        }
    }
    EXPECT_THAT(sdk->reports, testing::Contains("item_buy_for_resource('Buy_Decorations_bench', 1, 'gold', 30)\n"));
}

TEST_F(Store, SellsNothingToTesters) {
    Device::instance().facts.present = false;
    // The whole partner id decides: "AP-GP-1234" begins like the tester's id but still buys as
    // usual.
    for (const auto& [partner, isTester] : {std::pair{"", false}, {"AP-GP-1234", false}, {"AP-GP-123", true}}) {
        G::facebook->partnerId = partner;
        EXPECT_EQ(!isTester, G::iapMgr->isIAPProduct("a")) << partner;
    }
}

TEST_F(Store, OnlyAPersonConfirmsASoundChallenge) {
    const auto scrambled = [](std::string_view text) {
        return Common::encodeBase64Obfuscation({text.begin(), text.end()});
    };
    const std::string sound = scrambled("0123456789abcde::Sure?:Erase");
    // None of these may lead to a dialog: the first is not in the encoded form, the second is too
    // short, and the third lacks its last part.
    for (const std::string& damaged : {std::string("abc"), scrambled("short"), scrambled("0123456789abcdef:Sure?")})
        G::cheatMgr->confirmCheat(damaged);
    Device::instance().facts.present = false;
    G::cheatMgr->confirmCheat(sound);
    // Set back before the frame, so that a dialog merely put off would show up in the check below.
    Device::instance().facts.present = true;
    village.frame();
    EXPECT_FALSE(Device::instance().isDialogOpen());

    // Both buttons are tried, yet a single answer is sent. It repeats the start of the challenge
    // with its double colon, so the server can match the two.
    for (const int button : {1, 0}) {
        G::cheatMgr->confirmCheat(sound);
        village.frame();
        Device::instance().answerDialog(button);
        village.pass(0.1);
    }
    EXPECT_THAT(sent("cheat_confirmed", "response"), ElementsAre(scrambled("0123456789abcde::Yes:Erase:")));
}

}  // namespace
}  // namespace fern
