#include <gmock/gmock.h>

#include "core/BuildConfig.h"
#include "core/G.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "publisher/OrboGuiEvents.h"
#include "publisher/OrboIntegration.h"
#include "publisher/sdk/OfferEvent.h"
#include "publisher/sdk/StoreEvent.h"
#include "publisher/sdk/Xpromodemo.h"
#include "publisher/sdk/XpromodemoUpsellScreenView.h"
#include "sandbox/outside/Outside.h"
#include "sandbox/outside/publisher/StandInPublisher.h"
#include "tests/support/TestVillage.h"

namespace fern {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The order of the members counts: the reference sdk points into outside, which must be built
// first, and the constructor's body, which uses them all, runs last.
class Publisher : public testing::Test {
protected:
    Publisher() { startOn("Android phone"); }

    // The model has to be set before the integration is made, for it decides whether the publisher
    // is supported. A second call replaces the integration and listens to the new one.
    void startOn(const char* model) {
        platform::Device::instance().facts.model = model;
        G::orboIntegration = orbo = make<OrboIntegration>();
        orbo->initializeOffers();
        for (const char* type :
             {OrboGuiEvents::XPROMO_OPENED, OrboGuiEvents::XPROMO_CLOSED, OrboGuiEvents::XPROMO_FAILED})
            orbo->addEventListener(type, unowned([this](platform::Event& event) { heard.push_back(event.type); }));
    }
    // Returns what dispatchEvent returns: false means that a listener has prevented the default
    // action of the key.
    static bool pressBack() {
        return G::stage->dispatchEvent(*make<platform::KeyEvent>("keyDown", platform::KeyEvent::back, 0));
    }

    TestVillage village;
    sandbox::Outside outside{TestVillage::storage()};
    sandbox::StandInPublisher& sdk = *outside.publisher;
    Ref<OrboIntegration> orbo;
    std::vector<std::string> heard;
};

// Texts are put in single quotes without escaping, so the quote in "it's" stands as it is, and an
// empty Value is written as null. formatParam drops the empty text, false and one of the two zeros
// before it joins the rest.
TEST_F(Publisher, WritesReportsAsLines) {
    orbo->report("a");
    orbo->report("b", {"it's", 12, 4.99, true, Value()});
    EXPECT_THAT(sdk.reports, ElementsAre("a()\n", "b('it's', 12, 4.99, true, null)\n"));
    EXPECT_EQ("x : 0 : 5", OrboIntegration::formatParam({"x", "", 0, false, "0", 5}));
}

// Amounts are summed and wait for a level report or the move to the background. Gold comes to 10 +
// 20 + 30 = 60 gained and 15 spent; mana goes by the name magic_wands and keeps what was bought,
// 2, apart from the daily reward, 3. The sums must be written before inc_level so that they belong
// to the old level. The sword yields no line, and wood shows that the sums begin afresh.
TEST_F(Publisher, HearsOfResourcesInSumsBeforeALevelAndInTheBackground) {
    for (const int amount : {10, 20, 30, -15}) orbo->reportResource("gold", amount, "harvest_crop", "");
    orbo->reportResource("mana", 2, "package_buy", "");
    orbo->reportResource("mana", 3, "daily_reward", "");
    orbo->reportResource("sword", 1, "gift", "");
    orbo->report("inc_level", {4});
    orbo->reportResource("wood", -1, "build", "");
    orbo->onDeactivate();
    EXPECT_THAT(sdk.reports, ElementsAre("resource_change('gold', 0, 15, 60, 0, 0)\n",
                                         "resource_change('magic_wands', 0, 0, 0, 2, 3)\n", "inc_level(4)\n",
                                         "resource_change('wood', 0, 1, 0, 0, 0)\n"));
    EXPECT_TRUE(sdk.isSuspended);
}

// Lines carry the size of a change without its sign, 150 for -150. From "finish_quest@q1" the part
// behind the @ is reported, the detail of a bought pack is left out, and an empty detail for mana
// becomes used_from_building. The last two cases give no line.
TEST_F(Publisher, HearsAtOnceOfTheCurrencyChangesThatItHasNamesFor) {
    const struct {
        const char* resource;
        int amount;
        const char *source, *detail, *line;
    } cases[] = {
        {"gold", -150, "spent_buy_huts", "hut", "ce_regular_spent('Buy_Hut', 'hut', 150, 'Buy_Hut : hut : 150')\n"},
        {"premium", 2, "earned_quest_complete", "finish_quest@q1",
         "ce_runes_received('Earn_Quest', 'q1', 2, 'Earn_Quest : q1 : 2')\n"},
        {"premium", 9, "bought_money", "pack", "ce_runes_received('Earn_Bought', '', 9, 'Earn_Bought : 9')\n"},
        {"mana", -1, "spent_speedup_crop", "",
         "ce_wands_spent('Speedup_Crop', '', 'used_from_building', 'Speedup_Crop : used_from_building')\n"},
        {"heart", 1, "spent_finish_building", "", ""},
        {"gold", -1, "spent_gacha", "", ""},
    };
    for (const auto& c : cases) {
        // Starting from an empty list makes the front line the one of this case, and a case
        // without a line compares as "".
        sdk.reports.clear();
        orbo->reportResource(c.resource, c.amount, "any", c.source, c.detail);
        EXPECT_EQ(c.line, sdk.reports.empty() ? "" : sdk.reports.front());
    }
}

// The second call finds the screen already open, so a single window_opened is heard. The back key
// closes the screen and takes it off the stage.
TEST_F(Publisher, ShowsMoreGamesOnceUntilTheBackKey) {
    orbo->showMoreGames();
    orbo->showMoreGames();
    village.pass(1);
    EXPECT_FALSE(pressBack());  // its default, leaving the game, is prevented
    village.pass(1);
    EXPECT_FALSE(orbo->xPromo->parent());
    EXPECT_FALSE(sdk.showsScreen());

    sdk.hasMoreGames = false;
    orbo->showMoreGames();
    village.pass(1);
    EXPECT_THAT(heard, ElementsAre("window_opened", "window_closed", "window_failed"));
}

// Above 640 units of height the view is scaled down to 640: for 1024 x 768 the factor is 768 / 640
// = 1.2, and 1024 / 1.2 is cut to 853. The 320 of the second stage stays as it is.
TEST_F(Publisher, SellsOnAScreenOfUnitsOfItsOwnThatGoesWithAnyButton) {
    const struct {
        int width, height, unitsAcross, unitsDown;
    } cases[] = {{1024, 768, 853, 640}, {480, 320, 480, 320}, {1334, 750, 1138, 640}};
    for (const auto& c : cases) {
        G::stage = make<platform::Stage>(c.width, c.height);
        const auto view = make<XpromodemoUpsellScreenView>(&sdk);
        G::stage->addChild(view);
        village.pass(0.5);
        EXPECT_EQ(c.unitsAcross, view->getViewportWidth());
        EXPECT_EQ(c.unitsDown, view->getViewportHeight());
        // The scale is taken from the cut number of units, here 1024 / 853 and not 1.2, so the
        // view fills the stage to its edge.
        EXPECT_DOUBLE_EQ(c.width, view->scaleX() * c.unitsAcross);
        EXPECT_DOUBLE_EQ(c.height, view->scaleY() * c.unitsDown);
        EXPECT_FALSE(pressBack());
        EXPECT_FALSE(view->parent());
        EXPECT_FALSE(sdk.showsScreen());
    }
}

// A screen that failed must not keep the next one hidden, and one closed with the back key must
// not block another. The upsell screen sends none of the three window events, so just the other
// two calls are heard.
TEST_F(Publisher, ShowsEachScreenWhateverBecameOfTheLast) {
    sdk.hasMoreGames = false;
    orbo->showMoreGames();
    village.pass(1);
    orbo->showUpsellScreen();
    village.pass(1);
    EXPECT_TRUE(orbo->xPromo->visible());
    EXPECT_FALSE(pressBack());
    sdk.hasMoreGames = true;
    orbo->showMoreGames();
    village.pass(1);
    EXPECT_THAT(heard, ElementsAre("window_failed", "window_opened"));
}

TEST_F(Publisher, TriesTheLandingPageFromTheSecondStartOn) {
    orbo->showLandingPage();
    // Taking the list and leaving an empty one lets the next check see new events alone. The first
    // call fails at once, without a frame.
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("window_failed"));
    orbo->showLandingPage();
    // The second call really waits for the page: silence for 0.9 s, and failure by 1.9 s.
    village.pass(0.9);
    EXPECT_THAT(heard, IsEmpty());
    village.pass(1);
    EXPECT_THAT(heard, ElementsAre("window_failed"));
}

// Without support a screen fails at once, so that whoever waits for it can go on, and reports
// vanish without an error.
TEST_F(Publisher, IsAbsentOnADesktop) {
    startOn("Desktop");
    orbo->showMoreGames();
    orbo->report("ver", {"1"});
    EXPECT_FALSE(orbo->isSupported());
    EXPECT_THAT(heard, ElementsAre("window_failed"));
    EXPECT_THAT(sdk.reports, IsEmpty());
}

// Events are held back until the next frame, even though the question is answered before it, and
// then arrive in the order in which they arose. The unknown offer fails with empty data, so its
// price reads as "".
TEST_F(Publisher, TellsOfOffersOnTheNextFrame) {
    std::vector<std::string> told;
    orbo->xPromo->addEventListener(OfferEvent::TYPE, unowned([&](OfferEvent& event) {
                                       told.push_back(event.subType + " " + event.offerId + " " +
                                                      event.offerData["price"].toText());
                                   }));
    sdk.offers["start"] = {"Title", "Text", R"({"price": 5})"};
    orbo->showOffer("start");
    orbo->showOffer("other");
    sdk.offerQuestion->answer(true);
    EXPECT_THAT(told, IsEmpty());
    village.frame();
    EXPECT_THAT(
        told, ElementsAre("ORBOOE.offer_shown start 5", "ORBOOE.offer_failed other ", "ORBOOE.offer_accepted start 5"));
}

// The back key refuses the first question, a yes accepts the second, hence false and true.
TEST_F(Publisher, KeepsAPurchaseUntilItIsConsumed) {
    std::vector<bool> finished;
    orbo->addEventListener(StoreEvent::TYPE,
                           unowned([&](StoreEvent& event) { finished.push_back(event.requestId.isTrue()); }));
    sdk.store->products["runes"] = {"runes", "$1", "Runes", "", 0};
    EXPECT_FALSE(orbo->getProductDetails("other"));
    orbo->xPromo->requestPurchase("runes");
    pressBack();
    orbo->xPromo->requestPurchase("runes");
    sdk.store->question->answer(true);
    village.frame();
    EXPECT_THAT(finished, ElementsAre(false, true));
    // A new store on the same storage finds the purchase, so it outlasts the running game until it
    // is consumed.
    EXPECT_EQ(1u, make<sandbox::StandInStore>(TestVillage::storage())->purchases().size());
    orbo->xPromo->consumePurchase("runes");
    EXPECT_TRUE(orbo->getPurchases().empty());
}

TEST_F(Publisher, KnowsDevicesAndFilesInItsOwnWay) {
    // An iPad is told from other devices with the same system text by its own name. An empty text
    // is treated like the iPad.
    const std::pair<const char*, const char*> suffixes[] = {
        {"iPhone OS 9 iPad4", ".hd"}, {"iPhone OS 9", ""}, {"Linux 4", ".android"}, {"", ".hd"}};
    for (const auto& [text, suffix] : suffixes)
        EXPECT_EQ(BuildConfig::publisherAppId + suffix, Xpromodemo::clientIdOf(text));

    // Turning a path into a file and back must give the same text, double slash included; a path
    // with ".." is refused.
    for (const char* path : {"data/a/b", "a/b", "native//etc/b"})
        EXPECT_EQ(path, XPromo::pathFromFile(XPromo::fileFromPath(path)));
    EXPECT_THROW(XPromo::fileFromPath("data/../b"), Error);
}

}  // namespace
}  // namespace fern
