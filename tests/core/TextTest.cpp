/*
 * Covers the way from a text id to the words on screen: lookup in the loaded language, filling of
 * markers, and the writing of durations and countdowns. Tests that need texts or content hand them
 * to TestVillage, which installs them behind the globals that the utilities read. The marker and
 * plain countdown cases run without a village. Most checks are tables of input and expected text,
 * walked by one loop.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "core/text/DateTimeUtil.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "gui/Options.h"
#include "platform/device/Device.h"
#include "tests/support/TestVillage.h"

using namespace fern;
using testing::ElementsAre;

TEST(LanguageManager, AnswersEveryTextId) {
    TestVillage village({.texts = {{5, "Wheat"}, {6, ""}, {9, "Rye"}}});
    // The highest loaded id is 9. Gaps and empty texts below it answer with the id, as in !8,
    // while 10 is out of bounds. The string "12" is out of bounds too, yet "5" is refused for not
    // being a number.
    const struct {
        Value id;
        const char* text;
    } cases[] = {{5, "Wheat"},
                 {9, "Rye"},  // ids may skip numbers
                 {0, ""},
                 {{}, ""},
                 {"", ""},
                 {6, "!6"},
                 {8, "!8"},
                 {10, "! LOCKIT OUT OF BOUNDS !"},
                 {"12", "! LOCKIT OUT OF BOUNDS !"},
                 {"5", "! LOCKIT SHOULD BE A NUMBER !"},
                 {-1, "! LOCKIT SHOULD BE A NUMBER !"},
                 {5.5, "! LOCKIT SHOULD BE A NUMBER !"}};
    for (const auto& c : cases) EXPECT_EQ(c.text, G::cnt->getLockit(c.id)) << c.id.toText();
    // Id 6 was already reported in the loop, and asking again must add nothing: one report stands
    // for 6 and one for 8.
    G::cnt->getLockit(6);
    EXPECT_THAT(village.takeReports(), ElementsAre("missing_lockit", "missing_lockit"));
}

TEST(LanguageManager, StartsInTheDevicesLanguage) {
    TestVillage village;
    EXPECT_EQ("EN_US", G::options->language());
    platform::Device::instance().facts.language = "xx";
    // Only "auto" lets init look at the device, whose unknown language then falls back to EN_US.
    G::options->setLanguage("auto");
    G::languageMgr->init();
    EXPECT_EQ("EN_US", G::languageMgr->currentLanguage);
}

TEST(LockitUtil, FillsMarkersInTheirOrder) {
    // Parameters go to markers by their order in the text, not by the number inside: %p{2}
    // standing first takes the 3. A marker without a parameter stays, with an exclamation mark
    // before it. Filled-in text is not searched again.
    const struct {
        const char* text;
        std::vector<Value> parameters;
        const char* filled;
    } cases[] = {{"%p{2} of %p{1}", {3, 10}, "3 of 10"},
                 {"%p{1} of %p{2}", {3}, "3 of !%p{2}"},
                 {"%p{1}, %p{1}", {"%p{1}", "Moss"}, "%p{1}, Moss"},  // a name that looks like a marker
                 {"100%p{} %p{x} %p{", {1}, "100%p{} %p{x} %p{"},
                 {"%p{1} %n{egg|eggs} for %p{2} %n{rune|runes}", {1, 2}, "1 egg for 2 runes"},
                 {"%n{egg|eggs}", {"1"}, "egg"},  // the number stands beside it
                 {"%n{egg} %n{", {1}, "%n{egg} %n{"},
                 {"", {1}, ""}};
    for (const auto& c : cases) EXPECT_EQ(c.filled, LockitUtil::getTextWithParameters(c.text, c.parameters));
}

TEST(LockitUtil, WritesDurations) {
    TestVillage village({.texts = {{6727, "%p{1}min"}, {6728, "%p{1}s"}, {6729, "%p{1}d"}, {6730, "%p{1}h"}}});
    constexpr int hour = 3600, day = 86400;
    EXPECT_EQ("0min 45s ", LockitUtil::getFormattedTimeText(45));
    // These 3725 seconds are 1 h, 2 min and 5 s, and the seconds are dropped after two units.
    EXPECT_EQ("1h 2min ", LockitUtil::getFormattedTimeText(hour + 125));
    EXPECT_EQ("01h 02min ", LockitUtil::getFormattedTimeText(hour + 125, true, true));
    // With the second argument false, days are folded into hours: 24 + 1 = 25.
    EXPECT_EQ("25h 0min ", LockitUtil::getFormattedTimeText(day + hour, false));
    EXPECT_EQ("1d 0h 0min 5s ", LockitUtil::getFormattedTimeText(day + 5, true, false, 1, 4));
    EXPECT_EQ("5s ", LockitUtil::getFormattedTimeText(5, true, false, 1, 4));
}

TEST(LockitUtil, SaysWhyAnItemIsLocked) {
    TestVillage village({.content = {{"c_buildings", Value::list({{{"id", "mill"}, {"name_text_id", 7}}})}},
                         .texts = {{7, "Mühle"}, {240, "Needs:"}, {1979, "Level %p{1}"}, {6294, "Reach level %p{1}"}}});
    const Value level{{"type", "level"}, {"value", 4}};
    // The name is put in capitals beyond ASCII as well, so ü becomes Ü.
    EXPECT_EQ("Needs:\nMÜHLE", LockitUtil::getLockText({{"type", "building"}, {"value", "mill"}}));
    EXPECT_EQ("Level 4", LockitUtil::getLockText(level));
    EXPECT_EQ("Reach level 4", LockitUtil::getLongLockText(level));
    EXPECT_EQ("", LockitUtil::getLockText({{"type", "moon"}}));
}

TEST(GameTextUtil, CountsDownAndUp) {
    // The time left runs one second behind and stops at zero: 45.9 is cut to 45 and shown as 44.
    // Its hours go past 24, whereas the duration keeps the two largest units.
    const struct {
        double seconds;
        const char *left, *duration;
    } cases[] = {{3600, "00:59:59", "01h 00m"}, {1, "00:00:00", "00m 01s"},      {0, "00:00:00", "00m 00s"},
                 {-5, "00:00:00", "00m 00s"},   {172801, "48:00:00", "02d 00h"}, {45.9, "00:00:44", "00m 45s"},
                 {90061, "25:01:00", "01d 01h"}};
    for (const auto& c : cases) {
        EXPECT_EQ(c.left, GameTextUtil::formatTimeLeft(c.seconds)) << c.seconds;
        EXPECT_EQ(c.duration, GameTextUtil::getFormatedTime(c.seconds)) << c.seconds;
    }
    EXPECT_EQ(-5, DateTimeUtil::formatTime(-5).seconds);

    TestVillage village;
    const struct {
        unsigned from, to;
        std::vector<std::string> shown;
    } counts[] = {{0, 10, {"00m 00s"}}, {0, 26, {"00m 00s", "00m 15s"}}, {5, 6, {}}, {5, 5, {}}};
    for (const auto& c : counts) {
        std::vector<std::string> shown;
        bool finished = false;
        // The callbacks write to locals of this loop pass, so the counting has to end within the
        // second that follows. A span of one second or none shows no text but still reports its
        // end.
        GameTextUtil::animateAddingTime(c.from, c.to, unowned([&](const std::string& text) { shown.push_back(text); }),
                                        unowned([&] { finished = true; }));
        village.pass(1);
        EXPECT_EQ(c.shown, shown) << c.to;
        EXPECT_TRUE(finished) << c.to;
    }
}
