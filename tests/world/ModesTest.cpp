/*
 * Drives the game through its modes and checks what taps, windows, glows, signs and ribbons do in
 * each. The fixture puts one barn on the map of a village with an idle GPU and gives the player 7
 * mana; beginWait adds a timed state for the tests that need one. Modes are changed through the
 * shared game state, which also holds back windows and restores the layers when a mode ends. A
 * friend visit resists changes until leaveVillage is called, so tests that go through several
 * modes call it in between.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/MobileGUI.h"
#include "hud/ribbons/HudRibbon.h"
#include "hud/ribbons/PricedRibbonButton.h"
#include "lumencore/Device.h"
#include "media/Layers.h"
#include "platform/io/Formats.h"
#include "tests/support/IdleGpu.h"
#include "tests/world/TestObject.h"
#include "world/camera/Camera.h"
#include "world/effects/TapDust.h"
#include "world/GameState.h"

using namespace fern;

namespace {

Value cost(const char* resource, int amount) { return Value::list({resource, amount}); }

struct ModesTest : testing::Test {
    // The members are already complete here, so the context is requested and a frame drawn before
    // the barn goes on the map.
    ModesTest() {
        G::device->requestContext3d();
        village.frame();
        G::player->setCharacteristic("mana", 7);
        barn->addToMap(7, 5);
    }
    // From working to done takes 10 seconds by itself. The tests of the wand and of the countdown
    // rely on that length.
    void beginWait() {
        barn->dfa = make<DFA>(std::vector<std::string>{"working", "done"});
        barn->dfa->addTransition("work", "working", "done", 10).addTransition("collect", "done", "working", 0);
        barn->dfa->changeState("working");
    }

    // Declared before the village, which is built from it, and the barn comes after the village.
    // Members are made in this order and destroyed in reverse, so the village outlives the
    // fixture's hold on the barn.
    const Value content = readJson(R"({
        "c_buildings": [{"id": "barn"}],
        "c_resources": [{"id": "mana"}, {"id": "energy"}],
        "c_state_change": [{"id": "hurry", "target_type": "building", "target_state": "done",
                            "resource_cost": [["mana", 1]]}],
        "c_parameters": [{"id": "wand_mode_default_changes", "value": [["building", ["hurry"]]]}]})");
    TestVillage village{{.content = content, .gpu = make<IdleGpu>()}};  // particles need one
    const Ref<TestObject> barn = make<TestObject>();
};

}  // namespace

TEST_F(ModesTest, TheModeSaysWhatATapMeans) {
    const struct {
        GameState::Mode mode;
        int energy, actions, helps;
    } cases[] = {{GameState::NORMAL_MODE, 0, 1, 0},       {GameState::MOVE_MODE, 0, 1, 0},
                 {GameState::BUILD_MODE, 0, 0, 0},        {GameState::PLACE_FROM_STASH_MODE, 0, 0, 0},
                 {GameState::PLANT_MODE, 0, 0, 0},        {GameState::FRIEND_VISIT_MODE, 1, 0, 1},
                 {GameState::FRIEND_VISIT_MODE, 0, 0, 0}, {GameState::NORMAL_MODE, 0, 1, 0}};
    for (const auto& [mode, energy, actions, helps] : cases) {
        barn->actions = barn->helps = 0;
        // Without this the rows after a visit would still run in the visit mode, as changeState
        // alone does not end it.
        G::stateMgr->leaveVillage();
        G::stateMgr->changeState(mode);
        G::player->setCharacteristic("energy", energy);
        barn->hudIndicator->node->dispatch("touchTap");  // its sign passes it on
        EXPECT_EQ(actions, barn->actions) << mode;
        EXPECT_EQ(helps, barn->helps) << mode;
    }
}

TEST_F(ModesTest, TheWandLightsAndChangesWhatItCan) {
    // The wait comes first, because the wand needs a state change to offer: hurry leads to done
    // for 1 of the 7 mana.
    beginWait();
    G::stateMgr->changeState(GameState::WAND_MODE);
    EXPECT_TRUE(barn->fxNode->parent());
    EXPECT_FALSE(barn->node->getChild(0)->touchEnabled) << "its dust takes no taps";
    barn->onClick();
    // The wand finishes the wait at once, and the tap does not count as an ordinary action as
    // well.
    EXPECT_EQ("done", barn->dfa->getCurrentState());
    EXPECT_EQ(0, barn->actions);
    G::stateMgr->switchToNormalMode();
    EXPECT_FALSE(barn->fxNode->parent());
}

TEST_F(ModesTest, PlantingTakesTheCropChosenLastAndEndsInTheNormalMode) {
    G::stateMgr->activatePlantMode("wheat", false);
    G::stateMgr->activatePlantMode("corn", false);
    EXPECT_EQ("corn", G::stateMgr->extraStateInfo()["cropId"].text());
    // The wand is not entered from planting. The request only ends the planting, and what planting
    // had locked or made deaf to taps must be free again.
    G::stateMgr->changeState(GameState::WAND_MODE);
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
    EXPECT_FALSE(G::popwMgr->getLocked());
    EXPECT_TRUE(barn->node->touchEnabled);
}

TEST_F(ModesTest, EachChangeIsToldOnce) {
    GameState& game = *G::stateMgr;
    std::vector<int> told;
    game.changed.add(unowned([&] { told.push_back(game.state()); }));
    game.activatePlantMode("wheat", false);
    // A change of crop stays within the same mode, so listeners hear nothing of it.
    game.activatePlantMode("corn", false);
    game.activateBuildMode();
    EXPECT_EQ(GameState::PLANT_MODE, game.previousState());
    game.activateBuildMode();
    game.activatePlaceFromStashMode();
    // Five calls make three reports: the second crop and the second build request are not changes
    // of mode.
    EXPECT_EQ((std::vector<int>{GameState::PLANT_MODE, GameState::BUILD_MODE, GameState::PLACE_FROM_STASH_MODE}), told);
}

TEST_F(ModesTest, OnlyLeavingTheVillageEndsAVisit) {
    GameState& game = *G::stateMgr;
    // The visit starts from the build mode, so that mode's hold on the windows must be released on
    // the way in.
    game.activateBuildMode();
    game.activateFriendVisitMode();
    // Buttons of the bottom panel are included, since they reach the modes by a path of their own.
    const std::function<void()> attempts[] = {[&] { game.switchToNormalMode(); },
                                              [&] { game.activateBuildMode(); },
                                              [&] { game.activatePlaceFromStashMode(); },
                                              [&] { game.activateMoveMode(); },
                                              [&] { game.activatePlantMode("wheat", false); },
                                              [&] { game.activateVisitMarkersMode(); },
                                              [] { G::gui->bottomPanel->activateMagicWandMode(); },
                                              [] { G::gui->bottomPanel->cancelBuild(); }};
    for (const auto& attempt : attempts) {
        attempt();
        // The difference of the addresses is the index of the attempt and names the one that
        // failed.
        EXPECT_TRUE(game.isInFriendMode()) << &attempt - attempts;
        EXPECT_FALSE(G::popwMgr->getLocked()) << &attempt - attempts;
    }
    game.leaveVillage();
    EXPECT_TRUE(game.isInNormalMode());
}

TEST_F(ModesTest, WhateverEndsAModeGivesBackWhatItTook) {
    GameState& game = *G::stateMgr;
    const std::function<void()> beginnings[] = {
        [&] { game.activateBuildMode(); }, [&] { game.activatePlaceFromStashMode(); },
        [&] { game.activatePlantMode("wheat", false); }, [&] { game.activateVisitMarkersMode(); }};
    const std::function<void()> endings[] = {[&] { game.switchToNormalMode(); },
                                             [] { G::gui->bottomPanel->cancelBuild(); },
                                             [&] { game.activateFriendVisitMode(); }};
    // The window is added while a mode is running, so it has to wait. Its appearance afterwards
    // proves that the mode let go of the windows.
    const auto addWindow = [] { G::popwMgr->addPopup(PopupEnum::CONFIRM_POPUP, {"", "?", {}, {}}); };
    for (const auto& begin : beginnings)
        for (const auto& end : endings) {
            begin();
            addWindow();
            end();
            // The two digits of the message are the beginning and the ending, so 12 means placing
            // from the stash ended by a visit.
            EXPECT_TRUE(G::popwMgr->showsWindow()) << &begin - beginnings << &end - endings;
            EXPECT_TRUE(G::layers->object->touchEnabled);
            EXPECT_TRUE(G::layers->indicator->isVisible());
            G::popwMgr->clear();
            // The third ending leaves a visit behind, which would block the next beginning.
            game.leaveVillage();
            village.pass(1);
        }

    // Going straight from one mode to the next must not open a gap in which the window slips
    // through.
    game.activatePlantMode("wheat", false);
    addWindow();
    game.activateBuildMode();
    EXPECT_FALSE(G::popwMgr->showsWindow()) << "it waits for the end of the next mode, too";
}

TEST_F(ModesTest, AGlowPulsesAndFadesButNeverEndsTheNext) {
    barn->addGlow("fx_glow", 2);
    // Still lit after 5 seconds and gone by 5.7, so the glow ends by itself within that span.
    village.pass(5);
    EXPECT_TRUE(barn->fxNode->parent());
    village.pass(0.7);
    EXPECT_FALSE(barn->fxNode->parent());

    barn->addGlow("fx_glow", 0);
    village.pass(0.4);
    // The new glow starts right after the old one is removed. Nothing left over from the old one
    // may take the new one away, and exactly one child must remain.
    barn->removeGlowAndColorTransform();
    barn->addGlow();
    village.pass(10);
    EXPECT_EQ(1, barn->fxNode->numChildren());
}

TEST_F(ModesTest, ASignThatItsOwnerHidStaysAwayAfterTheArrow) {
    BaseHudIndicator& sign = *barn->hudIndicator;
    sign.show("tooltip_gold");
    sign.hideForArrow();
    sign.recoverFromArrow();
    EXPECT_TRUE(sign.visible());
    sign.hideForArrow();
    // Hiding by the owner in the meantime outranks the arrow, so recovering must not bring the
    // sign back.
    sign.hide();
    sign.recoverFromArrow();
    EXPECT_FALSE(sign.node->isVisible());
}

TEST_F(ModesTest, ASignInSightHopsAgainAfterItsPause) {
    // Equal limits fix the pause at 5 seconds, which makes the times below predictable.
    village.setTable("c_indicator_animation", {{{"id", "tooltip_gold"}, {"min", 5}, {"max", 5}}});
    BaseHudIndicator& sign = *barn->hudIndicator;
    sign.show("tooltip_gold");
    const auto clip = refCast<lumencore::Clip>(sign.node->getRenderable(0));
    // Expects the clip to be on its hop animation when called. It switches to another one and lets
    // time pass; if the hop is back, the sign has hopped. playOnce then restores the hop for the
    // next call.
    const auto hopsWithin = [&](double seconds) {
        const auto hop = clip->animationData();
        clip->playAnimation("2");
        village.pass(seconds);
        const bool hasHopped = clip->animationData() == hop;
        sign.playOnce();
        return hasHopped;
    };
    const Point middle = G::camera->getCenterPosition();
    // A whole view width away from the centre is out of sight, where the sign must not hop.
    sign.setPosition(middle.x + G::camera->currentWidth(), middle.y);
    EXPECT_FALSE(hopsWithin(10));
    sign.setPosition(middle.x, middle.y);
    EXPECT_TRUE(hopsWithin(1.1));
    // The first hop falls within 1.1 seconds and the next follows 5 later. That is after 1.1 + 3.5
    // = 4.6 and before 4.6 + 1.6 = 6.2, whenever the first one came.
    EXPECT_FALSE(hopsWithin(3.5));
    EXPECT_TRUE(hopsWithin(1.6));
}

TEST_F(ModesTest, TheCountdownClosesWithItsWait) {
    beginWait();
    ASSERT_TRUE(barn->attemptShowingStateChangeDialog());
    village.pass(8);
    EXPECT_TRUE(HudRibbon::isAtObject(barn));
    // 8 + 3.1 = 11.1 seconds are more than the wait of 10, so the ribbon must have closed on its
    // own.
    village.pass(3.1);
    EXPECT_FALSE(HudRibbon::getCurrentRibbon());

    HudRibbon::createStateChangeRibbon(barn, content["c_state_change"]);  // over before it shows
    EXPECT_EQ(0, G::layers->ingameHudLayer->numChildren());
}

TEST_F(ModesTest, OnlyRealPricesLimitTheUsesOfAButton) {
    // Of 7 mana, 2 at a time allow 3 uses, with the rest dropped. Neither the energy nor a price
    // of 0 gold limits the number.
    EXPECT_EQ(3, PricedRibbonButton::countUses(Value::list({cost("energy", 1), cost("mana", 2), cost("gold", 0)})));
    EXPECT_FALSE(PricedRibbonButton::countUses(Value::list({cost("energy", 1)})));
}

TEST_F(ModesTest, DustDoesNotPileUp) {
    const int before = G::layers->object->numChildren();
    for (int round = 0; round < 2; ++round) {
        for (int tap = 0; tap < 9; ++tap) Burst::show<TapDust>({0, 0});
        // The ninth burst does not add a child, as no more than 8 are shown at the same time.
        EXPECT_EQ(before + 8, G::layers->object->numChildren());
        // One burst is taken away from outside. The second round must again reach exactly 8, so
        // this may not upset the count.
        G::layers->object->getChild(before)->detachFromParent();  // as when the village goes
        village.pass(3.1);
    }
}
