/*
 * Places widgets on a test screen, runs frames and checks bounds, texts, pixels and the number of
 * taps. Pictures and fonts come only after some frames, so most checks follow step(), and a check
 * before it shows what must hold while they are still loading. `taps` is shared by the callbacks
 * of a test, so its sum tells which of them were reached.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUIUnicodeTextField.h"
#include "lumencore/Device.h"
#include "media/Layers.h"
#include "platform/stage/Input.h"
#include "tests/gui/TestScreen.h"
#include "world/input/UserInputManager.h"

using namespace fern;

namespace {

constexpr std::uint32_t red = 0xff0000, blue = 0x0000ff, yellow = 0xffff00;

struct WidgetsTest : ::testing::Test, TestScreen {
    int taps = 0;
    const Callback<> count = unowned([this] { ++taps; });
};

}  // namespace

TEST_F(WidgetsTest, ImagesAreMeasuredInDesignPixels) {
    const auto image = root->addImage("dense", {100, 100});
    const auto boundsAfter = [&](const auto& change) {
        change();
        step();
        return *image->getBounds();
    };
    // 20 by 40 texels at the scales 0.5 and 2 measure 40 by 20, centred on (100, 100).
    EXPECT_EQ((Rectangle{80, 90, 40, 20}), boundsAfter([] {}));
    EXPECT_EQ(40, image->originalImageWidth());
    // Mirroring must not give a negative width: 40 times 2 is 80, from 60 to 140.
    EXPECT_EQ((Rectangle{60, 90, 80, 20}), boundsAfter([&] { image->setScaleX(-2); }));
    // The limit is applied to the original 40 by 20 and gives 20 by 10. Measured from the doubled
    // width of 80, the height would be 5.
    EXPECT_EQ(10, boundsAfter([&] { image->setMaxSize(20, 20); }).height);

    const auto meter = root->addImage("dense", {200, 100});
    // Cropping the width keeps the left edge at -20, and cropping the height keeps the lower edge
    // at 10.
    meter->cropWidth(10);
    meter->cropHeight(8);
    step();
    EXPECT_EQ((Rectangle{-20, 2, 10, 8}), meter->localBounds());
}

TEST_F(WidgetsTest, FittingDoesNotDependOnWhatWasDrawn) {
    // The two pictures take up 64 by 32. The smaller ratio counts: 128 by 48 allows 2 and 1.5, so
    // 1.5. Neither the scale 3 given here nor the one of the case before may enter into it, and
    // the first case runs before anything is drawn.
    const auto group = root->addGroup({100, 100, 3});
    group->addImage("red", {16, 16});
    group->addImage("red", {48, 16});
    const struct {
        int width, height;
        bool enlarges;
        double scale;
    } cases[] = {{32, 32, false, 0.5}, {32, 8, false, 0.25}, {128, 128, false, 1}, {128, 48, true, 1.5}};
    for (const auto& c : cases) {
        GUIUtil::scaleToFit(*group, c.width, c.height, c.enlarges);
        EXPECT_EQ(c.scale, group->scaleX());
        step(1);
    }
    const auto empty = make<GUIContainer>();
    // Without content there is no size to divide by, and the scale stays at 1.
    GUIUtil::scaleToFit(*empty, 50, 50, true);
    EXPECT_EQ(1, empty->scaleX());
}

TEST_F(WidgetsTest, AGroupFadesAndHidesAsAWhole) {
    // The blue picture lies under the button and adds 10, the button adds 1. The first tap must
    // reach only the button and the second, through the hidden group, only the picture, which
    // makes 11.
    root->addImage("blue", {150, 50})->addListener("touchTap", unowned([this] { taps += 10; }));
    const auto group = root->addGroup();
    group->addImage("red", {50, 50});
    group->addButton("ok", "push", {150, 50}, "", count);
    group->addText("hint_1", {0, 100, 100, 20}, "a", {.hAlign = IText::LEFT});
    group->setAlpha(0.5);
    step();
    EXPECT_NEAR(128, pixel(50, 50) >> 16, 1);
    EXPECT_NEAR(128, pixel(4, 105) >> 16, 1);

    tap(150, 50);
    group->setVisible(false);
    group->setMouseEnabled(true);
    tap(150, 50);
    EXPECT_EQ(11, taps);
}

TEST_F(WidgetsTest, MarkersAndEscapes) {
    // Parameters fill the markers in order of appearance, whatever number a marker has:
    // "%p{1}-%P{0}" with A and 5 gives "A-5". A marker left without a parameter stays, with "!"
    // before it, and inserted text is not searched for markers again. GUITextField turns an icon
    // into a tab, while the native field keeps its marker.
    const struct {
        const char *style, *text;
        TextParameters parameters;
        const char *shown, *shownNatively;
    } cases[] = {
        {"hint_1", "%p{1}-%P{0}-%p{2}", {"A", 5}, "A-5-!%p{2}", "A-5-!%p{2}"},
        {"hint_1", "%p{0} %p{1}", {"%p{1}", "B"}, "%p{1} B", "%p{1} B"},
        {"hint_1", R"(a\nb\t\"\)", {}, "a\nb\\t\"", "a\nb\\t\""},
        {"hint_1", "%p{0}", {R"(a\nb)"}, "a\nb", R"(a\nb)"},
        {"hint_1", "a@b %i{red}", {}, "a@b \t", "a@b %i{red}"},
        {"viniette", "a%i{red}%p{0}%i{}", {"b"}, "A\tB%I{}", "A%I{RED}B%I{}"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.shown, make<GUITextField>(c.style, 300, 50, c.text, c.parameters)->text());
        const auto native = make<GUIUnicodeTextField>(c.style, 300, 50);
        native->setMultiline(true);
        native->setText(c.text, c.parameters);
        EXPECT_EQ(c.shownNatively, native->text());
    }
    EXPECT_TRUE(village.takeReports().empty());
    const auto plain = make<GUITextField>("unheard_of", 10, 10);
    EXPECT_EQ(std::vector<std::string>{"missing_text_style"}, village.takeReports());
}

TEST_F(WidgetsTest, IconsAndTheLineFollowTheLetters) {
    const auto field = root->addText("hint_1", {0, 0, 100, 20}, "ab%i{blue}c", {.hAlign = IText::LEFT});
    step();  // the font comes only now
    const Ref<GUIContainer> icon = field->getChildAt(0);
    // Letters are 10 apart, so the icon's place runs from 20 to 30 and its middle is 25. The scale
    // 0.25 brings the picture from 32 to 8.
    EXPECT_EQ(25, icon->x());
    EXPECT_EQ(5, icon->y());
    EXPECT_EQ(0.25, icon->scaleX());
    EXPECT_EQ(40, field->getProperTextWidth());

    field->setText("a%i{blue}");
    // The same icon object is moved and not made anew.
    EXPECT_EQ(icon, field->getChildAt(0));
    EXPECT_EQ(15, icon->x());

    // The line is asked for while there is no text. It must add no child yet, and appear with the
    // next text, reaching a little beyond its 20 units.
    field->setText("");
    field->strikeThrough();
    EXPECT_EQ(0, field->numChildren());
    field->setText("ab");
    step();
    EXPECT_EQ(red, pixel(24, 4));
    EXPECT_EQ(0u, pixel(27, 4));
}

TEST_F(WidgetsTest, TextsThatLookAlikeShareABatch) {
    for (int i = 0; i < 5; ++i) root->addText("hint_1", {0, i * 20, 100, 20}, "a", {.hAlign = IText::LEFT});
    step();
    const int together = application->gpu().figures().drawCalls;
    root->getChildAt(2)->setAlpha(0.5);
    step();
    // Another alpha cannot share the batch, so the one before becomes three: the texts before it,
    // the text itself and those after it.
    EXPECT_EQ(together + 2, application->gpu().figures().drawCalls);
    EXPECT_EQ(yellow, pixel(4, 65));
}

TEST_F(WidgetsTest, AButtonShowsWhenItIsPlacedAndLoaded) {
    root->setScale(2);
    const auto button = make<GUIButton>("ok", "push", "no", count);
    // No label exists yet, so the text has to be kept until the button is placed and loaded.
    button->setText("%p{0}", {7});
    step();
    EXPECT_FALSE(button->label);
    root->add(button, {50, 50});
    step();
    button->setScaleX(2.5);
    EXPECT_EQ("7", button->label->text());
    EXPECT_EQ(64, button->label->getTextWidth());
    EXPECT_EQ(-32, button->label->x());

    step();
    touch("touchBegin", 100, 100);
    // A pressed button shifts its label by 2, and the finger's leaving it takes the shift back.
    EXPECT_EQ(-30, button->label->x());
    G::stage->dispatchEvent(*make<platform::MouseEvent>("mouseMove", 250, 100));
    EXPECT_EQ(-32, button->label->x());

    button->disable();
    step();
    tap(100, 100);
    // The button is 32 wide and now spans 20 to 180 on the screen, through 2.5 and the root's 2.
    // This point is inside only because of the stretch, and clear of the label.
    EXPECT_EQ(blue, pixel(30, 100));
    button->enable();
    step();
    tap(100, 100);
    EXPECT_EQ(red, pixel(30, 100));
    EXPECT_EQ(1, taps);
}

TEST_F(WidgetsTest, ADoubleTapIsForWhatItsFirstHalfHit) {
    std::string heard;
    // Held by reference in each listener, so a new value also takes effect for listeners that are
    // already added.
    std::function<void()> change = [] {};
    const auto note = [&](const char* name) {
        return unowned([&, name] {
            heard += name;
            change();
        });
    };
    const auto map = make<GUIContainer>(), panel = make<GUIContainer>();
    G::device->rootNode->addChildAt(map->node, 0);
    G::layers->guiLayer->addChild(panel->node);
    map->addImage("other", {200, 200})->addListener("touchTap", note("map "));
    const auto button = panel->addButton("ok", "push", {200, 200}, "", note("button "));
    const auto arrow = panel->addImage("red", {300, 200});
    arrow->addListener("touchTap", note("arrow "));
    ButtonUtil::takeQuickTaps(*arrow);
    // Input puts its taps on the stage, and this hands them on to the device, where the widgets
    // listen.
    G::stage->addEventListener("touchTap",
                               unowned([](platform::TouchEvent& tap) { G::device->dispatchInputEvent(tap); }));
    step();

    platform::Input input(G::stage);
    const auto tapTwice = [&](double x, double pause = 0) {
        heard.clear();
        for (const double place : {x, x + 5}) {
            input.touchDown(0, place, 200);
            input.touchUp(0, place, 200);
            village.pass(pause);
        }
        // Separates this pair from the next call, whose first tap could otherwise count as another
        // half.
        village.pass(0.5);
        return heard;
    };
    EXPECT_EQ("button ", tapTwice(200));
    EXPECT_EQ("button button ", tapTwice(200, 0.5));
    EXPECT_EQ("arrow arrow ", tapTwice(300));
    // The two checks build on each other: the first tap hides the button, and the next call starts
    // with it hidden, so the map is hit and the button comes back.
    change = [&] { button->setVisible(!button->visible()); };
    EXPECT_EQ("button ", tapTwice(200)) << "and not what it has covered";
    EXPECT_EQ("map ", tapTwice(200)) << "and not the button that has come";
    change = [] {};
    button->setVisible(false);
    EXPECT_EQ("map map ", tapTwice(200));
}

TEST_F(WidgetsTest, AButtonOfTwoPicturesShowsOneAtATime) {
    root->addButton("ok", "push", {50, 50}, "", count, {.isDoubleGraphicStyle = true});
    step();
    touch("touchBegin", 50, 50);
    step(1);
    EXPECT_EQ(blue, pixel(50, 50));
    touch("touchEnd", 50, 50);
    touch("touchTap", 50, 50);
    step(1);
    EXPECT_EQ(red, pixel(50, 50));
    EXPECT_EQ(1, taps);
}

TEST_F(WidgetsTest, TheBackKeyTapsOnlyButtonsThatCanBeTouched) {
    const auto cross = root->add(make<GUIXButton>("mobile_big", count), {100, 100});
    const auto cancel = root->addButton("cancel", "push", {200, 200}, "", count, {.closesCurrentPopup = true});
    step();
    tap(134, 100);  // beside the cross
    // The tap has counted once, and the back key now reaches both the cross and the cancel button,
    // which makes 3.
    G::inputMgr->backSignal.dispatch();
    EXPECT_EQ(3, taps);
    cross->setMouseEnabled(false);
    cancel->disable();
    G::inputMgr->backSignal.dispatch();
    EXPECT_EQ(3, taps);
    root->dispose();
    EXPECT_EQ(0, G::inputMgr->backSignal.count());
}

TEST_F(WidgetsTest, ABarFillsFromTheLeft) {
    const auto bar = root->add(make<GUIProgressBar>("bar", 32, 20, 25), {50, 50});
    step();
    const auto filled = [&] { return bar->getChildAt(1)->localWidth(); };
    EXPECT_EQ(8, filled());
    // The fill is 32 times the value over 100, held between nothing and the full width.
    for (const auto& [value, width] : {std::pair{50, 16}, {150, 32}, {-10, 0}}) {
        bar->setValue(value, "of %p{0}", {"x"});
        EXPECT_EQ(width, filled());
    }
    EXPECT_EQ("OF x", bar->label->text());
    bar->storeValue(100);
    EXPECT_EQ(0, filled());
    // Lower and upper limit now meet, and the empty range must give no fill.
    bar->setMin(100);
    EXPECT_EQ(0, filled());
}

TEST_F(WidgetsTest, ANameThatLooksLikeMarkupStaysAsItIs) {
    for (const std::string name : {"%i{red}", "a\\nb"})
        EXPECT_EQ(name, root->addForeignText("plain", {0, 0, 200, 40}, "%p{1}", {.parameters = {name}})->text());
}

TEST_F(WidgetsTest, AFloatingTextLivesThreeSecondsByItself) {
    // A weak reference, so the test does not keep the text alive itself.
    const WeakRef<GUIFloatingText> text =
        make<GUIFloatingText>("+%p{0}", Point{400, 300}, FloatingTextOptions{{5}, "gold.png", root->node});
    // 88 frames fall just short of the three seconds, and the four further ones below go past
    // them.
    step(88);
    ASSERT_TRUE(text.alive());
    EXPECT_EQ(250, text.lock()->x());
    EXPECT_NEAR(228, text.lock()->y(), 1);
    const Ref<GUIContainer> icon = text.lock()->getChildAt(1);
    const auto words = refCast<GUITextField>(text.lock()->getChildAt(0));
    EXPECT_NEAR(35, icon->localHeight(), 0.01);
    // The words are centred in a field of 300, so they end at 150 plus half their width. The icon
    // must begin after that.
    EXPECT_GE(icon->x() + icon->localBounds()->x, 150 + words->getProperTextWidth() / 2);
    step(4);
    EXPECT_FALSE(text.alive());
    EXPECT_EQ(0, root->node->numChildren());
}

TEST_F(WidgetsTest, AFurtherTapGetsItsAnswerInThePlaceOfTheLast) {
    // The second place is 5 from the first and takes over from it, while 400 is far enough for a
    // text of its own.
    for (const double x : {100, 105, 400}) GUIFloatingText::show("a", {x, 100});
    EXPECT_EQ(2, G::layers->textLayer->numChildren());
}
