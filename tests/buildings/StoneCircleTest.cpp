/*
 * Tests the stone circle's wish window: a draw sends a request, and a later gacha_reward message
 * brings the prize. The fixture sets a price of 3 premium, so the two draws of one test fit into
 * the 10 that Town provides.
 */
#include "buildings/special/Stonehenge.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/Dispatcher.h"
#include "tests/buildings/Town.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {
namespace {

struct StoneCircle : Town {
    StoneCircle() {
        village.setTable("c_parameters", {{{"id", "stonehenge_cooldown_time"}, {"value", 100}},
                                          {{"id", "gacha_draw_cost"}, {"value", readJson(R"([["premium", 3]])")}}});
        village.setTable("c_buildings",
                         {{{"id", "stonehenge"}, {"symbol_id", "inn"}, {"building_type", "stonehenge"}}});
        circle = as<Stonehenge>(load("stonehenge"));
    }

    Ref<MobileGachaPopup> open() {
        circle->performBuildingAction();
        village.pass(1);
        return refCast<MobileGachaPopup>(G::popwMgr->currentPopup());
    }
    static void answer() {
        G::dispatcher->dispatchEvent("gacha_reward", readJson(R"({"rewards": [{"type": "gold", "amount": 7}]})"));
    }

    Ref<Stonehenge> circle;
};

TEST_F(StoneCircle, HasOneWindowHoweverOftenItIsAskedFor) {
    open();
    // Had the second request queued another window, it would appear once this one is removed.
    open()->remove();
    village.pass(1);
    EXPECT_FALSE(G::popwMgr->showsWindow());
    EXPECT_TRUE(open());
}

TEST_F(StoneCircle, GivesEachWishOnceWhateverClosesItsWindow) {
    const auto first = open();
    ASSERT_TRUE(first->draw());
    G::popwMgr->removeAllVisiblePopups();
    village.pass(1);
    const auto second = open();
    ASSERT_TRUE(second->draw());
    EXPECT_EQ(7, village.gainOf("gold", answer));  // the first wish, which nobody is left to show
    // This answer belongs to the second wish, whose window is still open and holds the 7 gold back
    // until it is destroyed. The answer after that matches no wish and pays nothing.
    EXPECT_EQ(0, village.gainOf("gold", answer));
    EXPECT_EQ(7, village.gainOf("gold", [&] { second->destroy(); }));
    EXPECT_EQ(0, village.gainOf("gold", answer));
    EXPECT_EQ("request_reward request_reward ", asked());
}

}  // namespace
}  // namespace fern
