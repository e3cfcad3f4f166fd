/*
 * Puts texts, clips, windows and grids on the display list and checks their look and their end:
 * what a widget holds back until it is on the stage, what it hands on when it is replaced, and
 * that closing takes effect once. Each test builds a TestVillage first, as the stage, assets and
 * popups are reached through G. Clicks are dispatched straight to a child, without a position.
 */
#include <gmock/gmock.h>

#include "core/G.h"
#include "gui/display/GridContainer.h"
#include "gui/display/PopupWindow.h"
#include "gui/display/ThrobberNew.h"
#include "gui/display/VekButtonNew.h"
#include "gui/display/VekTextFieldNew.h"
#include "gui/display/XButton.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/AssetManager.h"
#include "platform/io/Formats.h"
#include "platform/stage/Stage.h"
#include "platform/stage/Symbols.h"
#include "tests/support/TestVillage.h"

namespace fern {
namespace {

using platform::Sprite;
using platform::TimelineClip;

Ref<TimelineClip> clipOf(std::size_t frames) { return make<TimelineClip>(std::vector<TimelineClip::Frame>(frames)); }

TEST(DisplayText, WaitsForTheStageAndResolvesItsMarkers) {
    TestVillage village;
    const auto text = make<VekTextFieldNew>("hint_1", 400, 40, "first");
    text->setText("%p{1} %bpays%b %i{../gold} %p{0} %p{2}", {"a@b", 5});
    EXPECT_EQ("", text->text());
    G::stage->addChild(text);
    // %p{2} finds no argument and stays as written, behind a "!". The blanks before the 5 make
    // room for the picture, child 1, which stands to the right of character 8, the blank after
    // "pays".
    EXPECT_EQ("a@b pays     5 !%p{2}", text->text());
    ASSERT_EQ(2, text->childCount());
    EXPECT_GT(text->childAt(1)->x(), text->label->characterBounds(8).x);

    const double size = text->label->format().size;
    text->setText(std::string(600, 'w'));
    text->setText("short");
    // A text that was shrunk to fit leaves its smaller size to the shorter one after it. The
    // picture of the earlier text is gone, so one child remains.
    EXPECT_LT(text->label->format().size, size);
    EXPECT_EQ(1, text->childCount());
}

TEST(DisplayClips, PlayTogether) {
    TestVillage village;
    const auto holder = make<VekMovieClip>();
    const auto still = clipOf(1), moving = clipOf(3);
    const auto sprite = make<Sprite>();
    still->addChild(moving);
    sprite->addChild(still);
    holder->addChild(sprite);
    holder->gotoAndStopAll(2);
    village.frame();
    // A clip of one frame is left out, yet the search goes on below it: still is missing, and
    // moving, its child, is found.
    EXPECT_THAT(holder->movieClips(), testing::ElementsAre(moving));
    EXPECT_EQ(2, holder->maxCurrentFrame());
    holder->removeChild(sprite.get());
    EXPECT_EQ(0, holder->maxTotalFrames());
}

TEST(DisplayClips, AStandInGivesItsPlaceAndListenersToItsSymbol) {
    TestVillage village;
    const auto standIn = refCast<ThrobberNew>(G::assetMgr->getAsset("late_symbol"));
    const auto parent = make<Sprite>();
    int clicks = 0;
    parent->addChild(standIn);
    parent->addChild(make<Sprite>());
    standIn->setX(7);
    standIn->listeners.add({"click", unowned([&] { ++clicks; })});
    standIn->dispatchEvent("click");

    platform::Symbols::add("late_symbol", [] { return clipOf(2); });
    standIn->updateAsset();
    parent->childAt(0)->dispatchEvent("click");
    EXPECT_EQ(1, clicks);
    EXPECT_EQ(7, parent->childAt(0)->x());
    EXPECT_TRUE(standIn->isDestroyed());
}

TEST(DisplayWindow, IsClosedByItsButtonsAndDestroyedOnce) {
    struct Window : PopupWindow {
        Window() : PopupWindow("Window") {
            addChild(make<XButton>("chapter", bind(this, &Window::handleClose)));
            addChild(make<VekButtonNew>("ok", "button_green", "Yes", bind(this, &Window::handleClose)));
        }
    };
    TestVillage village;
    // Child 0 comes from the base class, so the buttons added in the constructor are 1 and 2.
    for (const int button : {1, 2}) {
        const auto window = make<Window>();
        int ends = 0;
        window->removed.add(unowned([&] { ++ends; }));
        G::stage->addChild(window);
        window->childAt(button)->dispatchEvent("click");
        village.pass(0.5);
        EXPECT_FALSE(window->parent());
        window->destroy();
        EXPECT_EQ(1, ends);
    }
}

TEST(DisplayGrid, ShowsAPageAtATime) {
    TestVillage village;
    const auto grid = make<GridContainer>(2, 2, 40, 85);
    const auto previous = make<Sprite>(), next = make<Sprite>();
    GridContainer::Slots slots;
    while (slots.size() < 7) slots.push_back(make<Sprite>());
    grid->setSideButtons(previous, next);
    grid->showSlots(slots);
    EXPECT_FALSE(previous->visible());
    // Two by two makes pages of four, 0 to 3 and then 4 to 6. On the second page, 5 stands on the
    // right of the top row and 6 begins the row below.
    next->dispatchEvent("click");
    EXPECT_FALSE(slots[3]->parent());
    EXPECT_EQ(100, slots[5]->x());
    EXPECT_EQ(50, slots[6]->y());
    EXPECT_TRUE(previous->visible() && !next->visible());
}

TEST(News, ReportsTheTickedBoardsOnceWhenItCloses) {
    TestVillage village({.content = readJson(R"({"c_news": [{"id": "a", "type": "technical"}]})")});
    // Two taps tick the box and clear it again, so the first window has nothing to report, while
    // one tap leaves the tick. Removing a window twice must not report twice, which makes one
    // request in the end.
    for (const std::size_t taps : {2u, 1u}) {
        const auto window = G::popwMgr->addPopup(PopupEnum::NEWS_POPUP, {"technical", Value::list({"a"})});
        village.pass(1);
        for (const auto& widget : GUIContainer::all())
            for (std::size_t tap = 0; tap < taps && widget->containerId == "not_again"; ++tap)
                widget->node->dispatch("touchTap", *make<lumencore::NodeTouchEvent>(widget->node, "touchTap", 0, 0));
        window->remove();
        window->remove();
        village.pass(1);
    }
    ASSERT_EQ(1u, village.requests().size());
    EXPECT_EQ(R"({"boards_list":["a"],"boards_type":"technical"})", writeJson(village.requests()[0]["data"]));
}

}  // namespace
}  // namespace fern
