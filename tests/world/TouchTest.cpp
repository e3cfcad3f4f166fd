/*
 * Feeds raw touches, wheel turns and key presses into the game and checks what becomes of them: a
 * tap, a drag of the map, a zoom or a step of the object in hand. Touches go through the fixture's
 * Input to the stage, and village.frame() then lets the game act on them. Results are read from
 * the camera, from the count of stage clicks and from the Stone, which records how it is moved.
 * Coordinates are those of the screen, and the camera starts at the same centre for each test.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/Layers.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "platform/run/WheelPinch.h"
#include "platform/stage/Input.h"
#include "platform/stage/WheelEvent.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/input/UserInputManager.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/AbstractPlacementBehaviour.h"

using namespace fern;

namespace {

struct Stone : WorldObject {
    std::string_view getClassName() const override { return "Stone"; }
    // Keeps the grip of the latest step. An empty one means that the object was not held at a
    // point when it moved.
    void duringMovement(std::optional<Point> grip) override {
        ++steps;
        lastGrip = grip;
    }

    int steps = 0;
    std::optional<Point> lastGrip;
};

struct TouchTest : testing::Test {
    TouchTest() {
        // This flag is static and outlives the fixture, so the destructor has to take it back.
        Main::gameStarted = true;
        Tutorial::setCompletedValue("completed");
        G::inputMgr->init();
        G::inputMgr->onStageClick.add(unowned([this] { ++taps; }));
        G::camera->setCenterPosition(2800, 1800);
    }
    ~TouchTest() override { Main::gameStarted = false; }

    static Ref<Stone> liftStone() {
        const auto stone = make<Stone>();
        stone->addToMap(12, 14);
        stone->startMovePlaced();
        return stone;
    }
    // Moves in equal steps with a frame after each and ends exactly on toX: from 500 to 516 in ten
    // frames is 1.6 at a time. The finger stays down, so the caller decides where it is lifted.
    void drag(double fromX, double toX, double y, int frames = 10) {
        input.touchDown(1, fromX, y);
        for (int i = 1; i <= frames; ++i) {
            input.touchMove(1, fromX + (toX - fromX) * i / frames, y);
            village.frame();
        }
    }

    // Members are built in this order and destroyed in reverse. The application has to stand
    // before the village, and the input needs the stage that exists by then.
    Ref<platform::Application> application =
        platform::Application::start({.width = 64, .height = 64, .offscreen = true});
    TestVillage village;
    platform::Input input{G::stage};
    int taps = 0;
};

}  // namespace

TEST_F(TouchTest, TheMapFollowsTheFinger) {
    // Remembers the point of the world under the finger. It has to be under the finger still after
    // 70 steps of about 5.24 pixels, so fractions must not get lost on the way.
    const Point touched = TransformationUtil::stageToWorld({700, 400});
    drag(700, 333.5, 400, 70);  // fractions of pixels in every frame
    const Point now = TransformationUtil::stageToWorld({333.5, 400});
    EXPECT_NEAR(touched.x, now.x, 1.5);
    EXPECT_NEAR(touched.y, now.y, 1.5);

    drag(300, -10, 400);  // off the screen, the finger has let go
    const Point center = G::camera->getCenterPosition();
    input.touchMove(1, 500, 400);
    village.frame();
    EXPECT_EQ(center, G::camera->getCenterPosition());
    input.touchUp(1, 500, 400);
    EXPECT_EQ(0, taps);
}

// No frame runs between touch and release, so the release itself has to bring the map up to date.
// The whole way from 700 to 500 counts, which is 200 pixels divided by the zoom.
TEST_F(TouchTest, AFlickWithinOneFrameMovesTheMap) {
    const double before = G::camera->getCenterPosition().x;
    input.touchDown(1, 700, 400);
    input.touchMove(1, 650, 400);
    input.touchUp(1, 500, 400);
    EXPECT_NEAR(before + 200 / G::camera->currentZoom(), G::camera->getCenterPosition().x, 0.01);
    EXPECT_EQ(0, taps);
}

TEST_F(TouchTest, ADragIsNoTap) {
    // Up to 15 pixels a touch is still a tap, and from 16 on it is a drag.
    for (const auto& [way, expected] : {std::pair{0, 1}, {15, 1}, {16, 0}, {200, 0}}) {
        taps = 0;
        drag(500, 500 + way, 400);
        EXPECT_EQ(expected == 0, G::inputMgr->mouseMoved()) << "and what is being placed stays where it is";
        input.touchUp(1, 500 + way, 400);
        village.frame();
        EXPECT_EQ(expected, taps) << way;
    }
}

TEST_F(TouchTest, BetweenTwoVillagesOnlyWindowsHearTaps) {
    // Returns the running total of taps, not the result of this one touch.
    const auto tap = [&] {
        village.pass(1);
        input.touchDown(1, 500, 400);
        input.touchUp(1, 500, 400);
        return taps;
    };
    G::main->endVillage();
    EXPECT_EQ(0, tap());
    G::popwMgr->addNotice(PopupEnum::RELOAD_POPUP);
    EXPECT_EQ(1, tap());
}

TEST_F(TouchTest, TwoFingersZoom) {
    const Point center = G::camera->getCenterPosition();
    input.touchDown(1, 500, 400);
    input.touchDown(2, 600, 400);
    // The fingers come closer, from 100 to 80 pixels apart, and the zoom must still be exactly 1.
    input.touchMove(2, 580, 400);
    EXPECT_EQ(1.0, G::camera->currentZoom());
    input.touchUp(2, 580, 400);
    input.touchMove(1, 300, 400);
    village.frame();
    EXPECT_EQ(center, G::camera->getCenterPosition());  // one finger of a pinch does not move the map
    input.touchUp(1, 300, 400);
    EXPECT_EQ(0, taps);
    EXPECT_FALSE(G::inputMgr->isZooming());

    // A third finger holds the zoom, and leaves without a jump.
    for (int finger = 1; finger <= 3; ++finger) input.touchDown(finger, 400 + 100 * finger, 400);
    // With three fingers down this long move changes nothing. When the first finger leaves, the
    // other two are 200 apart, and that has to become the new measure: the next pixel makes 201, a
    // change of half a percent.
    input.touchMove(2, 900, 400);
    input.touchUp(1, 500, 400);
    input.touchMove(2, 901, 400);
    EXPECT_NEAR(1, G::camera->currentZoom(), 0.02);
    input.touchUp(2, 901, 400);
    input.touchUp(3, 700, 400);
    EXPECT_EQ(0, taps);

    input.touchDown(1, 500, 400);
    input.touchDown(2, 500, 400);
    // The distance at the start is zero, so there is no ratio to zoom by.
    input.touchMove(2, 900, 400);
    EXPECT_EQ(1.0, G::camera->currentZoom());  // they began at one place
    input.liftAll();                           // without taps, as when the application leaves
    village.frame();
    EXPECT_FALSE(G::inputMgr->isZooming());
    input.touchDown(1, 500, 400);
    input.touchUp(1, 500, 400);
    EXPECT_EQ(1, taps);
}

TEST_F(TouchTest, TheWheelZoomsOnlyAsFarAsTheMapRests) {
    // The second round starts where the first one ended, at the resting zoom of the other
    // direction, and so there is room to turn again.
    for (const double notches : {-9.0, 9.0}) {
        platform::WheelPinch wheel;
        const auto turn = [&] { return G::stage->dispatchEvent(*make<platform::WheelEvent>(notches)); };
        ASSERT_TRUE(turn());
        wheel.turn(input, notches, 500, 400);
        for (int i = 0; i < 30; ++i) {
            wheel.advance(input);
            village.frame();
        }
        EXPECT_NEAR(G::camera->restingZoom(notches), G::camera->currentZoom(), 0.006);
        // The same event is answered differently once the zoom has come to rest: there is nowhere
        // further to go in this direction.
        EXPECT_FALSE(turn());
    }

    input.touchDown(1, 450, 400);
    input.touchDown(2, 550, 400);
    input.touchMove(2, 455, 400);
    EXPECT_LT(G::camera->currentZoom(), G::camera->restingZoom(0) - 0.05);  // fingers go on
}

TEST_F(TouchTest, ATapBesideAnObjectReachesIt) {
    const auto stone = make<Stone>();
    stone->addToMap(12, 14);
    int touches = 0;
    stone->node->addListener("touchTap", unowned([&] { ++touches; }));
    // One tap falls on the stone's own tile and one on the tile in the next column. Together they
    // must touch the stone once.
    for (const int column : {12, 13}) {
        const Point place = TransformationUtil::tileCoordsToStage({14, column});
        input.touchDown(1, place.x, place.y);
        input.touchUp(1, place.x, place.y);
    }
    EXPECT_EQ(1, touches);
}

TEST_F(TouchTest, TheViewScrollsAtTheEdgesWhileAnObjectIsDragged) {
    const Ref<Stone> stone = liftStone();
    // At the right edge the camera moves by 30 in a frame, at the left edge by 28 the other way,
    // and in the middle it stands still.
    for (const auto& [x, speed] : {std::pair{1024, 30}, {0, -28}, {512, 0}}) {
        drag(600, 500, 384, 1);
        stone->node->dispatch("touchBegin");
        // Read after the first drag, which moves the map itself, so that just the scrolling is
        // measured.
        const double before = G::camera->getCenterPosition().x;
        input.touchMove(1, x, 384);
        village.frame();
        EXPECT_EQ(speed, G::camera->getCenterPosition().x - before);
        input.touchUp(1, x, 384);
        village.frame();
    }
    EXPECT_EQ(6, stone->steps);  // in each frame, and where it is let go
}

TEST_F(TouchTest, ATapAfterAPinchMovesAnObjectRightThere) {
    const Ref<Stone> stone = liftStone();
    input.touchDown(1, 500, 400);
    stone->node->dispatch("touchBegin");
    input.liftAll();
    village.frame();
    input.touchDown(1, 300, 400);
    // Puts in a value that the release has to replace. Without it the check below would also pass
    // if the stone were not moved at all.
    stone->lastGrip = Point();
    input.touchUp(1, 300, 400);
    EXPECT_FALSE(stone->lastGrip);
}

TEST_F(TouchTest, OnlyAPinchLoosensTheGrip) {
    const Ref<Stone> stone = liftStone();
    input.touchDown(1, 500, 400);
    stone->node->dispatch("touchBegin");
    // The second finger goes down and up without moving, which is no pinch, so the first one keeps
    // its hold.
    input.touchDown(2, 300, 400);
    input.touchUp(2, 300, 400);
    village.frame();
    // Cleared so that the grip found below must come from the move that follows.
    stone->lastGrip.reset();
    input.touchMove(1, 520, 400);
    village.frame();
    EXPECT_TRUE(stone->lastGrip);

    input.touchDown(2, 300, 400);
    // The fingers stand 220 apart and move to 270. After this pinch the finger that is left moves
    // the stone no more, not even when it is lifted.
    input.touchMove(2, 250, 400);
    input.touchUp(2, 250, 400);
    stone->steps = 0;
    input.touchMove(1, 540, 400);
    village.frame();
    input.touchUp(1, 540, 400);
    EXPECT_EQ(0, stone->steps);
}

TEST_F(TouchTest, ALongPressShowsThatSomethingIsComing) {
    WorldObject::editModeSwitcher->setWaitTime(2);
    WorldObject::editModeSwitcher->startWait(make<Stone>());
    // Of a wait of 2, first 0.3 and then 0.8 in all have passed. The sign appears between the two,
    // long before the wait is over.
    village.pass(0.3);
    EXPECT_EQ(0, G::layers->textLayer->numChildren()) << "it may still be a tap";
    village.pass(0.5);
    EXPECT_EQ(1, G::layers->textLayer->numChildren());
    WorldObject::editModeSwitcher->stopWait();
    EXPECT_EQ(0, G::layers->textLayer->numChildren());
}

TEST_F(TouchTest, ALongPressThatIsRefusedMovesNothing) {
    const auto stone = make<Stone>();
    WorldObject::editModeSwitcher->setWaitTime(1);
    WorldObject::editModeSwitcher->startWait(stone);
    // Longer than the wait of 1, so the press has run its course and still puts nothing in the
    // hand.
    village.pass(2);
    EXPECT_FALSE(AbstractPlacementBehaviour::inHand());
}

TEST_F(TouchTest, TheBackKeyClosesWhatListensOrAsks) {
    int closed = 0;
    // Kept in a variable because the same callback is needed again to remove it.
    const Callback<> close = unowned([&] { ++closed; });
    G::inputMgr->backSignal.add(close);
    application->pressKey(platform::KeyEvent::back);
    EXPECT_EQ(1, closed);
    EXPECT_FALSE(platform::Device::instance().isDialogOpen());

    // With no listener left the key opens the question whether to leave, and the application goes
    // on until it is answered.
    G::inputMgr->backSignal.remove(close);
    application->pressKey(platform::KeyEvent::back);
    village.frame();
    EXPECT_TRUE(platform::Device::instance().isDialogOpen());
    EXPECT_FALSE(application->isExiting());
}
