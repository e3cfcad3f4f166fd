/*
 * Drives the moving, storing and buying of one barn through the buttons of its ribbon and checks
 * the tiles, layers, gold and requests that result. A test puts the barn in hand with lift(), for
 * one that already stands on the map, or with buy(), for a new one. Then carryTo() shifts it and
 * tap() presses a button. The barn covers two columns and three rows with its anchor on the last
 * tile, so anchor 7, 5 means columns 6 to 7 and rows 3 to 5.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/ribbons/HudRibbon.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/io/Formats.h"
#include "quests/tutorial/Tutorial.h"
#include "tests/world/TestObject.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/BuyPlacement.h"

using namespace fern;

namespace {

struct PlacementTest : testing::Test {
    // The village is a member, so its tiles exist before this body runs. Clearing their collisions
    // leaves the barn free to land wherever a test does not block it.
    PlacementTest() {
        for (const auto& column : G::tiles)
            for (const Ref<Tile>& tile : column) tile->collides = false;
    }

    void lift() {
        barn->addToMap(7, 5);
        G::stateMgr->changeState(GameState::MOVE_MODE);
        barn->startMovePlaced();
    }
    void buy(int gold) {
        G::player->setCharacteristic("gold", gold);
        G::stateMgr->activateBuildMode();
        barn->startMove(make<BuyPlacement>(BuyPlacementTypes::BUILDING));
    }
    void carryTo(int column, int row) {
        // Tile coordinates take the row first, while the parameters here and G::getTile take the
        // column first.
        const Point centre = TransformationUtil::tileCoordsToWorld({row, column});
        barn->updatePosition(centre.x, centre.y);
        village.frame();
    }
    // Needs a ribbon on screen, and gives null when it has no button of that id, so tap() may be
    // used just for buttons that are shown.
    static Ref<GUIContainer> button(std::string_view id) {
        for (const Ref<GUIContainer>& child : HudRibbon::getCurrentRibbon()->getChildAt(0)->children())
            if (child->containerId == id) return child;
        return nullptr;
    }
    static void tap(std::string_view id) { Ref(button(id)->node)->dispatch("touchTap"); }
    // Joins action and data of the player's requests without separators, in the order they were
    // sent. An empty text therefore means that no request of this type went out.
    std::string sent() const {
        std::string all;
        for (const Value& request : village.requests())
            if (request["type"] == "player") all += request["action"].toText() + writeJson(request["data"]);
        return all;
    }

    TestVillage village{{.content = readJson(R"({
        "c_buildings": [{"id": "barn"}],
        "c_resources": [{"id": "gold"}],
        "c_purchase_packets": [{"code": "buy_barn", "cost": [["gold", 30]]}]})")}};
    Ref<TestObject> barn = make<TestObject>();
};

}  // namespace

TEST_F(PlacementTest, LandsOnlyWhereAllOfItFits) {
    lift();
    // With the anchor at 12, 9 the barn covers columns 11 to 12 and rows 7 to 9. This is the
    // corner farthest from the anchor, so a check of the anchor's tile alone would miss it.
    G::getTile(11, 7)->collides = true;
    carryTo(12, 9);
    tap("accept");
    EXPECT_EQ("", sent());
    EXPECT_EQ(barn, AbstractPlacementBehaviour::inHand());
    EXPECT_LT(barn->node->alpha(), 1) << "what is in the way shows through it";

    G::getTile(11, 7)->collides = false;
    tap("accept");
    // The differences lead from the anchor to the first corner: 9 - 2 is row 7 and 12 - 1 is
    // column 11.
    EXPECT_EQ(R"(move_tile{"sourceX":7,"sourceY":5,"destinationX":12,"destinationY":9,"rowDiff":-2,"columnDiff":-1})",
              sent());
    EXPECT_EQ(barn, G::getTile(11, 7)->collider);
    EXPECT_FALSE(G::getTile(7, 5)->collides);
    EXPECT_FALSE(AbstractPlacementBehaviour::inHand());
    EXPECT_EQ(1, barn->node->alpha());
    EXPECT_TRUE(G::layers->object->touchEnabled);
}

TEST_F(PlacementTest, GoesBackWhateverEndsTheMove) {
    const std::function<void()> endings[] = {[] { tap("cancel"); }, [] { G::gui->bottomPanel->cancelBuild(); },
                                             [] { G::stateMgr->changeState(GameState::WAND_MODE); }};
    for (const auto& end : endings) {
        lift();
        const Point home = barn->getPosition();
        carryTo(12, 9);
        end();
        // Time has to pass before the position is compared, and the barn is then lifted again from
        // the same place in the next round.
        village.pass(0.5);
        EXPECT_EQ(home, barn->getPosition());
        EXPECT_EQ(barn, G::getTile(6, 3)->collider);
        EXPECT_EQ(G::layers->object.get(), barn->node->parent());
        EXPECT_FALSE(HudRibbon::getCurrentRibbon());
    }
    // A move that was given up leaves nothing to report, whichever way it ended.
    EXPECT_EQ("", sent());
}

TEST_F(PlacementTest, TakesNoArrowAlongAndLeavesNone) {
    Tutorial::setCompletedValue("completed");
    barn->addToMap(7, 5);
    G::showArrow->showArrowOnGameObject(*barn);
    EXPECT_TRUE(G::showArrow->isShown());
    barn->startMovePlaced();
    EXPECT_FALSE(G::showArrow->isShown());
}

TEST_F(PlacementTest, NothingSettlesWhereItMayComeBackTo) {
    lift();
    const Ref<Tile> home = G::getTile(6, 3);
    home->setUnfogged();
    // The tile is out of the fog and its collision was cleared, yet it counts as taken while the
    // barn that stood there is in hand. It becomes free once the barn has landed elsewhere.
    EXPECT_FALSE(home->isEmpty());
    carryTo(12, 9);
    tap("accept");
    EXPECT_TRUE(home->isEmpty());
}

TEST_F(PlacementTest, IsStoredFromTheTilesThatItLeft) {
    lift();
    carryTo(12, 9);
    tap("stash");
    // The request names the corner 6, 3 and the anchor 7, 5 from before the lift, although the
    // barn hangs over 12, 9.
    EXPECT_EQ(R"(move_to_stash{"leftCornerColumn":6,"leftCornerRow":3,"column":7,"row":5,"id":"barn",)"
              R"("basic_stash_type":"c_inventory_buildings","specific_type":"barns","type":"building"})",
              sent());
    EXPECT_EQ(1, G::stash->getInStashCount("c_inventory_buildings", "barn"));
    EXPECT_FALSE(G::getTile(7, 5)->collides);
    EXPECT_EQ(0, G::layers->move->numChildren());
    EXPECT_TRUE(G::stateMgr->isInMoveMode());
}

TEST_F(PlacementTest, IsPaidWhenItLands) {
    buy(50);
    // What is not yet paid for can be neither sold nor stashed, so these buttons are absent.
    EXPECT_FALSE(button("sell") || button("stash"));
    carryTo(12, 9);
    EXPECT_EQ(-30, village.gainOf("gold", [] { tap("accept"); }));
    EXPECT_EQ(R"(place_building{"leftCornerColumn":11,"leftCornerRow":7,"anchorColumn":12,"anchorRow":9,)"
              R"("objectId":"barn"})",
              sent());
}

TEST_F(PlacementTest, AFailedChargeEndsLikeACancelledPurchase) {
    // One gold less than the price of 30. The tap on accept then charges nothing, sends nothing
    // and returns to the normal mode.
    buy(29);
    carryTo(12, 9);
    EXPECT_EQ(0, village.gainOf("gold", [] { tap("accept"); }));
    EXPECT_EQ("", sent());
    EXPECT_FALSE(G::getTile(12, 9)->collides);
    EXPECT_TRUE(G::stateMgr->isInNormalMode());

    // Gives up the fixture's own reference, so the barn can die in the time that follows. If
    // something still held it, the weak reference would stay alive.
    const WeakRef<TestObject> unwanted = std::exchange(barn, nullptr);
    village.pass(1);
    EXPECT_FALSE(unwanted.alive());
}

TEST_F(PlacementTest, IsCancelledOnceWhereverThePlayerDoesIt) {
    const std::function<void()> cancellings[] = {[] { tap("cancel"); }, [] { G::gui->bottomPanel->cancelBuild(); }};
    for (const auto& cancel : cancellings) {
        buy(50);
        int cancelled = 0;
        G::gui->bottomPanel->placingCancelled.add(unowned([&] { ++cancelled; }));
        cancel();
        EXPECT_EQ(1, cancelled);
        EXPECT_TRUE(G::stateMgr->isInNormalMode());
    }
}

TEST_F(PlacementTest, ItsRibbonKeepsItsSizeWhileTheMapZooms) {
    lift();
    // The ribbon's own scale times the zoom is its size on screen. From zoom 0.95 to 0.8 the scale
    // has to grow by 0.95 / 0.8, about 1.19, and the frame in between lets the ribbon adapt.
    const auto sizeOnScreen = [&](double zoom) {
        G::camera->setCurrentZoom(zoom);
        village.frame();
        return HudRibbon::getCurrentRibbon()->getChildAt(0)->scaleX() * zoom;
    };
    EXPECT_DOUBLE_EQ(sizeOnScreen(0.95), sizeOnScreen(0.8));
}

TEST_F(PlacementTest, AReloadTakesWhatIsInTheHand) {
    buy(50);
    G::c2s->gameWillReload.dispatch();
    EXPECT_TRUE(barn->destroyed());
    EXPECT_FALSE(AbstractPlacementBehaviour::inHand());
    EXPECT_EQ(0, G::layers->fxBackground->numChildren());
}
