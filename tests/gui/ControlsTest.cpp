/*
 * Works the controls with a simulated finger and keyboard and checks what they report. The
 * callbacks write into log, and takeLog hands it over and empties it, so a check sees the reports
 * made since the one before. Silence matters as much as a report: an empty log shows that a change
 * made in code, a missed touch or a removed control told nobody.
 */
#include <cmath>

#include <gtest/gtest.h>

#include "gui/controls/EditableTextField.h"
#include "gui/controls/MobileOptionsSlider.h"
#include "gui/controls/MobileOptionsSwitch.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/controls/MobileTab.h"
#include "gui/Options.h"
#include "gui/widgets/GUICircleProgressBar.h"
#include "link/ClientToServer.h"
#include "platform/stage/Input.h"
#include "progress/settings/MobileOptionsPopup.h"
#include "tests/gui/TestFinger.h"

namespace fern {
namespace {

using platform::KeyEvent;
using Lines = std::vector<std::string>;

class ControlsTest : public testing::Test, protected TestFinger {
protected:
    // The callback marks reports made during a swipe with "...". By the time this returns, the
    // slider has already reported its start of 50, so a test must expect that entry first.
    Ref<MobileOptionsSlider> addSlider(bool continuous, int steps = 0) {
        const auto slider = root->add(make<MobileOptionsSlider>(unowned([this](double percent, bool swiping) {
                                                                    log.push_back(std::to_string(std::lround(percent)) +
                                                                                  (swiping ? "..." : ""));
                                                                }),
                                                                continuous, 50, steps),
                                      {100, 100});
        step();
        return slider;
    }
    Lines takeLog() { return std::exchange(log, {}); }

    Lines log;
};

TEST_F(ControlsTest, ASliderReportsItsStartItsDragAndItsEnd) {
    const auto music = addSlider(true);
    EXPECT_EQ(Lines{"50"}, takeLog());
    press(100, 100);
    move(470, 250);
    move(600, 100);
    lift(600, 100);
    EXPECT_EQ((Lines{"11...", "100...", "99"}), takeLog());

    // Setting the percent in code makes no report, and neither does a swipe past the slider or
    // over the place of a disposed one.
    music->setSliderPercent(25);
    swipe(200, 300, 140);  // below it
    music->dispose();
    swipe(200, 300, 100);
    EXPECT_EQ(Lines{}, takeLog());

    addSlider(false, 10);
    swipe(100, 180, 100);
    swipe(100, 900, 100);
    EXPECT_EQ((Lines{"50", "30", "100"}), takeLog());
}

TEST_F(ControlsTest, OpeningTheOptionsKeepsTheVolumes) {
    // Nothing is touched here, so a volume that differs afterwards was altered by opening the
    // window; 19 and 66 would not survive rounding to tens.
    for (const int volume : {19, 66, 100}) {
        G::options->setMusicVolume(volume);
        G::options->setSfxVolume(volume);
        const auto window = root->add(make<MobileOptionsPopup>());
        step();
        EXPECT_EQ(volume, G::options->musicVolume());
        EXPECT_EQ(volume, G::options->sfxVolume());
        window->dispose();
    }
}

TEST_F(ControlsTest, ASwitchIsDraggedOrTapped) {
    const auto toggle = root->add(make<MobileOptionsSwitch>(), {0, 100});
    step();
    // A touch arrives as press, lift and tap, and the switch must turn once for the three together
    // instead of turning back.
    const auto tapAt = [&](double x) {
        press(x, 100);
        lift(x, 100);
        tap(x, 100);
    };
    tapAt(75);
    EXPECT_TRUE(toggle->isOn());
    swipe(20, 140, 100);
    EXPECT_TRUE(toggle->isOn());
    swipe(140, -50, 100);
    EXPECT_FALSE(toggle->isOn());
    tapAt(75);
    EXPECT_TRUE(toggle->isOn());
}

TEST_F(ControlsTest, AGroupShowsOnlyThePressedButtonsTab) {
    const auto group = make<MobileRadioButtonGroup>();
    const Ref<MobileTab> tabs[] = {make<MobileTab>(), make<MobileTab>()};
    for (const int id : {0, 1}) {
        group->addToGroup(make<MobileRadioButton>(id, tabs[id], "red", "blue"));
        group->getRadioButton(id)->addTo(*root, 50 + 100 * id, 50);
        group->getRadioButton(id)->setPressed(id == 0);
    }
    // The signal comes between the two tabs: the old one is already hidden and the new one not yet
    // shown. A second tap on the pressed button sends none, so log holds a single 1.
    group->onChangedSignal.add(unowned([&](MobileRadioButton& pressed) {
        EXPECT_TRUE(tabs[0]->isHidden() && tabs[1]->isHidden());
        log.push_back(std::to_string(pressed.id));
    }));
    step();
    tap(150, 50);
    tap(150, 50);
    step();
    EXPECT_EQ(Lines{"1"}, takeLog());
    EXPECT_FALSE(tabs[1]->isHidden());
    EXPECT_EQ(0x0000ffu, pixel(50, 50));
    EXPECT_EQ(0xff0000u, pixel(150, 50));

    group->getRadioButton(1)->disable();
    tap(50, 50);
    EXPECT_TRUE(group->getRadioButton(1)->pressed());
    EXPECT_TRUE(tabs[1]->isHidden());
}

TEST_F(ControlsTest, TheRingTurnsOneHalfAfterTheOther) {
    const auto ring = root->add(make<GUICircleProgressBar>("bar", 50, 40, 25));
    step();
    const Ref<GUIContainer> right = ring->getChildAt(1), left = ring->getChildAt(3);
    // A quarter turns the right half by 90 degrees while the left stays hidden. At 75 the right
    // one stops at 180 and the left goes on to 270. A max of 0 must give 0 and not a division by
    // it.
    EXPECT_EQ(90, right->rotation());
    EXPECT_FALSE(left->visible());
    ring->setValue(75);
    EXPECT_EQ(180, right->rotation());
    EXPECT_EQ(270, left->rotation());
    ring->setMax(0);
    EXPECT_EQ(0, right->rotation());

    // The label hangs on root beside the ring, not inside it, so dispose has to take it off as
    // well.
    EXPECT_EQ(root->node.get(), ring->label->node->parent());
    ring->dispose();
    EXPECT_EQ(nullptr, ring->label->node->parent());
}

TEST_F(ControlsTest, EveryFinishedEditThatChangedTheTextIsReported) {
    platform::Input input(G::stage);
    const auto field = make<EditableTextField>("hint_1", Rectangle{20, 20, 100, 30}, Point{1, 1},
                                               unowned([&](const std::string& text) { log.push_back(text); }));
    const auto touchAt = [&](double x, double y) {
        input.touchDown(0, x, y);
        input.touchUp(0, x, y);
    };
    const auto edit = [&](std::string_view text, int key) {
        touchAt(40, 30);
        input.type(text);
        key ? input.keyDown(*make<KeyEvent>("keyDown", key, key)) : touchAt(200, 200);
    };
    field->setMaxChars(4);
    edit("Шарик", KeyEvent::enter);
    edit("Rex", 0);
    edit("Rex", KeyEvent::enter);
    edit("Bo", KeyEvent::escape);
    // The limit counts characters, not bytes, so four Cyrillic letters stay. The second Rex
    // changes nothing and is not reported, while Bo, left with escape, stays in the field without
    // a report.
    EXPECT_EQ((Lines{"Шари", "Rex"}), takeLog());
    EXPECT_EQ("Bo", field->getText());
    EXPECT_FALSE(G::stage->focus());

    field->allowSeveralLines();
    // With several lines allowed, Enter adds a line break and the edit goes on until the reload
    // ends it, without a report.
    edit("Hi", KeyEvent::enter);
    EXPECT_EQ("Hi\n", field->getText());
    G::c2s->gameWillReload.dispatch();  // which takes it off the stage
    EXPECT_FALSE(G::stage->focus());
    EXPECT_EQ(Lines{}, takeLog());
}

TEST_F(ControlsTest, WhatWasTypedCountsWhenItsWindowCloses) {
    platform::Input input(G::stage);
    const auto field = make<EditableTextField>("hint_1", Rectangle{20, 20, 100, 30}, Point{1, 1},
                                               unowned([&](const std::string& text) { log.push_back(text); }));
    input.touchDown(0, 40, 30);
    input.touchUp(0, 40, 30);
    input.type("Kai");
    // Destroying the field in the middle of an edit finishes that edit, so its text is reported,
    // unlike after a reload.
    field->destroy();
    EXPECT_EQ(Lines{"Kai"}, takeLog());
}

}  // namespace
}  // namespace fern
