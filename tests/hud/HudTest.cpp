/*
 * Checks what the player sees of the HUD: the texts of the counters, the elements that stand on
 * screen in each mode tried here, the quest column and the places that ribbons find. The tests
 * change the shared player or game state and let time pass, because elements slide in and out;
 * their position tells whether they are shown. Where the HUD must already be in place, the end of
 * loading is dispatched first, since that starts its first appearance.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/bottom/MobileSpecialOfferIndicator.h"
#include "hud/buttons/MobileHudAnimatedButton.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "hud/ribbons/RibbonRoom.h"
#include "hud/top/MobileBasicElementHud.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "lumencore/clips/Clip.h"
#include "platform/io/Formats.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "tests/support/Allocations.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"

namespace fern {
namespace {

constexpr int screenHeight = 768;

struct Hud : testing::Test {
    explicit Hud(const char* content = "{}")
        : village({.content = readJson(content), .texts = {{6727, "%p{0}m"}, {6728, "%p{0}s"}}}) {}

    void finishLoading() {
        G::main->loadingBarCompleted.dispatch();
        village.pass(2);
    }
    static std::string labelOf(const char* counter) {
        return refCast<IText>(G::gui->topPanel->topPanelElements.at(counter)->labels->children().back())->text();
    }
    // Of a mode with a strip: the strip, the close button, the left element.
    static GUIContainer& partOf(MobileMode::Id mode, int index) {
        // Child 0 of the panel is not a mode, so the mode with id n is child n + 1. This holds as
        // long as the modes are added in the order of their ids.
        return *G::gui->bottomPanel->getChildAt(1 + mode)->getChildAt(index);
    }
    // Elements leave to the left or downwards, so the left edge and the bottom are tested and the
    // other two sides are not.
    static bool isIn(const GUIContainer& element) { return element.x() > 0 && element.y() < screenHeight; }

    TestVillage village;
    // Both references are read from the global GUI, so they have to stand after the village that
    // sets it up.
    const Ref<MobileBottomPanel> panel = G::gui->bottomPanel;
    const Ref<MobileNormalMode> normal = panel->normalMode;
};

TEST_F(Hud, EnergyIsAFractionOrACountdown) {
    // 125 seconds are 2 * 60 + 5, which the third case shows as "2m 5s " by means of the two
    // patterns given to the village.
    G::energyUtil->nextEnergyReplenish = G::timeMgr->getCurrentTime() + 125;
    const struct {
        int energy, most;
        const char* label;
    } cases[] = {{12, 30, "12/30"}, {1000, 1000, "1000/1000"}, {0, 30, "2m 5s "}, {35, 30, "35/30"}};
    for (const auto& [energy, most, label] : cases) {
        G::player->setCharacteristic("energy", energy);
        G::player->setCharacteristic("max_energy", most);
        EXPECT_EQ(label, labelOf("energy"));
    }
    // The third case started a countdown. If it still ran, it would write over the fraction within
    // these two seconds.
    village.pass(2);
    EXPECT_EQ("35/30", labelOf("energy")) << "the countdown has stopped";

    G::player->setCharacteristic("energy", 3);
    G::stateMgr->activateFriendVisitMode();
    // With a friend the label counts against 5, although max_energy is still 30 from the last
    // case.
    EXPECT_EQ("3/5", labelOf("energy"));
    G::player->setCharacteristic("energy", 10);
    EXPECT_EQ("10/5", labelOf("energy"));
}

TEST_F(Hud, ASwitchEndsTheFirstAppearanceAndEveryEarlierSwitch) {
    G::main->loadingBarCompleted.dispatch();
    village.pass(0.3);
    panel->activateMagicWandMode();
    village.pass(0.2);
    // By now the first appearance and the switch to the wand are both unfinished. If either went
    // on, it would bring elements of its own mode back over the build mode, which the positions
    // below would show.
    G::stateMgr->activateBuildMode();
    village.pass(0.6);
    EXPECT_FALSE(partOf(MobileMode::EDIT_MODE, 0).parent()->mouseEnabled()) << "the clouds are still leaving";
    village.pass(2);
    EXPECT_TRUE(partOf(MobileMode::EDIT_MODE, 0).parent()->mouseEnabled());
    EXPECT_TRUE(isIn(partOf(MobileMode::EDIT_MODE, 0)));
    EXPECT_FALSE(isIn(*normal->moreGamesButton));
    EXPECT_FALSE(isIn(*normal->questPanel));

    G::stateMgr->activateFriendVisitMode();
    village.pass(1);
    EXPECT_TRUE(isIn(*normal->questPanel)) << "quests go along to friends";
    EXPECT_FALSE(isIn(*normal->shopButton));
}

TEST_F(Hud, NoWandsLeftEndOnlyTheModeOfTheWand) {
    finishLoading();
    G::stateMgr->activateBuildMode();
    village.pass(1);
    G::player->setCharacteristic("mana", 0);
    EXPECT_TRUE(G::stateMgr->isInBuildMode());

    panel->activateMagicWandMode();
    village.pass(1);
    G::player->setCharacteristic("mana", 0);
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
}

struct HudWithLocks : Hud {
    HudWithLocks()
        : Hud(R"({"c_locks": [
              {"id": "a", "object_id": "move_button", "lock_type": "full", "unlock_requirements": [{"type": "level", "param": 5}]}]})") {
    }
};

TEST_F(HudWithLocks, TheStripLeavesWhenMovingIsRefused) {
    ASSERT_TRUE(G::unlockMgr->checkIfFullyLocked("move_button"));
    finishLoading();
    G::stateMgr->activateBuildMode();
    village.pass(1);
    // Child 2 is the left element of the strip and holds the button that the lock refuses. The tap
    // must lead out of build mode instead of leaving the player in a mode without use.
    partOf(MobileMode::EDIT_MODE, 2).getChildAt(1)->node->dispatch("touchTap");
    village.pass(1);
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
    EXPECT_FALSE(isIn(partOf(MobileMode::EDIT_MODE, 0)));

    G::stateMgr->activateBuildMode();
    village.pass(1);
    EXPECT_TRUE(isIn(partOf(MobileMode::EDIT_MODE, 0)));
}

TEST_F(Hud, TheTutorialRevealsItPieceByPieceAndOffersNoWayOut) {
    Tutorial::setCompletedValue(Value::list());
    finishLoading();
    for (const char* id : {"shop", "offer_indicator", "top_panel"}) normal->addElement(id);
    // Three ids were added but two became children here. Adding alone does not bring them on
    // screen either; that is left to showModeAtTutorial().
    EXPECT_EQ(2, normal->numChildren());
    EXPECT_FALSE(isIn(*normal->shopButton));
    EXPECT_FALSE(isIn(*normal->offerIndicator));
    normal->showModeAtTutorial();
    village.pass(0.3);
    EXPECT_TRUE(isIn(*normal->shopButton));

    panel->enableButton("weeds_notification");
    EXPECT_TRUE(normal->questPanel->mouseEnabled());
    EXPECT_FALSE(normal->shopButton->mouseEnabled());

    G::stateMgr->activateBuildMode();
    village.pass(1);
    EXPECT_TRUE(isIn(partOf(MobileMode::EDIT_MODE, 0)));
    EXPECT_FALSE(isIn(partOf(MobileMode::EDIT_MODE, 1)));

    // A village from elsewhere has the tutorial behind it.
    G::c2s->gameWillReload.dispatch();
    Tutorial::setCompletedValue("completed");
    finishLoading();
    EXPECT_TRUE(isIn(*normal->stashButton));
}

TEST_F(Hud, TheColumnShowsTheNewestQuestsFirst) {
    MobileNotificationPanel& column = *G::gui->notificationPanel;
    std::vector<Ref<AbstractNotification>> icons;
    for (int i = 0; i < 9; ++i) icons.push_back(column.addNotification(std::to_string(i), "wheat", {}));
    const auto seen = [&] {
        std::string ids;
        for (const auto& icon : column.notificationVector())
            if (icon->visible() && icon->alpha() > 0) ids += icon->questId;
        return ids;
    };
    EXPECT_EQ("45678", seen());
    EXPECT_EQ(0, icons[8]->y());
    // The chapter icon takes one of the five places, so "4" has to go. When 7 is destroyed below,
    // a place is free and "4" returns; the string runs from old to new, as the vector does.
    column.updateChapterNotification();
    EXPECT_EQ("5678", seen());
    icons[7]->destroy();
    EXPECT_EQ("4568", seen());

    G::c2s->gameWillReload.dispatch();
    icons[8]->destroy();
    EXPECT_EQ("", seen());
}

TEST_F(Hud, MoreGamesRestsAfterAnAnswerInsideTheCall) {
    lumencore::Node& node = *normal->moreGamesButton->getChildAt(0)->node;
    const auto clip = refCast<lumencore::Clip>(node.getRenderable(0));
    const auto* rest = clip->animationData();
    node.dispatch("touchTap");
    // No time passes between the tap and this event, so the clip has to be back at its resting
    // data when the dispatch returns. The pointers are compared, not the contents.
    clip->dispatch(lumencore::Clip::ANIMATION_FINISHED);
    EXPECT_EQ(rest, clip->animationData());
}

TEST_F(Hud, ShakingAllocatesNothing) {
    finishLoading();
    const auto allocationsInTwoSeconds = [&] {
        // The first second is left out of the count, so that what is allocated once at the start
        // of the shaking does not weigh on the steady state.
        village.pass(1);
        const int before = allocations;
        village.pass(2);
        return allocations - before;
    };
    const int atRest = allocationsInTwoSeconds();
    panel->inventorySlider->updateAchievementsCount();
    EXPECT_LE(allocationsInTwoSeconds(), atRest);
}

TEST_F(Hud, ARibbonIsClearOfThePanelsAndOfItsThing) {
    // What the panels leave free: x from 108 to 966 and y from 60 to 623. Ribbons have to end up
    // inside it.
    const Rectangle clear{108, 60, 1024 - 108 - 58, screenHeight - 60 - 145};
    const auto onScreen = [](const Rectangle& box) {
        const Point from = TransformationUtil::worldToStage({box.x, box.y});
        const Point to = TransformationUtil::worldToStage({box.right(), box.bottom()});
        return Rectangle{from.x, from.y, to.x - from.x, to.y - from.y};
    };
    for (int x = 0; x <= 1024; x += 64)
        for (int y = 0; y <= screenHeight; y += 64) {
            const Point foot = TransformationUtil::stageToWorld({double(x), double(y)});
            const Rectangle thing{foot.x - 60, foot.y - 100, 120, 100}, strip{foot.x - 80, foot.y + 10, 160, 70};
            const Point way = RibbonRoom(thing).wayBeside(strip);
            const Rectangle place{strip.x + way.x, strip.y + way.y, strip.width, strip.height};
            EXPECT_FALSE(place.intersects(thing)) << x << ", " << y;
            // The union equals the clear area exactly when the ribbon lies wholly within it.
            EXPECT_EQ(clear, clear.united(onScreen(place))) << x << ", " << y;

            const Rectangle workBar{foot.x - 60, foot.y - 180, 140, 56};
            const Point wayWithBar = RibbonRoom(thing, workBar).wayBeside(strip);
            EXPECT_FALSE(workBar.intersects({strip.x + wayWithBar.x, strip.y + wayWithBar.y, 160, 70}))
                << x << ", " << y;
        }

    // A wide bar over a small thing does not keep the strip away from that.
    const Point foot = TransformationUtil::stageToWorld({500, screenHeight - 160.0});
    const Rectangle bush{foot.x - 30, foot.y - 40, 60, 40}, workBar{foot.x - 100, foot.y - 160, 200, 60};
    const Point way = RibbonRoom(bush, workBar).wayBeside({foot.x - 80, foot.y + 10, 160, 70});
    // Half the strip and half the bush, 80 + 30, is the shortest way aside. Keeping clear of the
    // bar over its whole width would take 80 + 100 = 180.
    EXPECT_NEAR(110, std::abs(way.x), 0.01);

    // What has left the screen is not called back by its buttons.
    const Point away = TransformationUtil::stageToWorld({-900, 300});
    const Rectangle strip{away.x - 80, away.y + 10, 160, 70};
    // Starts near x = -980. If it were fitted into the clear area like the others, it would land
    // at 108 or beyond.
    EXPECT_LT(onScreen(strip).x + RibbonRoom({away.x - 60, away.y - 100, 120, 100}).wayBeside(strip).x, -500);
}

}  // namespace
}  // namespace fern
