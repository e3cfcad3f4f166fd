/*
 * Tests a harbour whose ship comes, loads and leaves by the clock. A test opens the harbour with
 * the seconds until arrival, negative once the ship is in, then plays server messages and lets
 * time pass. The results are read from the state machine, the stored trader options and the ship's
 * place among the drawn nodes. The loading time of 200 seconds and the approach of 20 set the
 * limits in the cases.
 */
#include "core/content/Content.h"
#include "gui/Options.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "tests/buildings/Port.h"
#include "world/map/TransformationUtil.h"

namespace fern {
namespace {

struct Harbour : Port {
    // In columns from the pier; nothing while no ship is drawn.
    std::optional<int> shipPlace() const {
        // Takes the first ship in the layer other than the building's own node, and turns its
        // position into a tile to get the distance from the anchor.
        for (int i = 0; i < G::layers->object->numChildren(); ++i)
            if (const auto node = G::layers->object->getChild(i); node != building->node && isShip(*node))
                return TransformationUtil::getTileCoordsUnderPoint({double(node->x()), double(node->y())}).column -
                       building->getAnchor().column;
        return {};
    }
    static bool isShip(const lumencore::Node& node) {
        // A node may have nothing to draw or something that is no clip. Ships are known by the
        // clip data they share with a newly made ship clip.
        const auto clip = node.numRenderables() > 0 ? refCast<lumencore::Clip>(node.getRenderable(0)) : nullptr;
        return clip && clip->clipData() == Clips::make("ship")->clipData();
    }
};

TEST_F(Harbour, FindsItsShipByTheClock) {
    const struct {
        int arrivesIn;
        const char* state;
        std::optional<int> place;
    } cases[] = {{5000, "moving", {}}, {21, "moving", {}},   {20, "arriving", 8}, {5, "arriving", 2},
                 {0, "loading", 0},    {-199, "loading", 0}, {-200, "waiting", 0}};
    // The ship appears 20 seconds before arrival, 8 columns out, and comes nearer evenly: at 5
    // seconds it is at 8 * 5 / 20 = 2. Only the last case has used up the 200 seconds, hence the
    // single send_trader below.
    for (const auto& [arrivesIn, state, place] : cases) {
        open(arrivesIn);
        EXPECT_EQ(state, stateOf(building)) << arrivesIn;
        EXPECT_EQ(place, shipPlace()) << arrivesIn;
        if (arrivesIn > -200) {
            EXPECT_EQ(now() + arrivesIn + 200, building->dfa->getTimeoutEnd());
        }
    }
    EXPECT_EQ("send_trader ", asked());
}

TEST_F(Harbour, ShowsOnlyADepartureThatIsRecent) {
    open(-1000);
    hearNextTrip();
    EXPECT_FALSE(shipPlace());

    open(-10);
    hearNextTrip();
    village.pass(9);
    // An empty place compares as less than 0, so this also demands that a ship is drawn.
    EXPECT_GT(shipPlace(), 0);
    village.pass(2);
    EXPECT_FALSE(shipPlace());
}

TEST_F(Harbour, LivesWithoutAWayOrATime) {
    Value row = G::cnt->getData("c_trading_buildings", "port");
    // The temporary Value refers to the same data as the row, so the change reaches the content
    // that the harbour reads.
    Value(row["anim_params"][1]).setAt(1, Value::list({0, 0}));
    // With no distance to sail, and then no time for it either, the ship's place must still come
    // out as 0 at the pier.
    for (const int seconds : {20, 0}) {
        Value(row["state_after_finish"][1]).setAt(1, seconds);
        open(2);
        village.pass(4);
        EXPECT_EQ("loading", stateOf(building));
        EXPECT_EQ(0, shipPlace());
        hearNextTrip();
        EXPECT_FALSE(shipPlace());
    }
}

TEST_F(Harbour, TakesOnlyItsOwnCratesAndLeavesOnceWhenFull) {
    open(0);
    constexpr int nobodyAsked = 2;
    // Crates are numbered from 1 in the messages. The first four indexes are outside the two
    // crates, and crate 2 is refused because no friend was asked for it.
    for (const int index : {0, -5, 3, 2000000000, nobodyAsked}) hear("trading_building_update_from_transaction", index);
    EXPECT_EQ("[0,0]", writeJson(G::options->getTrader("port")["packed"]));

    harbour->loadResource(2);
    // Crate 1 fills the ship. The repeated message must not send it twice, and its time is kept
    // under index 0.
    for (int twice = 0; twice < 2; ++twice) hear("trading_building_update_from_transaction", 1);
    EXPECT_EQ(now(), G::options->getTraderPackagePackedTimestamp("port", 0));
    village.pass(1);
    EXPECT_EQ("loading send_trader ", asked());
    EXPECT_FALSE(harbour->takesCargo());

    hearNextTrip();
    hear("trading_building_update_from_transaction", 1);  // a friend was too late
    EXPECT_FALSE(harbour->getItemsList()[0].loaded);
}

TEST_F(Harbour, ActsOutAFriendsNextTrip) {
    visit();
    // One second past the loading time, a friend's ship is already shown as due again in 100
    // seconds.
    open(-201);
    EXPECT_EQ(now() + 100, harbour->getArrivalTime());
    EXPECT_EQ("", signOf(building));

    open(0);
    EXPECT_EQ("tooltip_blue_box", signOf(building));
    hear("trading_building_update_from_transaction", 1);
    // Messages about the player's own crates must not load those of the visited friend, and the
    // visit leaves no arrival time in the player's options.
    EXPECT_FALSE(harbour->getItemsList()[0].loaded);
    hear("trader_was_sent", Value::object());
    EXPECT_EQ("moving", stateOf(building));
    EXPECT_EQ("get_friend_trader_info get_friend_trader_info ", asked());
    EXPECT_EQ(0, G::options->getTraderArrivalTimestamp("port"));
}

}  // namespace
}  // namespace fern
