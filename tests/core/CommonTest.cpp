/*
 * Checks three helpers: summing values by label, picking and fitting a launch image for a screen,
 * and composing a support mail as an encoded address that the device opens.
 */
#include <gtest/gtest.h>

#include "core/Common.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "tests/support/TestVillage.h"

using namespace fern;

// Numbers are added and texts joined: a is 1 + 3 = 4, b is "x" + "y". Columns can be indices or
// property names.
TEST(Common, AddsUpWhatALabelOccursWith) {
    EXPECT_EQ(
        R"({"a":4,"b":"xy","c":1})",
        writeJson(Common::arrayToDict(readJson(R"([["a",1],["b","x"],["a",3],["b","y"],["c",0],["c",1]])"), 0, 1)));
    EXPECT_EQ(R"({"gold":2.5})",
              writeJson(Common::arrayToDict(readJson(R"([{"id":"gold","n":2},{"id":"gold","n":0.5}])"), "id", "n")));
}

TEST(Common, CoversEveryScreenWithALaunchImage) {
    EXPECT_EQ("Default-Landscape.png", Common::getOrboSplash(1024, 768).file);
    const LaunchImage other = Common::getOrboSplash(1280, 720);
    EXPECT_EQ("Default-568h@2x.png", other.file);
    EXPECT_EQ(-90, other.rotation);
    // The image is 640 x 1136 and lies on its side, so the ratios are 1280 / 1136 = 1.127 and 720
    // / 640 = 1.125. The larger one leaves no strip bare.
    EXPECT_NEAR(1.127, other.scale, 0.001);
}

TEST(Common, WritesMailsThatArriveWhole) {
    TestVillage village({.texts = {{4529, "Help"}, {4530, R"(\nplayer %p{3}, device %p{4})"}}});
    platform::Clock::drive();
    Common::displaySupportMail("50% & more #1?\nThanks", "Log-in");
    const std::string& address = platform::lastOpenedAddress();
    EXPECT_TRUE(address.starts_with("mailto:help@fern-hollow.example?subject=%5B")) << address;
    // An unescaped & or # would cut the body short. The backslash and n in the stored text must
    // arrive as a line break, %0A.
    EXPECT_NE(address.npos,
              address.find("%20Help%20-%20Log-in&body=50%25%20%26%20more%20%231%3F%0AThanks%0A%0A%0Aplayer%20"))
        << address;
}
