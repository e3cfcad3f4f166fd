/*
 * Covers decorations in a garden: how fences, paths and the like pick the piece that fits their
 * neighbours, how buying repeats while a piece is in the hand, and how a gift box turns into its
 * content. Pieces are moved by handing computed pointer positions to duringMovement, and a click
 * then picks up or places them. The state manager's mode decides what a click means, so it is set
 * before the click.
 */
#include "buildings/decorations/SequentialDecoration.h"
#include "gui/windows/MobilePopupManager.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "tests/buildings/Garden.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/BuyPlacement.h"

using namespace fern;

namespace {

struct DecorationTest : Garden {
    // The tile must hold a sequential decoration, since the result of the cast is used at once.
    static std::string pieceAt(int column, int row) {
        return refCast<SequentialDecoration>(G::getTile(column, row)->collider)->getSequentialName();
    }
    // Starts from the offset that belongs to the present position and shifts it by from - to, so a
    // target 10 further right lowers x by 10. The tile is passed on with its row first.
    static void holdOver(WorldObject& object, int column, int row) {
        const Point pointer = object.getMouseOffset(), from = object.getPosition();
        const Point to = TransformationUtil::tileCoordsToWorld({row, column});
        object.duringMovement(Point{pointer.x + from.x - to.x, pointer.y + from.y - to.y});
    }
};

TEST(Joint, NamesThePieceByItsNeighbours) {
    const struct {
        std::string_view around;  // row by row
        std::string side, axis, path;
    } cases[] = {{"... ... ...", "start", "ew", "n"},
                 {".x. ... .x.", "ns", "ns", "ns"},
                 {".x. ..x ...", "ne", "ew", "ne"},
                 {".xx ..x ...", "ne", "ew", "courtyard_ne"},
                 {".xx ..x .x.", "nes", "ns", "s_courtyard_ne"},
                 {".xx x.x .x.", "nesw", "ew", "sw_courtyard_ne"},
                 {"xxx x.x xxx", "nesw", "ew", "courtyard_neesswwn"}};
    for (const auto& piece : cases) {
        const auto name = [&](Joint joint, Joint neighbour) {
            JointNeighbours around;
            // Adding i / 3 skips the spaces of the drawing: the fourth cell, i = 3, is read at 4
            // and the last, i = 8, at 10.
            for (std::size_t i = 0; i < 9; ++i) around[i] = piece.around[i + i / 3] == 'x' ? neighbour : Joint::none;
            return joinedAnimation(joint, around);
        };
        // Joining is not mutual: a bridge joins a river, but a river takes no notice of a bridge
        // and stays at start. A path also looks at the corners: with north and east filled, the
        // corner between them makes ne into courtyard_ne.
        EXPECT_EQ(piece.side, name(Joint::fence, Joint::gate)) << piece.around;
        EXPECT_EQ(piece.axis, name(Joint::bridge, Joint::river)) << piece.around;
        EXPECT_EQ(piece.path, name(Joint::path, Joint::bridge)) << piece.around;
        EXPECT_EQ("start", name(Joint::river, Joint::bridge)) << piece.around;
    }
}

TEST_F(DecorationTest, NeighboursJoinWhatIsDraggedPastThem) {
    for (int column = 3; column <= 5; ++column) put("decoration", "fence", {}, column, 3);
    const auto pieces = [] { return pieceAt(3, 3) + " " + pieceAt(5, 3); };
    const Ref<WorldObject> middle = G::getTile(4, 3)->collider;
    // The middle fence lies east of the first piece and west of the last.
    EXPECT_EQ("e w", pieces());

    G::stateMgr->activateMoveMode();
    middle->onClick();
    // Over 3, 4 the dragged fence is south of the first piece and out of reach of the last, which
    // falls back to start. Over 5, 2 it is north of the last instead.
    holdOver(*middle, 3, 4);
    EXPECT_EQ("s start", pieces());
    holdOver(*middle, 5, 2);
    EXPECT_EQ("start n", pieces());
    // Leaving move mode without placing puts the fence back, and the neighbours must join it
    // again.
    G::stateMgr->switchToNormalMode();
    EXPECT_EQ("e w", pieces());
    EXPECT_EQ("ew", pieceAt(4, 3));

    middle->destroy();
    EXPECT_EQ("start start", pieces());
}

TEST_F(DecorationTest, BuyingGoesOnWhileTheGoldLasts) {
    G::stateMgr->activateBuildMode();
    auto placement = make<BuyPlacement>(BuyPlacementTypes::DECORATION);
    holdOver(*Decoration::createNew("bench", placement), 3, 3);
    placement->onClick();
    // A bench costs 10 of the 25 gold. The 15 left are enough for another, so one is in the hand
    // at once, but it is paid for only when placed.
    ASSERT_TRUE(AbstractPlacementBehaviour::inHand());
    G::stateMgr->switchToNormalMode();
    EXPECT_EQ(1, G::bldgsUtil->getBuildingCount("bench")) << "the second was not bought";

    G::stateMgr->activateBuildMode();
    placement = make<BuyPlacement>(BuyPlacementTypes::DECORATION);
    holdOver(*Decoration::createNew("bench", placement), 4, 3);
    placement->onClick();
    // The second bench leaves 5 gold, too little for a third, so buying ends by itself.
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
    EXPECT_EQ(5, TestVillage::amountOf("gold"));
}

TEST_F(DecorationTest, TheShopOpensWhenThePieceInTheHandCostsMoreThanTheLast) {
    G::offersMgr->triggerNewOffer("sale", 0.5, 60);
    G::popwMgr->clear();
    village.pass(1);
    G::stateMgr->activateBuildMode();
    const auto placement = make<BuyPlacement>(BuyPlacementTypes::DECORATION);
    holdOver(*Decoration::createNew("bench", placement), 3, 3);
    placement->onClick();
    // The offer holds for one purchase, so the first bench costs 5 and leaves 20. That would pay
    // for another at the full 10, but the player agreed to the lower price, so the shop opens
    // instead.
    EXPECT_FALSE(AbstractPlacementBehaviour::inHand());
    EXPECT_EQ(PopupEnum::SHOP_POPUP, G::popwMgr->getCurrentPopupType());
    EXPECT_EQ(20, TestVillage::amountOf("gold"));
}

TEST_F(DecorationTest, AGiftBoxWaitsForItsLidAndForTheServer) {
    // The box may be replaced only after both the end of its animation and a usable answer, so
    // both orders are tried.
    for (const bool isServerFirst : {true, false}) {
        const Ref<Decoration> box = refCast<Decoration>(put("decoration", "box"));
        work(box);
        // The box is already opening, so a second click must not cost energy again.
        EXPECT_EQ(0, village.gainOf("energy", [&] { work(box); }));
        // An answer with an unknown id must not count as the one awaited.
        box->getBehaviour()->handleData({{"id", "no_such_thing"}});
        G::stateMgr->changeState(GameState::MOVE_MODE);
        box->onClick();
        EXPECT_FALSE(AbstractPlacementBehaviour::inHand()) << "the server's answer would miss it";
        G::stateMgr->switchToNormalMode();

        const auto answer = [&] { box->getBehaviour()->handleData({{"id", "bench"}}); };
        isServerFirst ? answer() : box->getClip()->dispatch(lumencore::Clip::ANIMATION_FINISHED);
        village.pass(0.2);
        EXPECT_FALSE(box->destroyed());
        isServerFirst ? village.pass(3) : answer();  // a lid that nobody sees does not move
        village.pass(0.2);
        EXPECT_TRUE(box->destroyed());
        EXPECT_EQ("bench", G::getTile(3, 3)->collider->id);
        // Frees the tile for the box of the next turn.
        G::getTile(3, 3)->collider->destroy();
    }
}

}  // namespace
